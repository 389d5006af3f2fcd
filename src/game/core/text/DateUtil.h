#pragma once

#include "game/core/app/CountDownInfo.h"
#include "game/core/common/game.h"
#include "runtime/base/dates.h"

// Calendar arithmetic and the texts of times. Days are those of the machine's time zone.
namespace DateUtil {

// --- Calendar ---
// Here, and only here, January is 0.
int getDaysInMonth(int year, int month);
bool isLeapYear(int year);
// 1 January is 0.
int getDayOfTheYear(Date date);
// Calendar days; negative when the end is the earlier one. 0 when one is no date.
int deltaDay(Date start, Date end);
inline bool isSameDay(Date a, Date b)
{
    return sameDay(a, b);
}
// Milliseconds.
inline double getTimeBetween(Date start, Date end)
{
    return end - start;
}
// "2012-12-01 00:00:00"; an invalid date for a text with fewer fields.
Date parseDate(std::string_view text);

// --- Spans between two times in milliseconds. All fields of a negative one are negative ---
CountDownInfo getCountDownByDay(double start, double end);
// Hours go on beyond 24.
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

// --- Texts. A pattern is one of a fixed set; those with unit words are put together from the language's words ---
// hh:mm:ss, with as many hours as it takes. Never below 00:00:00.
std::string convertToStr(double seconds);
// "hh:mm", "h:m", "hh:mm:ss", "h:m:s", "hh:mm:ss:ss.s", "h:m:s:ss.s", or h, m and s each with its word.
std::string toTimeString(Date date, std::string_view pattern = "hh:mm:ss", bool utc = false);
// The last four of those, h, m and s with their words, or h and m with theirs. Any other gives the hours as a number.
std::string toDurTimeString(double milliseconds, std::string_view pattern = "hh:mm:ss");
// "mm-dd", "yyyy-mm-dd", "yyyy-m-d", or yyyy, m and d each with its word.
std::string toDateString(Date date, std::string_view pattern = "yyyy-mm-dd", bool utc = false);
std::string fillZeros(std::string text, size_t length, std::string_view fill = "0");

} // namespace DateUtil

namespace TimeToString {

// Days, hours, minutes and seconds with their words, from the first that isn't 0, and no more than `parts` of them.
std::string toChinese(int seconds, bool withMinutes = true, bool withSeconds = true, int parts = 2);

} // namespace TimeToString
