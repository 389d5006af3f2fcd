#include "launcher/overlay/Ping.h"

#include "runtime/base/clock.h"
#include "runtime/event/types.h"

#include <algorithm>

namespace launcher {

using namespace rt;

namespace {

constexpr uint32_t green = 0x00FF00;
constexpr uint32_t yellow = 0xFFEEC3;
constexpr uint32_t orange = 0xFFA500;
constexpr uint32_t red = 0xFF7800;

} // namespace

void Ping::measureMobilePing(const std::string& host, int port)
{
    close();
    if (host.empty() || port <= 0) return show("INDISPONIVEL", orange);

    show("MEDINDO...", yellow);
    startedAt_ = clock::millis();
    timeout_ = after(5000, [this] { onMobilePingError(); });
    socket_ = create<Socket>();
    socket_->on(ev::connect, this, &Ping::onMobilePingConnected);
    socket_->on(ev::ioError, this, &Ping::onMobilePingError);
    socket_->on(ev::securityError, this, &Ping::onMobilePingError);
    try {
        socket_->connect(host, port);
    } catch (const Error&) {
        onMobilePingError();
    }
}

void Ping::onMobilePingConnected()
{
    const int64_t passed = std::max<int64_t>(1, clock::millis() - startedAt_);
    show(std::to_string(passed) + " ms", passed <= 100 ? green : passed <= 220 ? yellow : red);
    close();
}

void Ping::onMobilePingError()
{
    show("SEM RESPOSTA", red);
    close();
}

void Ping::show(std::string_view text, uint32_t color)
{
    label_->setTextColor(color);
    label_->setText(text);
}

void Ping::close()
{
    cancel(std::exchange(timeout_, 0));
    if (const auto socket = std::exchange(socket_, nullptr)) socket->close();
}

} // namespace launcher
