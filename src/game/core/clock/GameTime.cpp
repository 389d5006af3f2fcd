#include "game/core/clock/GameTime.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

namespace {

using Moments = std::unordered_multimap<GameTime::Call, Date>;

struct ServerClock {
    // Server time at the login and at the last synchronisation, and when that was here.
    double loginTime = Date().milliseconds;
    int64_t loginAt = 0;
    double time = Date().milliseconds;
    int64_t at = 0;

    std::unordered_map<GameTime::Call, Date> daily;
    Moments moments;
};
PerGame<ServerClock> state;

// Not-a-number for an invalid date.
double secondOfDay(Date date)
{
    const auto at = date.local();
    return date.valid() ? at.hour * 3600 + at.minute * 60 + at.second : date.milliseconds;
}

// Whether the time of day lies in the last seconds, both ends included. The end of its minute cuts that short.
bool isDaily(Date moment, Date now, double seconds)
{
    const double second = secondOfDay(moment);
    const double passed = secondOfDay(now) - second;
    return passed >= 0 && passed <= seconds && std::fmod(second, 60) + passed < 60;
}

// Whether it has been that time of day since the last check, however long ago that was.
bool wasDaily(Date moment, Date lastCheck, Date now)
{
    constexpr double day = 86400;
    const double passed = std::fmod(secondOfDay(now) - secondOfDay(moment) + day, day);
    return now + -1000 * passed > lastCheck;
}

// Calls what is due. Calls may register and unregister: who is gone by then isn't called. A moment goes with its call,
// for a heartbeat may set the clock back.
template <class Registry, class Due> void callDue(Registry& registry, Due due)
{
    std::vector<typename Registry::value_type> calls;
    std::copy_if(registry.begin(), registry.end(), std::back_inserter(calls),
                 [&](const auto& entry) { return due(entry.second); });
    for (const auto& [call, date] : calls) {
        const auto [first, last] = registry.equal_range(call);
        const auto it =
            std::find_if(first, last, [moment = date](const auto& entry) { return entry.second == moment; });
        if (it == last) continue;
        if constexpr (std::is_same_v<Registry, Moments>) registry.erase(it);
        guarded(call);
    }
}

} // namespace

void GameTime::synchronise(int32_t serverSeconds, bool login)
{
    state().time = 1000.0 * serverSeconds;
    state().at = clock::millis();
    if (!login) return;
    state().loginTime = state().time;
    state().loginAt = state().at;
}

double GameTime::serverLoginTime()
{
    return state().loginTime;
}

int64_t GameTime::clientLoginTimer()
{
    return state().loginAt;
}

double GameTime::lastServerUpdateTime()
{
    return state().time;
}

int64_t GameTime::lastClientUpdateTimer()
{
    return state().at;
}

int32_t GameTime::currServerTime()
{
    return toInt32(currServerDate().milliseconds / 1000);
}

Date GameTime::currServerDate()
{
    return Date(state().time + static_cast<double>(clock::millis() - state().at));
}

int32_t GameTime::remainTime(double time)
{
    return toInt32(time - currServerDate().milliseconds / 1000);
}

bool GameTime::isDayTimeIn(Date date, Date from, Date to)
{
    return secondOfDay(date) >= secondOfDay(from) && secondOfDay(date) <= secondOfDay(to);
}

void GameTime::registerTime(Date timeOfDay, Call call)
{
    if (call) state().daily.insert_or_assign(std::move(call), timeOfDay);
}

void GameTime::unregisterTime(const Call& call)
{
    state().daily.erase(call);
}

void GameTime::registerAccurateTime(Date date, Call call)
{
    if (call) state().moments.emplace(std::move(call), date);
}

void GameTime::unregisterAccurateTime(const Call& call, Date date)
{
    auto& moments = state().moments;
    for (auto [it, last] = moments.equal_range(call); it != last;)
        it = !date.valid() || it->second == date ? moments.erase(it) : std::next(it);
}

void GameTime::update(int, double dt)
{
    if (!checked_.valid()) checked_ = currServerDate();
    seconds_ += dt / 1000;
    if (seconds_ < 1) return;
    const double whole = std::floor(seconds_);
    seconds_ -= whole;
    const Date now = currServerDate();
    const Date before = std::exchange(checked_, now);
    callDue(state().daily, [&](Date moment) { return isDaily(moment, now, whole) || wasDaily(moment, before, now); });
    callDue(state().moments, [&](Date moment) { return moment > before && moment <= now; });
}
