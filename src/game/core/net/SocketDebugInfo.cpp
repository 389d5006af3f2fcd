/*
 * Keeps a bounded queue of heartbeats: a send appends an entry, and a reply completes the newest
 * one. The delay queries step past a newest entry that still waits for its reply, since its zero
 * receive timer would spoil the result. The text methods format the same queue and the two public
 * counters for display.
 */
#include "game/core/net/SocketDebugInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/ISocketManager.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr size_t mostHeartbeats = 120;
constexpr size_t shownHeartbeats = 5;

bool connected()
{
    const auto& connection = api().socketManager; // nullptr while the game ends
    return connection && connection->isConnect();
}

// Returns a text like "[9:5:3],[1700000000]".
std::string timeAndSeconds(int32_t seconds)
{
    // Date takes milliseconds. The double factor keeps the product from overflowing, as 1700000000
    // * 1000 would in 32 bits.
    const auto at = Date(1000.0 * seconds).local();
    return '[' + std::to_string(at.hour) + ':' + std::to_string(at.minute) + ':' + std::to_string(at.second) + "],["
           + std::to_string(seconds) + ']';
}

} // namespace

void SocketDebugInfo::heartTimerSend(int64_t timer)
{
    if (!connected()) return;
    heartbeats_.push_back({.sendTimer = timer, .sendServerTime = GameTime::currServerTime()});
    // The 121st heartbeat pushes out the oldest, so the queue stays at 120.
    if (heartbeats_.size() > mostHeartbeats) heartbeats_.pop_front();
}

void SocketDebugInfo::heartTimerReceive(int64_t timer)
{
    if (!connected() || heartbeats_.empty()) return;
    // The reply is credited to the newest heartbeat, because the caller passes nothing that tells
    // which send it answers.
    auto& newest = heartbeats_.back();
    newest.receiveTimer = timer;
    newest.receiveServerTime = GameTime::currServerTime();
    newest.date = Date::now();
    emit(HEART_UPDATE);
}

const SocketDebugInfo::Heartbeat* SocketDebugInfo::getLastHeartDelayObj(int index) const
{
    if (index < 0 || index >= std::ssize(heartbeats_)) return nullptr;
    auto heartbeat = heartbeats_.rbegin() + index;
    // With a pending newest entry, index 0 gives the same heartbeat as index 1. If it is the only
    // entry, this step reaches rend() and the result is nullptr.
    if (heartbeat->receiveTimer == 0) ++heartbeat;
    return heartbeat == heartbeats_.rend() ? nullptr : &*heartbeat;
}

double SocketDebugInfo::getAverageHeartDelay(int samples) const
{
    if (heartbeats_.empty()) return 0;
    // Leaves out a newest heartbeat that has no reply. With six entries, the last one pending, and
    // four samples, the entries at 1 to 4 are averaged.
    const auto end = heartbeats_.end() - (heartbeats_.back().receiveTimer > 0 ? 0 : 1);
    const auto begin = end - std::min<ptrdiff_t>(std::max(samples, 0), end - heartbeats_.begin());
    const double sum = std::accumulate(begin, end, 0.0, [](double total, const Heartbeat& heartbeat) {
        return total + static_cast<double>(heartbeat.receiveTimer - heartbeat.sendTimer);
    });
    // A sample count of 0 or less also leaves the range empty, and 0.0 / 0 gives not-a-number.
    return sum / static_cast<double>(end - begin);
}

std::string SocketDebugInfo::breakTimeStr() const
{
    return "breakTime:\n" + timeAndSeconds(breakTime);
}

std::string SocketDebugInfo::lastHeartTimeStr() const
{
    std::string text = "lastHeartTime:";
    // The smaller of the two counts keeps the iterator inside the queue while fewer than five
    // heartbeats are recorded.
    const auto oldest = heartbeats_.rbegin() + static_cast<ptrdiff_t>(std::min(heartbeats_.size(), shownHeartbeats));
    for (auto heartbeat = heartbeats_.rbegin(); heartbeat != oldest; ++heartbeat)
        text += "\nsend: " + timeAndSeconds(heartbeat->sendServerTime)
                + "\nrecv: " + timeAndSeconds(heartbeat->receiveServerTime);
    return text;
}
