/*
 * Moves bytes between sockets and two strings without blocking, driven by the program's loop. A
 * port hands each accepted socket to its callback; a connection then collects input for its
 * subclass and sends queued output as the socket takes it. The loop's callback holds a reference,
 * which keeps the connection alive while it is watched.
 */
#include "server/Connection.h"

#include "runtime/base/Error.h"
#include "runtime/host/loop.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace rt;

Connection::~Connection()
{
    ::close(socket_);
}

void Connection::init()
{
    watch(POLLIN);
}

void Connection::watch(short events)
{
    loop::watch(socket_, events, [self = Ref(this)](short happened) { self->ready(happened); });
}

void Connection::ready(short events)
{
    // Changing the watch may drop the callback's reference, so this one keeps the object until the
    // end.
    const Ref self(this);
    // Reading comes first, so that answers queued by received() leave in the same round.
    const bool open = (!(events & (POLLIN | POLLHUP)) || read()) && write();
    if (!open || (closing_ && out_.empty())) loop::watch(socket_, 0);
}

bool Connection::read()
{
    char part[65536];
    const ssize_t got = recv(socket_, part, sizeof part, MSG_DONTWAIT);
    // A result of 0 means that the other side has finished, which ends the connection; EAGAIN only
    // means nothing yet.
    if (got <= 0) return got < 0 && errno == EAGAIN;
    in.append(part, static_cast<size_t>(got));
    if (!closing_) received();
    return true;
}

bool Connection::write()
{
    const ssize_t sent = ::send(socket_, out_.data(), out_.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
    if (sent < 0 && errno != EAGAIN) return false;
    // Of 100 bytes with 60 sent, 40 stay, and POLLOUT remains watched for them.
    out_.erase(0, static_cast<size_t>(std::max<ssize_t>(sent, 0)));
    watch(out_.empty() ? POLLIN : POLLIN | POLLOUT);
    return true;
}

void Connection::send(std::string_view bytes)
{
    out_ += bytes;
    watch(POLLIN | POLLOUT);
}

void Connection::close()
{
    closing_ = true;
    // POLLOUT brings a call of ready() even with nothing queued, and that ends the watch.
    watch(POLLIN | POLLOUT);
}

Port::Port(int number, Accept accept) : socket_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<uint16_t>(number));
    auto* place = reinterpret_cast<sockaddr*>(&address);
    socklen_t size = sizeof address;
    const int yes = 1; // lets a server take the port right after an earlier one
    setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    // The destructor doesn't run after a throw here, so the socket is closed by hand.
    if (bind(socket_, place, size) != 0 || listen(socket_, 64) != 0 || getsockname(socket_, place, &size) != 0) {
        ::close(socket_);
        throw Error("port " + std::to_string(number) + " can't be had");
    }
    number_ = ntohs(address.sin_port);
    loop::watch(socket_, POLLIN, [this, accept = std::move(accept)](short) {
        const int line = accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC);
        if (line >= 0) accept(line);
    });
}

Port::~Port()
{
    loop::watch(socket_, 0);
    ::close(socket_);
}
