#pragma once

#include "game/core/app/CountDownInfo.h"
#include "game/core/common/game.h"
#include "runtime/base/dates.h"

// Calendar arithmetic and the texts of times. Days are those of the machine's time zone.
namespace DateUtil {

// --- Calendar ---
// `month` is 0 for January, in this function only.
int getDaysInMonth(int year, int month);
bool isLeapYear(int year);
// Returns 0 for 1 January.
int getDayOfTheYear(Date date);
// Returns the number of calendar days from start to end, which is negative when the end is the earlier one. Returns 0
// when one of the two is no date.
int deltaDay(Date start, Date end);
inline bool isSameDay(Date a, Date b)
{
    return sameDay(a, b);
}
// Returns milliseconds.
inline double getTimeBetween(Date start, Date end)
{
    return end - start;
}
// Reads a text like "2012-12-01 00:00:00". Returns an invalid date for a text with fewer fields.
Date parseDate(std::string_view text);

// --- Spans between two times in milliseconds. All fields of a negative span are negative ---
CountDownInfo getCountDownByDay(double start, double end);
// The hours go on beyond 24.
CountDownInfo getCountDownByHour(double start, double end);

// --- Units; fractions stay ---
// clang-format off
constexpr double millsecondsToSecond(double milliseconds) { return milliseconds / 1000; }
constexpr double secondsToMinutes(double seconds) { return seconds / 60; }
constexpr double minutesToHours(double minutes) { return minutes / 60; }
constexpr double hoursToDays(double hours) { return hours / 24; }
constexpr double daysToHours(double days) { return days * 24; }
constexpr double hoursToMinutes(double hours) { return hours * 60; }
constexpr double minutesToSeconds(double minutes) { return minutes * 60; }
constexpr double secondsToMillSeconds(double seconds) { return seconds * 1000; }
constexpr double millisecondsToHours(double milliseconds) { return milliseconds / 3'600'000; }
constexpr double millisecondsToDays(double milliseconds) { return milliseconds / 86'400'000; }
// clang-format on

// --- Texts. A function knows only the patterns listed at it; <hour> stands for that word in the language file ---
// Returns a span as hh:mm:ss, with as many digits for the hours as they need. A negative span gives 00:00:00.
std::string convertToStr(double seconds);
// Patterns: "hh:mm", "h:m", "hh:mm:ss", "h:m:s", "hh:mm:ss:ss.s", "h:m:s:ss.s", "h<hour>m<minute>s<second>". Any other
// pattern gives the whole date and time.
std::string toTimeString(Date date, std::string_view pattern = "hh:mm:ss", bool utc = false);
// Patterns: "hh:mm:ss", "h:m:s", "hh:mm:ss:ss.s", "h:m:s:ss.s", "h<hour>m<minute>s<second>", "h<hour>m<minute>". Any
// other pattern gives the hours as a number.
std::string toDurTimeString(double milliseconds, std::string_view pattern = "hh:mm:ss");
// Patterns: "mm-dd", "yyyy-mm-dd", "yyyy-m-d", "yyyy<year>m<month>d<day>". Any other pattern gives the whole date and
// time.
std::string toDateString(Date date, std::string_view pattern = "yyyy-mm-dd", bool utc = false);
std::string fillZeros(std::string text, size_t length, std::string_view fill = "0");

} // namespace DateUtil

namespace TimeToString {

// Returns days, hours, minutes and seconds with their words, from the first that isn't 0 on, and at most `parts` of
// them.
std::string toChinese(int seconds, bool withMinutes = true, bool withSeconds = true, int parts = 2);

} // namespace TimeToString
