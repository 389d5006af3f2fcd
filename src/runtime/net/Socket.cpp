/*
 * Runs a TCP client on the event loop without blocking it. connect() has the host's name looked up
 * on a separate thread, and the addresses found are then tried one after another until one
 * answers. From then on, poll events drive send() and receive(), which move bytes between the
 * descriptor and the buffers unsent and waiting_, while listeners learn of progress through
 * events. A Socket owns at most one Connection at a time, and dropping it closes the descriptor.
 * While a FakePeer exists, one end of a local socket pair takes the place of the network.
 */
#include "runtime/net/Socket.h"

#include "runtime/event/types.h"

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace rt {

namespace {

FakePeer* fakePeer = nullptr;

struct Address {
    sockaddr_storage place;
    socklen_t size;
};

struct Found {
    std::vector<Address> addresses;
    std::string error;
};

// Asks the name service, and waits for the answer.
Found lookUp(const std::string& host, int port)
{
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* first = nullptr;
    Found found;
    if (const int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &first)) {
        found.error = gai_strerror(error);
        return found;
    }
    // The addresses are copied, as freeaddrinfo() releases the whole list.
    for (const auto* info = first; info; info = info->ai_next) {
        found.addresses.push_back({{}, info->ai_addrlen});
        std::memcpy(&found.addresses.back().place, info->ai_addr, info->ai_addrlen);
    }
    freeaddrinfo(first);
    return found;
}

} // namespace

// One connection, from connect() until it is closed or has failed.
struct Socket::Connection : std::enable_shared_from_this<Connection> {
    Connection(Socket& socket, std::string_view host, int port) : socket(socket), host(host), port(port) {}
    ~Connection() { hangUp(); }

    void begin();
    void tryNext();
    void watch();
    void hangUp();
    void ready(short events);
    void connected();
    void send();
    void receive();
    void fail(int error);
    void fail(EventType type, const std::string& reason);

    Socket& socket; // the socket ends this connection before it is destroyed
    std::string host;
    int port;
    Found found;
    size_t next = 0;
    TimerId patience = 0;
    int descriptor = -1;
    bool open = false;
    std::vector<uint8_t> unsent;
};

// May be called again as long as the connection has no descriptor. The first answer counts.
void Socket::Connection::begin()
{
    if (fakePeer) {
        // Only a weak reference is kept, so a connection that was closed in the meantime is
        // dropped instead of revived.
        loop::post([self = weak_from_this()] {
            const auto connection = self.lock();
            if (!connection || connection->descriptor >= 0) return;
            connection->descriptor = fakePeer ? fakePeer->accept(connection->host, connection->port) : -1;
            if (connection->descriptor < 0) return connection->fail(ECONNREFUSED);
            connection->watch();
        });
        return;
    }
    std::thread([self = weak_from_this(), host = host, port = port]() mutable {
        // lookUp() runs while the capture is initialised, thus still on this thread. Only its
        // result goes to the loop, where the connection may be touched.
        loop::post([self = std::move(self), found = lookUp(host, port)] {
            const auto connection = self.lock();
            if (!connection || connection->descriptor >= 0) return;
            connection->found = found;
            connection->tryNext();
        });
    }).detach();
}

// Goes on from `next`, and is called after the lookup, by the timer and when an address refuses.
// With two addresses, the first gets 3000 ms; during the second `next` is 2, so no timer is set
// and the system decides when to give up.
void Socket::Connection::tryNext()
{
    // Milliseconds. While there is another address, one that doesn't answer is given up after this time.
    constexpr int64_t enough = 3000;

    if (found.addresses.empty()) return fail(ev::ioError, found.error);
    int error = ETIMEDOUT;
    while (next < found.addresses.size()) {
        hangUp();
        const auto& address = found.addresses[next++];
        descriptor = ::socket(address.place.ss_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        // A connect() that doesn't block normally fails with EINPROGRESS. The outcome comes later
        // as POLLOUT, and connected() reads it.
        if (descriptor >= 0
            && (::connect(descriptor, reinterpret_cast<const sockaddr*>(&address.place), address.size) == 0
                || errno == EINPROGRESS)) {
            watch();
            if (next < found.addresses.size()) patience = after(enough, [this] { tryNext(); });
            return;
        }
        error = errno;
    }
    fail(error);
}

void Socket::Connection::watch()
{
    loop::watch(descriptor, POLLOUT, [this](short events) { ready(events); });
}

void Socket::Connection::hangUp()
{
    cancel(std::exchange(patience, 0));
    if (descriptor < 0) return;
    // The loop must forget the descriptor before it is closed, since the system may give the same
    // number to the next socket.
    loop::watch(descriptor, 0);
    ::close(std::exchange(descriptor, -1));
}

void Socket::Connection::ready(short events)
{
    // Listeners may close the socket or drop the last reference to it, so both objects are held
    // until this function returns.
    const auto self = shared_from_this();
    const Ref<Socket> held(&socket);
    if (!open) return connected();
    if (events & POLLOUT) send();
    // POLLHUP and POLLERR also lead to receive(), where recv() tells the end or the error.
    if (events & ~POLLOUT) receive();
}

void Socket::Connection::connected()
{
    int error = 0;
    socklen_t size = sizeof error;
    // SO_ERROR holds the result of the connect() that was left in progress.
    getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error != 0) return next < found.addresses.size() ? tryNext() : fail(error);

    cancel(std::exchange(patience, 0));
    const int on = 1;
    // Small writes go out at once instead of waiting for earlier ones to be acknowledged. On the
    // local socket of a FakePeer these TCP options fail, which is ignored.
    setsockopt(descriptor, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    // Milliseconds. A connection may break without any message. Shorter silences are tolerated: connecting anew may
    // cost the player more than the wait.
    const int silence = 120'000;
    setsockopt(descriptor, IPPROTO_TCP, TCP_USER_TIMEOUT, &silence, sizeof silence);
    loop::watch(descriptor, POLLIN);
    // Set before the event, so that a listener can already write().
    open = true;
    socket.emit(ev::connect);
}

// Hands over as much as the system takes. If it takes 200 of 300 bytes and then reports EAGAIN,
// the other 100 stay in `unsent` and are sent when POLLOUT comes.
void Socket::Connection::send()
{
    size_t sent = 0;
    while (sent < unsent.size()) {
        // Without MSG_NOSIGNAL, writing to a connection that the other side has closed would raise
        // SIGPIPE, which by default ends the program.
        const ssize_t taken = ::send(descriptor, unsent.data() + sent, unsent.size() - sent, MSG_NOSIGNAL);
        if (taken < 0 && errno == EINTR) continue;
        if (taken < 0 && errno != EAGAIN) sent = unsent.size(); // the connection is over; reading will report it
        if (taken < 0) break;
        sent += static_cast<size_t>(taken);
    }
    unsent.erase(unsent.begin(), unsent.begin() + static_cast<ptrdiff_t>(sent));
    // POLLOUT is watched only while bytes are left. An idle connection is nearly always writable
    // and would wake the loop without end.
    loop::watch(descriptor, unsent.empty() ? POLLIN : POLLIN | POLLOUT);
}

void Socket::Connection::receive()
{
    // The most bytes that are read in one turn. The rest comes with the next turn, so that a flood doesn't hold up the
    // frame.
    constexpr size_t most = 1 << 20;

    socket.dropRead();
    uint8_t part[1 << 16];
    size_t count = 0;
    ssize_t got = 1;
    while (got > 0 && count < most) {
        got = recv(descriptor, part, sizeof part, 0);
        if (got <= 0) break;
        socket.waiting_.insert(socket.waiting_.end(), part, part + got);
        count += static_cast<size_t>(got);
    }
    // Saved before the listeners run, as they may change errno.
    const int error = got < 0 ? errno : 0;

    // The last bytes are told before the end of the connection is.
    if (count > 0) socket.tellData();
    // A listener may have closed the socket or connected it anew; then this connection has nothing
    // more to tell. A positive `got` means that the limit was reached.
    if (socket.connection_.get() != this || got > 0 || error == EAGAIN || error == EINTR) return;
    if (error != 0 && error != ECONNRESET) return fail(error);
    // Only the connection goes. Bytes in waiting_ can still be read during and after ev::close.
    socket.connection_.reset();
    socket.emit(ev::close);
}

void Socket::Connection::fail(int error)
{
    fail(error == EACCES || error == EPERM ? ev::securityError : ev::ioError, std::strerror(error));
}

void Socket::Connection::fail(EventType type, const std::string& reason)
{
    // Keeps host and port alive for the message after the reset. The reset comes first so that a
    // listener can connect again at once.
    const auto self = shared_from_this();
    socket.connection_.reset();
    socket.emit(TextEvent(type, host + ':' + std::to_string(port) + ": " + reason));
}

Socket::Socket() = default;

Socket::~Socket()
{
    close();
}

void Socket::connect(std::string_view host, int port)
{
    // A zero byte would cut the name short when it is passed on as a C string.
    if (host.empty() || host.find('\0') != std::string_view::npos || port < 1 || port > 65535)
        throw Error("no connection can go to " + std::string(host) + ':' + std::to_string(port));
    // A repeated call for the same host and port keeps an attempt that is still under way. An open
    // connection is always replaced.
    if (!connection_ || connection_->open || connection_->host != host || connection_->port != port) {
        close();
        connection_ = std::make_shared<Connection>(*this, host, port);
    }
    // Also true while a lookup still runs; a repeated call then starts another one beside it.
    if (connection_->descriptor < 0) connection_->begin();
}

// Emits nothing, and discards unsent bytes as well as those not yet read.
void Socket::close()
{
    cancel(std::exchange(late_, 0));
    connection_.reset();
    waiting_.clear();
    read_ = 0;
}

bool Socket::connected() const
{
    return connection_ && connection_->open;
}

size_t Socket::available() const
{
    return waiting_.size() - read_;
}

Bytes Socket::read(size_t atMost)
{
    const size_t count = std::min(atMost, available());
    const auto from = waiting_.begin() + static_cast<ptrdiff_t>(read_);
    std::vector<uint8_t> bytes(from, from + static_cast<ptrdiff_t>(count));
    // The bytes stay in waiting_ until dropRead(), so many small reads don't shift the buffer each
    // time. With 10 bytes waiting and read_ at 4, read(8) returns 6.
    read_ += count;
    return Bytes(std::move(bytes));
}

void Socket::unread(std::span<const uint8_t> bytes)
{
    // Must come first, or read_ would count the bytes put in front as already read. After reading
    // 4 of "abcdef", unread("cd") leaves "cdef".
    dropRead();
    waiting_.insert(waiting_.begin(), bytes.begin(), bytes.end());
}

void Socket::dropRead()
{
    waiting_.erase(waiting_.begin(), waiting_.begin() + static_cast<ptrdiff_t>(std::exchange(read_, 0)));
}

void Socket::write(std::span<const uint8_t> bytes)
{
    if (!connected()) throw Error("nothing can be written to a socket that isn't connected");
    auto& unsent = connection_->unsent;
    // Goes behind what is still unsent, which keeps the order of the bytes.
    unsent.insert(unsent.end(), bytes.begin(), bytes.end());
    connection_->send();
}

void Socket::flush()
{
    if (connected()) connection_->send();
}

// Bytes may have come before there was a listener to ev::data. A timer tells of them later, and
// listeners added before it fires share it.
void Socket::listenerAdded(EventType type)
{
    if (type != ev::data || late_) return;
    late_ = after(0, [this] {
        late_ = 0;
        if (available() > 0) emit(ev::data);
    });
}

void Socket::tellData()
{
    // This event reaches the new listeners too, so the pending one isn't needed.
    cancel(std::exchange(late_, 0));
    emit(ev::data);
}

FakePeer::FakePeer()
{
    fakePeer = this;
}

FakePeer::~FakePeer()
{
    fakePeer = nullptr;
    close();
}

// Keeps one end of the pair and returns the other, which the caller must close. Host and port are
// recorded even when the connection is refused.
int FakePeer::accept(const std::string& toHost, int toPort)
{
    close();
    host = toHost;
    port = toPort;
    int ends[2];
    if (refuses || socketpair(AF_UNIX, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0, ends) != 0) return -1;
    descriptor_ = ends[0];
    return ends[1];
}

void FakePeer::send(std::span<const uint8_t> bytes)
{
    [[maybe_unused]] const auto sent = ::send(descriptor_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
}

Bytes FakePeer::received()
{
    std::vector<uint8_t> bytes;
    uint8_t part[4096];
    // The descriptor doesn't block, so this ends as soon as nothing more is there, and may return
    // no bytes.
    for (ssize_t got; (got = recv(descriptor_, part, sizeof part, 0)) > 0;) bytes.insert(bytes.end(), part, part + got);
    return Bytes(std::move(bytes));
}

void FakePeer::close()
{
    if (descriptor_ >= 0) ::close(std::exchange(descriptor_, -1));
}

} // namespace rt
