#pragma once

#include <algorithm>
#include <arpa/inet.h>
#include <functional>
#include <mutex>
#include <netinet/in.h>
#include <stdexcept>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// A server on the loopback address. Each connection has a thread of its own.
class TcpServer {
public:
    // The server's side of a connection. All calls block, and return early when the server is destroyed.
    class Peer {
    public:
        explicit Peer(int socket) : socket_(socket) {}

        void send(std::string_view text)
        {
            while (!text.empty()) {
                const ssize_t sent = ::send(socket_, text.data(), text.size(), MSG_NOSIGNAL);
                if (sent <= 0) return;
                text.remove_prefix(static_cast<size_t>(sent));
            }
        }
        // Returns fewer bytes only when the connection has ended.
        std::string receive(size_t count)
        {
            while (waiting_.size() < count && more()) {
            }
            return take(count);
        }
        // Returns everything up to and including `end`, or what is left when the connection ends first.
        std::string receiveUntil(std::string_view end)
        {
            size_t found;
            while ((found = waiting_.find(end)) == std::string::npos)
                if (!more()) return take(waiting_.size());
            return take(found + end.size());
        }
        void waitForEnd()
        {
            while (more()) {
            }
        }
        int socket() const { return socket_; }
        // Makes the connection break instead of ending in order.
        void reset()
        {
            const linger now{1, 0};
            setsockopt(socket_, SOL_SOCKET, SO_LINGER, &now, sizeof now);
        }

    private:
        bool more()
        {
            char part[4096];
            const ssize_t got = recv(socket_, part, sizeof part, 0);
            if (got > 0) waiting_.append(part, static_cast<size_t>(got));
            return got > 0;
        }
        std::string take(size_t count)
        {
            const std::string text = waiting_.substr(0, count);
            waiting_.erase(0, count);
            return text;
        }

        int socket_;
        std::string waiting_;
    };

    // `serve` runs for each connection, which is closed when `serve` returns.
    explicit TcpServer(std::function<void(Peer&)> serve) : serve_(std::move(serve))
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        if (bind(listener_, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(listener_, 64) != 0
            || getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size) != 0)
            throw std::runtime_error("the test server can't listen");
        port_ = ntohs(address.sin_port);
        acceptor_ = std::thread([this] { accept(); });
    }

    ~TcpServer()
    {
        {
            const std::lock_guard lock(mutex_);
            ending_ = true;
            shutdown(listener_, SHUT_RDWR);
            for (const int open : open_) shutdown(open, SHUT_RDWR);
        }
        acceptor_.join(); // after this, no thread is added
        for (auto& thread : threads_) thread.join();
        close(listener_);
    }
    TcpServer(const TcpServer&) = delete;
    TcpServer& operator=(const TcpServer&) = delete;

    int port() const { return port_; }

private:
    void accept()
    {
        for (;;) {
            const int socket = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC);
            const std::lock_guard lock(mutex_);
            if (socket >= 0 && !ending_) {
                open_.push_back(socket);
                threads_.emplace_back([this, socket] { serve(socket); });
                continue;
            }
            if (socket >= 0) close(socket);
            return;
        }
    }

    void serve(int socket)
    {
        Peer peer(socket);
        serve_(peer);
        const std::lock_guard lock(mutex_);
        std::erase(open_, socket);
        close(socket);
    }

    std::function<void(Peer&)> serve_;
    int listener_ = -1;
    int port_ = 0;
    std::mutex mutex_;
    bool ending_ = false;
    std::vector<int> open_;
    std::thread acceptor_;
    std::vector<std::thread> threads_; // one for each connection, added by the acceptor
};
