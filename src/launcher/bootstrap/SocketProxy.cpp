/*
 * Signs in to the game server over one socket and passes the answers to waiting callbacks. Socket
 * events drive it: a connection sends the login, incoming bytes are cut into packets and sorted by
 * code, and an error leads to a new attempt. The timer listIsDue_ covers the wait for the role
 * list; while it runs, a closed line or a refusal is reported through onLost. After removeEvt()
 * nothing more is read or sent here.
 */
#include "launcher/bootstrap/SocketProxy.h"

#include "game/core/net/ProtocolType.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace launcher {

void SocketProxy::setup(const Launch& launch, std::string password)
{
    constexpr int64_t patience = 60'000;

    launch_ = launch;
    password_ = std::move(password);
    socket->on(ev::connect, this, &SocketProxy::connected);
    socket->on(ev::data, this, &SocketProxy::read);
    socket->on(ev::ioError, this, &SocketProxy::failed);
    socket->on(ev::securityError, this, &SocketProxy::failed);
    socket->on(ev::close, this, &SocketProxy::closed);
    socket->connect(launch_.server, toInt(launch_.port));
    // Started only after connect() has returned, so an address that makes it throw leaves no timer
    // behind.
    listIsDue_ = after(patience, Callback<>(this, &SocketProxy::lost));
}

void SocketProxy::removeEvt()
{
    detached_ = true;
    socket->off(ev::connect, this, &SocketProxy::connected);
    socket->off(ev::data, this, &SocketProxy::read);
    socket->off(ev::ioError, this, &SocketProxy::failed);
    socket->off(ev::securityError, this, &SocketProxy::failed);
    socket->off(ev::close, this, &SocketProxy::closed);
}

void SocketProxy::close()
{
    removeEvt();
    socket->close();
}

void SocketProxy::connected()
{
    constexpr int64_t patience = 180'000;

    trace("Conexão proxy de socket bem-sucedida.");
    attempts_ = 0;
    // Later connections don't renew the time. Otherwise a line that breaks again and again would never be given up.
    if (!std::exchange(reached_, true))
        cancel(std::exchange(listIsDue_, after(patience, Callback<>(this, &SocketProxy::lost))));
    sendLogin();
}

void SocketProxy::failed(TextEvent& error)
{
    constexpr int most = 5;

    trace("#Erro de E/S do soquete " + error.text);
    // Failures 1 to 5 connect again, the sixth gives up. connected() resets the count, so only
    // failures in a row add up.
    if (++attempts_ > most) {
        trace("Reconectou 5 vezes e depois abandonou a conexão.");
        return lost();
    }
    trace("Tentativa de reconexão:" + std::to_string(attempts_));
    socket->connect(launch_.server, toInt(launch_.port));
}

void SocketProxy::closed()
{
    trace("#socket close");
    // Zero means that the list has come or the loss has been reported already.
    if (listIsDue_ != 0) lost();
}

void SocketProxy::lost()
{
    // Cleared before the call, so that a close event that follows isn't reported a second time.
    cancel(std::exchange(listIsDue_, 0));
    onLost();
}

// --- Receiving ---

// An incomplete packet stays in the socket until the rest has come.
void SocketProxy::read()
{
    constexpr size_t smallest = 5; // flag and code

    // Tested again for each packet, because a reply may call removeEvt().
    while (!detached_ && socket->available() >= 2) {
        const Bytes head = socket->read(2);
        const size_t length = ByteReader(head).u16();
        // When the head says 12 and only 9 bytes are there, the head goes back, and the next data
        // event starts with it again.
        if (socket->available() < length) return socket->unread(head);
        ByteReader packet(socket->read(length));
        if (length >= smallest) guarded([&] { handle(packet); });
    }
}

void SocketProxy::handle(ByteReader& packet)
{
    const auto answer = [&packet](const Reply& reply) {
        if (reply) reply(packet);
    };
    packet.skip(1); // nothing is compressed before the game login
    switch (packet.i32()) {
    case ProtocolType::ACCOUNT_USERSLIST_RETURN:
        // A waiting reply is used once. A further list, as after a reconnection, is stored for the
        // next getRoleData().
        cancel(std::exchange(listIsDue_, 0));
        if (!roles_)
            roleList_ = packet;
        else
            std::exchange(roles_, nullptr)(packet);
        return;
    case ProtocolType::ACCOUNT_LOST_CONNECT:
        // Stored before lost(), because the handler of onLost reads it.
        refusal = packet.text();
        if (listIsDue_ != 0) lost();
        return;
    case ProtocolType::ACCOUNT_CREATE:
        return answer(created_);
    case ProtocolType::ACCOUNT_GUEST_CREATE:
        return answer(guest_);
    case ProtocolType::ACCOUNT_PASSWORD_LOGIN:
        return answer(passwordLogin_);
    default:
        return;
    }
}

void SocketProxy::getRoleData(Reply reply)
{
    if (!roleList_) {
        roles_ = std::move(reply);
        return;
    }
    ByteReader list = *std::exchange(roleList_, std::nullopt);
    reply(list);
}

// --- Sending ---

template <class... Fields> bool SocketProxy::send(int code, const Fields&... fields)
{
    PackageOut out(code);
    (writeField(out, fields), ...);
    // Also false when the packet's length can't be set. True means only that the bytes went to the
    // socket.
    if (detached_ || !socket->connected() || !out.setPackageLen()) return false;
    socket->write(out.bytes());
    return true;
}

// Runs on every connection, so a reconnection signs in again. A guest launch takes precedence over
// a password.
void SocketProxy::sendLogin()
{
    if (launch_.guest)
        send(ProtocolType::ACCOUNT_GUEST_CREATE, false);
    else if (!password_.empty())
        send(ProtocolType::ACCOUNT_PASSWORD_LOGIN, launch_.name, password_);
    else
        send(ProtocolType::ACCOUNT_LOGIN, toInt(launch_.time), launch_.name, launch_.site, launch_.platform,
             launch_.sign, launch_.cm);
}

bool SocketProxy::createRole(int career, int sex, std::string_view nick, Reply reply)
{
    // Stored before sending, and it stays until the next call replaces it, even when nothing was
    // sent.
    created_ = std::move(reply);
    return send(ProtocolType::ACCOUNT_CREATE, career, i8(sex), nick);
}

bool SocketProxy::createGuest(Reply reply)
{
    guest_ = std::move(reply);
    return send(ProtocolType::ACCOUNT_GUEST_CREATE, false);
}

bool SocketProxy::sendHeartTick()
{
    return send(ProtocolType::ACCOUNT_HEARTBEAT, true);
}

bool SocketProxy::moveTop()
{
    return send(ProtocolType::ACCOUNT_MOVE_TOP, false);
}

bool SocketProxy::enterCreateRole()
{
    return send(ProtocolType::PP_ACCOUNT_ENTER_CREATE_PAGE, false);
}

} // namespace launcher
