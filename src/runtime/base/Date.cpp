/*
 * Converts between milliseconds since 1970 and calendar fields through the C library. told() and
 * made() do the work in the two directions, and the conversion function passed to them chooses
 * local time or UTC. Failures travel as an invalid Date, which the text and comparison functions
 * check for before they use any fields.
 */
#include "runtime/base/Date.h"

#include "runtime/base/clock.h"
#include "runtime/base/dates.h"

#include <climits>
#include <cmath>
#include <cstdio>
#include <ctime>

namespace rt {

namespace {

constexpr double furthest = 8.64e15;

Date::Fields told(double milliseconds, tm* (*convert)(const time_t*, tm*))
{
    // Rounding down keeps the milliseconds positive before 1970: -1 gives second -1 and
    // millisecond 999.
    const double seconds = std::floor(milliseconds / 1000);
    const auto time = static_cast<time_t>(seconds);
    tm parts{};
    convert(&time, &parts);
    return {parts.tm_year + 1900,
            parts.tm_mon + 1,
            parts.tm_mday,
            parts.tm_hour,
            parts.tm_min,
            parts.tm_sec,
            static_cast<int>(milliseconds - seconds * 1000),
            parts.tm_wday};
}

Date made(const Date::Fields& fields, time_t (*convert)(tm*))
{
    // Subtracting 1900 or 1 from such values would overflow an int.
    if (fields.year < INT_MIN + 1900 || fields.month == INT_MIN) return {};
    tm parts{};
    parts.tm_year = fields.year - 1900;
    parts.tm_mon = fields.month - 1;
    parts.tm_mday = fields.day;
    parts.tm_hour = fields.hour;
    parts.tm_min = fields.minute;
    parts.tm_sec = fields.second;
    // Lets the C library find out whether summer time applies.
    parts.tm_isdst = -1;
    parts.tm_wday = -1; // tells a failure from the second before 1970
    const time_t time = convert(&parts);
    if (parts.tm_wday < 0) return {};
    // Milliseconds are added afterwards, so 1500 moves the date on by a second and a half.
    return Date(static_cast<double>(time) * 1000 + fields.millisecond);
}

} // namespace

Date Date::now()
{
    return Date(clock::now());
}

Date Date::local(const Fields& fields)
{
    return made(fields, mktime);
}

Date Date::utc(const Fields& fields)
{
    return made(fields, timegm);
}

bool Date::valid() const
{
    // Not-a-number fails this comparison, so a default Date is invalid.
    return std::abs(milliseconds) <= furthest;
}

Date::Fields Date::local() const
{
    return valid() ? told(milliseconds, localtime_r) : Fields{0, 0, 0};
}

Date::Fields Date::utc() const
{
    return valid() ? told(milliseconds, gmtime_r) : Fields{0, 0, 0};
}

std::string Date::text() const
{
    if (!valid()) return {};
    const Fields f = local();
    char text[48];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", f.year, f.month, f.day, f.hour, f.minute,
                  f.second);
    return text;
}

std::string Date::timeText() const
{
    const std::string whole = text();
    // The time is always the last 8 characters, even when the year has more than four digits.
    return whole.empty() ? whole : whole.substr(whole.size() - 8);
}

Date localTime(int year, int month, int day, int hour, int minute, int second)
{
    return Date::local({year, month, day, hour, minute, second});
}

Date localTime(const std::vector<int>& n)
{
    // Takes year, month, day, hour, minute and second in this order; further numbers are ignored.
    return n.size() < 6 ? Date() : localTime(n[0], n[1], n[2], n[3], n[4], n[5]);
}

bool sameDay(Date a, Date b)
{
    // Without this, two invalid dates would match, since their fields are all zero.
    if (!a.valid() || !b.valid()) return false;
    const auto x = a.local();
    const auto y = b.local();
    return x.year == y.year && x.month == y.month && x.day == y.day;
}

} // namespace rt
