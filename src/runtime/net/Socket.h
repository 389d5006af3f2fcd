#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/event/Dispatcher.h"
#include "runtime/host/loop.h"

#include <memory>

namespace rt {

// One TCP connection, usable again after its end. Its owner keeps it: without one it closes.
//
// Emits ev::connect, ev::data, "close" (by the peer only), ev::ioError and ev::securityError (the system forbids it).
// After close() nothing more is emitted.
class Socket : public Dispatcher {
public:
    Socket();
    ~Socket() override;

    // Throws Error when the connection can't even begin. A pending attempt at the same place goes on, but asks the name
    // service again if that hasn't answered yet; anything else is dropped without an event.
    void connect(std::string_view host, int port);
    void close();
    bool connected() const;

    // Received bytes wait here until they are read, also after the peer has closed.
    size_t available() const;
    Bytes read(size_t atMost = SIZE_MAX);
    // Puts bytes back in front of those that wait.
    void unread(std::span<const uint8_t> bytes);

    // Never waits: what the line doesn't take at once follows by itself, in order. Throws Error while there is no
    // connection.
    void write(std::span<const uint8_t> bytes);
    // Sends now as much as the line takes.
    void flush();

protected:
    // A `data` listener that is added while bytes wait hears of them on the next turn.
    void listenerAdded(EventType type) override;

private:
    struct Connection;

    void tellData();
    void dropRead();

    std::vector<uint8_t> waiting_;
    size_t read_ = 0; // how many of these bytes are read
    TimerId late_ = 0;
    std::shared_ptr<Connection> connection_; // none when closed
};

// The other end of the newest connection, for one test at a time: sockets reach it in place of the network, and the
// test plays the server.
class FakePeer {
public:
    FakePeer();
    ~FakePeer();
    FakePeer(const FakePeer&) = delete;
    FakePeer& operator=(const FakePeer&) = delete;

    // The host that the newest connection asked for.
    std::string host;
    int port = 0;
    // Every attempt to connect ends with an error.
    bool refuses = false;

    void send(std::span<const uint8_t> bytes);
    // Returns what has come since the last call.
    Bytes received();
    void close();

private:
    friend class Socket;
    int accept(const std::string& host, int port);

    int descriptor_ = -1;
};

} // namespace rt
