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
    // The server's time at the login and at the last synchronisation, each followed by this program's time at that
    // moment.
    double loginTime = Date().milliseconds;
    int64_t loginAt = 0;
    double time = Date().milliseconds;
    int64_t at = 0;

    std::unordered_map<GameTime::Call, Date> daily;
    Moments moments;
};
PerGame<ServerClock> state;

// Returns not-a-number for an invalid date.
double secondOfDay(Date date)
{
    const auto at = date.local();
    return date.valid() ? at.hour * 3600 + at.minute * 60 + at.second : date.milliseconds;
}

// Tells whether the time of day came within the last `seconds`, both ends included. Once the minute of that time is
// over, the answer is false.
bool isDaily(Date moment, Date now, double seconds)
{
    const double second = secondOfDay(moment);
    const double passed = secondOfDay(now) - second;
    return passed >= 0 && passed <= seconds && std::fmod(second, 60) + passed < 60;
}

// Tells whether the wall clock has reached or skipped that time of day since the last check, however long ago that
// check was. Where summer time begins at midnight, that night has no 0:00.
bool wasDaily(Date moment, Date lastCheck, Date now)
{
    const auto timesPassed = [second = secondOfDay(moment)](Date date) {
        const double wallClock = Date::utc(date.local()).milliseconds / 1000;
        return std::floor((wallClock - second) / 86400);
    };
    return timesPassed(now) > timesPassed(lastCheck);
}

// Runs the calls that are due. A call may register and unregister others; one that is unregistered by then doesn't run.
// A single moment is removed before its call runs, because a heartbeat may set the clock back.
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
