#include "game/core/clock/moments.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <array>
#include <cmath>
#include <optional>

namespace {

using Triple = std::array<int, 3>;

bool isNumber(std::string_view text)
{
    return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}

// Accepts digits with one more character of any kind at their end: mostly another digit, or a blank.
bool isField(std::string_view text)
{
    const auto digits = inner(text, 0, 1);
    return !text.empty() && (digits.empty() || isNumber(digits));
}

// Returns all "{a,b,c}" in the text, whether or not they stand in braces themselves.
std::vector<Triple> triples(std::string_view text)
{
    std::vector<Triple> found;
    for (const auto& run : braceRuns(text)) {
        const Texts fields = split(run.substr(run.rfind('{') + 1), ",");
        if (fields.size() == 3 && isField(fields[0]) && isField(fields[1])
            && (fields[2].empty() || isNumber(fields[2])))
            found.push_back({toInt(fields[0]), toInt(fields[1]), toInt(fields[2])});
    }
    return found;
}

Date resolved(Triple date, Triple time = {})
{
    auto [year, month, day] = date;
    const Date::Fields today = GameTime::currServerDate().local();
    if (year == 0) {
        year = today.year;
        if (month == 0) {
            month = today.month;
            if (day == 0) day = today.day;
        }
    }
    return localTime(year, month, day, time[0], time[1], time[2]);
}

// Reads one end of a window. Returns an invalid date for a number, and none for a text that is neither a date nor a
// number.
std::optional<Date> windowEnd(std::string_view text)
{
    if (!std::isnan(toNumber(text))) return Date();
    const auto days = triples(text);
    return days.empty() ? std::nullopt : std::optional(resolved(days[0]));
}

} // namespace

// Compares by the local wall clock, so that summer time doesn't shift the cycles.
bool CycleTest::operator()(int32_t stamp) const
{
    const auto cycle = [this](int32_t seconds) {
        const Date onTheWall = Date::utc(Date(1000.0 * seconds).local());
        return std::floor((onTheWall.milliseconds / 1000 - begin) / length);
    };
    return cycle(stamp) != cycle(GameTime::currServerTime());
}

CycleTest cycleTest(Date timeOfDay, int seconds)
{
    auto begin = timeOfDay.local();
    begin.year = 2012;
    begin.month = 2;
    begin.day = 1;
    return {toInt32(Date::utc(begin).milliseconds / 1000), seconds};
}

void whenClockSet(std::function<void()> act)
{
    if (!std::isnan(GameTime::serverLoginTime())) return act();
    // All waiting calls share one listener. A table may bring a call for each row, and adding a listener takes longer
    // the more there are.
    static PerGame<std::vector<std::function<void()>>> waiting;
    if (waiting->empty())
        bus::common().once(CommonModuleEvent::LOGIN, [] {
            for (const auto& each : std::exchange(waiting(), {})) each();
        });
    waiting->push_back(std::move(act));
}

Date parseMoment(std::string_view text)
{
    const Date opened(config().OPEN_SERVER_TIME);
    if (isNumber(text)) return opened + toNumber(text) * 1000;
    if (const size_t end = text.find(']'); text.starts_with('[') && end != std::string_view::npos) {
        const auto days = text.substr(1, end - 1);
        const auto day = opened.local();
        if (days.empty() || isNumber(days)) return localTime(day.year, day.month, wrappedSum(day.day, toInt(days)));
    }
    const auto parts = triples(text);
    if (parts.empty()) return {};
    return resolved(parts[0], parts.size() > 1 ? parts[1] : Triple{});
}

OpenWindow parseOpenWindow(std::string_view text)
{
    const auto ends = inner(text);
    const size_t comma = ends.find(',', ends.starts_with('{') ? ends.find('}') : 0);
    if (comma == std::string_view::npos) return {};
    const auto from = windowEnd(ends.substr(0, comma));
    const auto to = windowEnd(ends.substr(comma + 1));
    return from && to ? OpenWindow{*from, *to} : OpenWindow();
}
