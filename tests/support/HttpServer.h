#pragma once

#include "support/TcpServer.h"

#include <strings.h>

// A web server on the loopback address. Each connection serves one request.
class HttpServer {
public:
    struct Request {
        std::string method;
        std::string target; // path and query
        std::string head;   // request line and headers
        std::string body;

        // Returns "" when the header is absent.
        std::string header(const std::string& name) const
        {
            for (size_t line = head.find("\r\n"); line != std::string::npos; line = head.find("\r\n", line + 2))
                if (strncasecmp(head.c_str() + line + 2, (name + ": ").c_str(), name.size() + 2) == 0) {
                    const size_t value = line + 2 + name.size() + 2;
                    return head.substr(value, head.find("\r\n", value) - value);
                }
            return {};
        }
    };
    // Returns the reply, usually made by reply(). To answer slowly, it may send a first part to the peer by itself.
    using Answer = std::function<std::string(const Request&, TcpServer::Peer&)>;

    explicit HttpServer(Answer answer)
        : answer_(std::move(answer)), server_([this](TcpServer::Peer& peer) { serve(peer); })
    {
    }

    // `headers` are lines that each end with "\r\n".
    static std::string reply(std::string_view body, int status = 200, std::string_view headers = {})
    {
        return "HTTP/1.1 " + std::to_string(status) + " -\r\nConnection: close\r\nContent-Length: "
               + std::to_string(body.size()) + "\r\n" + std::string(headers) + "\r\n" + std::string(body);
    }
    static std::string redirect(std::string_view to, int status = 302)
    {
        return reply("moved", status, "Location: " + std::string(to) + "\r\n");
    }

    std::string address(std::string_view target = "/") const
    {
        return "http://127.0.0.1:" + std::to_string(server_.port()) + std::string(target);
    }

    int port() const { return server_.port(); }

    std::vector<Request> requests()
    {
        const std::lock_guard lock(mutex_);
        return requests_;
    }

private:
    void serve(TcpServer::Peer& peer)
    {
        Request request;
        request.head = peer.receiveUntil("\r\n\r\n");
        if (request.head.empty()) return;
        const size_t method = request.head.find(' ');
        request.method = request.head.substr(0, method);
        request.target = request.head.substr(method + 1, request.head.find(' ', method + 1) - method - 1);
        request.body = peer.receive(static_cast<size_t>(std::atol(request.header("Content-Length").c_str())));
        {
            const std::lock_guard lock(mutex_);
            requests_.push_back(request);
        }
        peer.send(answer_(request, peer));
    }

    Answer answer_;
    std::mutex mutex_;
    std::vector<Request> requests_;
    TcpServer server_; // comes last, because its threads use the other members
};
