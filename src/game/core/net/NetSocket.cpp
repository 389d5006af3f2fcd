/*
 * Runs the game's socket from connection to loss and recovery. Arriving bytes are unmasked into a
 * buffer, cut into packets and given to the manager, which either dispatches them or keeps them
 * for after a battle. A lost line comes to lineDropped(), which starts the retries and the
 * giving-up time. handleConnect() exchanges both for the recovery time, until the bus reports
 * success. When a time runs out, giveUp() stops the tickers and lets the manager close.
 */
#include "game/core/net/NetSocket.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/net/DebugMessageList.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/PackageOut.h"
#include "game/core/net/ProtocolCaches.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/net/SocketManager.h"
#include "game/core/net/mask.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/BattleMessages.h"
#include "game/widgets/view/connectionViews.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace {

// All in milliseconds.
constexpr int reconnectPeriod = 1000;
constexpr int patience = 5000;
constexpr int recoveryPatience = 90'000;
constexpr int loginPatience = 180'000;

// While the program stands still, the line has no turn. So a frame counts as a second at most, however long it was.
template <class Ticker> struct Wait : Ticker {
    using Ticker::Ticker;
    void update(int times, double dt) override { Ticker::update(times, std::min(dt, 1000.0)); }
};

// Tells whether a packet is kept back. Outside the battle scene this concerns one kind, and only
// while a battle loads. In the scene, some codes always wait and others say so in their first
// field.
bool waitsForBattle(PackageIn& in)
{
    if (!game().isInBattleScene)
        return battleLoads() && ProtocolCaches::cacheType(in.code()) == ProtocolCaches::CLICK_AND_DISCONFIG;
    switch (ProtocolCaches::isCache(in.code())) {
    case ProtocolCaches::TYPE_DIRECT:
        return true;
    case ProtocolCaches::TYPE_SWITCH:
        // This read moves the packet's position past the flag.
        return in.readBoolean();
    default:
        return false;
    }
}

} // namespace

NetSocket::NetSocket(SocketManager& manager)
    : manager_(&manager),
      reconnectTicker_(create<Wait<InfoTicker>>(reconnectPeriod, Callback<int>(this, &NetSocket::connectAgain))),
      giveUpTicker_(create<Wait<InfoTicker>>(patience, Callback<int>(this, &NetSocket::giveUp))),
      recoveryTicker_(create<Wait<InfoTicker>>(recoveryPatience, Callback<int>(this, &NetSocket::giveUp))),
      loginTicker_(create<Wait<OnceTicker>>(loginPatience, Callback<>(this, &NetSocket::loginIsDue)))
{
}

void NetSocket::setSocket(Ref<Socket> socket)
{
    if (socket == socket_) return;
    // Must come before the assignment, because it unhooks and closes the socket held so far.
    dispose();
    socket_ = std::move(socket);
    if (!socket_) return;
    socket_->on(ev::close, this, &NetSocket::handleClose);
    socket_->on(ev::ioError, this, &NetSocket::handleIoError);
    socket_->on(ev::securityError, this, &NetSocket::handleSecuityError);
    socket_->on(ev::connect, this, &NetSocket::handleConnect);
    socket_->on(ev::data, this, &NetSocket::handleData);
    bus::common().on(CommonModuleEvent::TEST_RECONNECT, this, &NetSocket::dropLine);
    bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &NetSocket::recovered);
    loginTicker_->start();
    // The line may have dropped while the game was loading, before anybody listened here.
    if (!socket_->connected()) lineDropped();
}

void NetSocket::dispose()
{
    endReconnection();
    loginTicker_->stop();
    buffer_.clear();
    read_ = 0;
    // The member is emptied first, so a repeated call ends at the check below. The listeners go
    // before close(), so closing on purpose can't start a reconnection.
    const auto socket = std::exchange(socket_, nullptr);
    if (!socket) return;
    socket->off(ev::close, this, &NetSocket::handleClose);
    socket->off(ev::ioError, this, &NetSocket::handleIoError);
    socket->off(ev::securityError, this, &NetSocket::handleSecuityError);
    socket->off(ev::connect, this, &NetSocket::handleConnect);
    socket->off(ev::data, this, &NetSocket::handleData);
    bus::common().off(CommonModuleEvent::TEST_RECONNECT, this, &NetSocket::dropLine);
    bus::common().off(CommonModuleEvent::RECONNECT_SUCCESS, this, &NetSocket::recovered);
    socket->close();
}

void NetSocket::close()
{
    if (socket_) socket_->close();
}

bool NetSocket::send(const PackageOut& out)
{
    if (!isConnect()) return false;
    logSent(out);
    // The mask goes on a copy; the packet itself stays readable.
    std::vector<uint8_t> bytes(out.bytes().begin(), out.bytes().end());
    mask(bytes);
    socket_->write(bytes);
    return true;
}

// --- Receiving ---

void NetSocket::handleData()
{
    constexpr size_t head = CommonConfig::PACKAGE_HEAD_SIZE;

    // A handler may end the game; this keeps the manager alive until the loop is done.
    const Ref<SocketManager> held(manager_);
    const Bytes arrived = socket_->read();
    buffer_.insert(buffer_.end(), arrived.begin(), arrived.end());
    // Only the new bytes. What was left over from the last call is unmasked already.
    mask(std::span(buffer_).last(arrived.size()));

    // A handler may end the line, which empties the buffer.
    while (buffer_.size() - read_ >= head) {
        const auto packet = buffer_.begin() + static_cast<ptrdiff_t>(read_);
        // The length field has its high byte first and doesn't count itself: 0x01 0x04 gives 260 +
        // 2 = 262 bytes.
        const size_t length = (size_t{packet[0]} << 8 | packet[1]) + 2;
        // No packet is that short, and there is no way to find out where the next one begins.
        if (length < head) return dropLine();
        if (buffer_.size() - read_ < length) break;
        // Advanced before the handler runs. If the handler drops the line, buffer and `read_` both
        // become zero and the loop ends; adding the length afterwards would point past the empty
        // buffer.
        read_ += length;
        handlePacket({packet, packet + static_cast<ptrdiff_t>(length)});
    }
    buffer_.erase(buffer_.begin(), buffer_.begin() + static_cast<ptrdiff_t>(std::exchange(read_, 0)));
}

void NetSocket::handlePacket(std::vector<uint8_t> bytes)
{
    guarded([&] {
        // `false`, because handleData() has taken the mask off.
        const auto in = create<PackageIn>(std::move(bytes), false);
        logReceived(*in);
        // The server wants the player to make a role first. That may take any time, so the login is no longer limited.
        if (in->code() == ProtocolType::PP_GM_SELECT_CAREER) loginTicker_->stop();
        if (waitsForBattle(*in))
            manager_->pushBattleCache(in);
        else
            manager_->tryPackage(*in);
    });
}

// --- Reconnecting ---

void NetSocket::handleClose()
{
    trace("handleClose");
    lineDropped();
}

void NetSocket::handleIoError()
{
    trace("handleIoError");
    lineDropped();
}

void NetSocket::handleSecuityError()
{
    trace("handleSecuityError");
    lineDropped();
}

// Emits the close event itself, so that a line dropped on purpose takes the same path as a lost
// one.
void NetSocket::dropLine()
{
    if (!socket_) return;
    socket_->close();
    socket_->emit(ev::close);
}

void NetSocket::lineDropped()
{
    // The rest of a half-received packet doesn't come over the next line.
    buffer_.clear();
    read_ = 0;
    recoveryTicker_->stop();
    if (selfPlayer().userId == 0) return giveUp(); // before the login there is no game to go on with
    // A kicked player gets no retries, but the giving-up time still runs.
    if (!config().beKick) {
        reconnectTicker_->reset();
        reconnectTicker_->start();
        ReconnectView::inst().show();
    }
    // Started without a reset, so the time adds up over several drops: after three seconds offline
    // and a short connection, two remain.
    giveUpTicker_->start();
}

void NetSocket::connectAgain()
{
    auto& attempts = game().debugInfo->socketInfo->reconnectTime;
    trace("reconnect: " + std::to_string(++attempts));
    try {
        socket_->connect(game().tmpIp, game().tmpPort);
    } catch (const Error&) {
        // The next attempt follows in a second.
    }
}

// A connected line isn't a recovered game yet. The server must first recognise the user id sent
// here, and the reconnect view stays up until then.
void NetSocket::handleConnect()
{
    trace("handleReconnect");
    reconnectTicker_->stop();
    giveUpTicker_->stop();
    recoveryTicker_->reset();
    recoveryTicker_->start();
    ReconnectSocketHandler::send(selfPlayer().userId);
}

void NetSocket::recovered()
{
    endReconnection();
    // Only recognition gives back the full five seconds; a mere connection doesn't.
    giveUpTicker_->reset();
}

void NetSocket::loginIsDue()
{
    // The ticker may still be running after a login, so the user id decides.
    if (selfPlayer().userId == 0) giveUp();
}

void NetSocket::giveUp()
{
    const Ref<SocketManager> held(manager_); // a listener may end the game
    trace("time out");
    endReconnection();
    manager_->handleClose();
}

void NetSocket::endReconnection()
{
    reconnectTicker_->stop();
    giveUpTicker_->stop();
    recoveryTicker_->stop();
    ReconnectView::hide();
}
