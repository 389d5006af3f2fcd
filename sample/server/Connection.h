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
    // More has come into `in`, which takes off it what it uses.
    virtual void received() = 0;
    std::string in;

    void send(std::string_view bytes);
    // Once everything has been sent.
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

// Takes connections from this machine, and from no other.
class Port {
public:
    using Accept = std::function<void(int socket)>;

    // 0 takes any that is free. Throws rt::Error when somebody else has it.
    Port(int number, Accept accept);
    ~Port();
    Port(const Port&) = delete;
    Port& operator=(const Port&) = delete;

    int number() const { return number_; }

private:
    int socket_;
    int number_;
};
