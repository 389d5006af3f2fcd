#pragma once

#include "runtime/base/Object.h"

#include <functional>
#include <span>
#include <string>

// One connection that somebody on this machine has made to a Port. It lives as long as its line.
class Connection : public rt::Object {
public:
    explicit Connection(int socket) : socket_(socket) {}
    ~Connection() override;
    void init() override;

protected:
    // Called when more bytes have been added to `in`. The subclass removes from `in` what it has used.
    virtual void received() = 0;
    std::string in;

    void send(std::string_view bytes);
    // Closes the connection once everything has been sent.
    void close();

private:
    void ready(short events);
    void watch(short events);
    bool read();
    bool write();

    int socket_;
    std::string out_;
    bool closing_ = false;
};

// Accepts connections from this machine only.
class Port {
public:
    using Accept = std::function<void(int socket)>;

    // With 0 the system picks a free port. Throws rt::Error when the port is taken.
    Port(int number, Accept accept);
    ~Port();
    Port(const Port&) = delete;
    Port& operator=(const Port&) = delete;

    int number() const { return number_; }

private:
    int socket_;
    int number_;
};
