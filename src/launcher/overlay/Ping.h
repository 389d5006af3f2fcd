#pragma once

#include "runtime/host/loop.h"
#include "runtime/net/Socket.h"
#include "runtime/text/TextField.h"

namespace launcher {

// Measures how long it takes to connect to the game server, and shows the time in a label. Deleting the object cancels
// the measurement.
class Ping : public rt::Object {
public:
    explicit Ping(rt::Ref<rt::TextField> label) : label_(std::move(label)) {}
    ~Ping() override { rt::cancel(timeout_); }

    void measureMobilePing(const std::string& host, int port);

private:
    void onMobilePingConnected();
    void onMobilePingError();
    void show(std::string_view text, uint32_t color);
    void close();

    rt::Ref<rt::TextField> label_;
    rt::Ref<rt::Socket> socket_;
    int64_t startedAt_ = 0;
    rt::TimerId timeout_ = 0;
};

} // namespace launcher
