/*
 * Computes with calendar dates and spans, and writes both as text. Dates are reduced to day
 * numbers and spans to a CountDownInfo. The text functions compare a pattern as a whole with the
 * ones they know, and don't interpret its letters. Patterns with words are put together from the
 * language file, so a caller has to build them from the same words.
 */
#include "game/core/text/DateUtil.h"

#include "game/core/service/LanguageManager.h"
#include "runtime/base/numbers.h"

#include <cmath>
#include <optional>

namespace {

using LanguageManager::getWord;
using std::to_string;

std::string twoDigits(int number)
{
    return DateUtil::fillZeros(to_string(number), 2);
}

// Returns the number of days from 1970 to a calendar date. Summer time doesn't change it.
int dayNumber(int year, int month, int day)
{
    // In UTC two midnights are a whole multiple of 86,400,000 ms apart, so the division leaves no
    // fraction: 2 January 1970 gives 1.
    return toInt32(DateUtil::millisecondsToDays(Date::utc({.year = year, .month = month, .day = day}).milliseconds));
}

// Takes the local calendar date and counts it as if it were UTC, so all times of one local day
// give the same number.
int dayNumber(Date date)
{
    const auto fields = date.local();
    return dayNumber(fields.year, fields.month, fields.day);
}

// Writes the patterns that times of day and durations have in common. Returns none for any other pattern.
std::optional<std::string> clockText(const CountDownInfo& time, std::string_view pattern, std::string_view hourKey)
{
    const std::string padded = twoDigits(time.hours) + ':' + twoDigits(time.minutes) + ':' + twoDigits(time.seconds);
    const std::string bare = to_string(time.hours) + ':' + to_string(time.minutes) + ':' + to_string(time.seconds);
    if (pattern == "hh:mm:ss") return padded;
    if (pattern == "h:m:s") return bare;
    // The milliseconds are written as hundredths of a second with one decimal: 456 gives 45.6.
    if (pattern == "hh:mm:ss:ss.s") return padded + ':' + fixedText(time.millseconds / 10.0, 1);
    if (pattern == "h:m:s:ss.s") return bare + ':' + fixedText(time.millseconds / 10.0, 1);

    const std::string hour = getWord(hourKey);
    const std::string minute = getWord("qorv.common.minute");
    const std::string second = getWord("qorv.common.second");
    if (pattern != 'h' + hour + 'm' + minute + 's' + second) return std::nullopt;
    // Hours and minutes are left out when they are 0, but the seconds stay: one hour and five
    // seconds has no minutes in its text, and a span of 0 still shows its 0 seconds.
    return (time.hours != 0 ? to_string(time.hours) + hour : "")
           + (time.minutes != 0 ? to_string(time.minutes) + minute : "") + to_string(time.seconds) + second;
}

} // namespace

// --- Calendar ---

int DateUtil::getDaysInMonth(int year, int month)
{
    // Day 0 is the last day of the month before. Date counts January as 1, so February, which is 1
    // here, asks for day 0 of month 3 and gets 28 or 29. December asks for month 13, which Date
    // has to carry into the next year.
    return Date::utc({.year = year, .month = month + 2, .day = 0}).utc().day;
}

bool DateUtil::isLeapYear(int year)
{
    return getDaysInMonth(year, 1) == 29;
}

int DateUtil::getDayOfTheYear(Date date)
{
    return date.valid() ? dayNumber(date) - dayNumber(date.local().year, 1, 1) : 0;
}

int DateUtil::deltaDay(Date start, Date end)
{
    // The time of day plays no part: from 23:59 to 00:01 on the next day is 1.
    return start.valid() && end.valid() ? dayNumber(end) - dayNumber(start) : 0;
}

Date DateUtil::parseDate(std::string_view text)
{
    const Texts pieces = split(text, " ");
    const auto day = intList(pieces[0], "-");
    const auto time = intList(textAt(pieces, 1), ":");
    if (day.size() < 3 || time.size() < 3) return {};
    return localTime(day[0], day[1], day[2], time[0], time[1], time[2]);
}

// --- Spans ---

CountDownInfo DateUtil::getCountDownByHour(double start, double end)
{
    const double span = end - start;
    // Each field is what the next larger unit leaves over, cut toward 0: 3,725,250 ms give 1 hour,
    // 2 minutes, 5 seconds and 250 ms. fmod() keeps the sign of the span.
    return CountDownInfo(0, toInt32(span / 3'600'000), toInt32(std::fmod(span, 3'600'000) / 60'000),
                         toInt32(std::fmod(span, 60'000) / 1000), toInt32(std::fmod(span, 1000)));
}

CountDownInfo DateUtil::getCountDownByDay(double start, double end)
{
    CountDownInfo span = getCountDownByHour(start, end);
    // The days must be taken before the hours are reduced: 50 hours become 2 days and 2 hours.
    span.days = span.hours / 24;
    span.hours %= 24;
    return span;
}

// --- Texts ---

std::string DateUtil::convertToStr(double seconds)
{
    // Fractions are dropped, so 59.9 gives 00:00:59. The comparison also fails for NaN, which
    // becomes 0.
    return toDurTimeString(seconds > 0 ? std::floor(seconds) * 1000 : 0);
}

std::string DateUtil::toTimeString(Date date, std::string_view pattern, bool utc)
{
    const auto at = utc ? date.utc() : date.local();
    if (pattern == "hh:mm") return twoDigits(at.hour) + ':' + twoDigits(at.minute);
    if (pattern == "h:m") return to_string(at.hour) + ':' + to_string(at.minute);
    // The word for the hour differs from that of a duration. A pattern built for toDurTimeString()
    // matches here only if the language file has the same word for both.
    const auto text =
        clockText(CountDownInfo(0, at.hour, at.minute, at.second, at.millisecond), pattern, "qorv.common.point");
    return text ? *text : date.text();
}

std::string DateUtil::toDurTimeString(double milliseconds, std::string_view pattern)
{
    const CountDownInfo span = getCountDownByHour(0, milliseconds);
    if (const auto text = clockText(span, pattern, "qorv.common.hour1")) return *text;

    const std::string hour = getWord("qorv.common.hour1");
    const std::string minute = getWord("qorv.common.minute");
    // With an unknown pattern 5,400,000 ms give 1.5.
    if (pattern != 'h' + hour + 'm' + minute) return numberText(millisecondsToHours(milliseconds));
    // Unlike in clockText(), the hours stay even when they are 0: 45 minutes are written as 0
    // hours and 45 minutes.
    return to_string(span.hours) + hour + (span.minutes != 0 ? to_string(span.minutes) + minute : "");
}

std::string DateUtil::toDateString(Date date, std::string_view pattern, bool utc)
{
    const auto at = utc ? date.utc() : date.local();
    if (pattern == "mm-dd") return twoDigits(at.month) + '-' + twoDigits(at.day);
    if (pattern == "yyyy-mm-dd") return to_string(at.year) + '-' + twoDigits(at.month) + '-' + twoDigits(at.day);
    if (pattern == "yyyy-m-d") return to_string(at.year) + '-' + to_string(at.month) + '-' + to_string(at.day);

    const std::string year = getWord("qorv.common.year");
    const std::string month = getWord("qorv.common.month");
    const std::string day = getWord("qorv.common.day");
    if (pattern != "yyyy" + year + 'm' + month + 'd' + day) return date.text();
    return to_string(at.year) + year + to_string(at.month) + month + to_string(at.day) + day;
}

// An empty `fill` would never make the text longer, so it ends the loop at once. A longer one is
// inserted whole and can exceed `length`: "x" filled to 4 with "ab" becomes "ababx".
std::string DateUtil::fillZeros(std::string text, size_t length, std::string_view fill)
{
    while (!fill.empty() && utf16Length(text) < length) text.insert(0, fill);
    return text;
}

std::string TimeToString::toChinese(int seconds, bool withMinutes, bool withSeconds, int parts)
{
    // The factor is a double, because the product could overflow an int.
    const CountDownInfo span = DateUtil::getCountDownByDay(0, seconds * 1000.0);
    std::string text;
    const auto add = [&](bool wanted, int number, std::string_view key) {
        // A unit that isn't wanted uses up none of the `parts`, since the count goes down only
        // after the first test. 93,784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds; with
        // two parts the text ends after the hours.
        if (wanted && parts-- > 0) text += to_string(number) + getWord(key);
    };
    add(span.days > 0, span.days, "qorv.core.view.tips.tipsItems.BuffTip.lan3");
    // The whole span is tested here, not the field, so a 0 after a larger unit is kept: 86,460
    // seconds in three parts give 1 day, 0 hours and 1 minute.
    add(seconds >= 3600, span.hours, "qorv.core.view.tips.tipsItems.BuffTip.lan4");
    add(withMinutes && seconds >= 60, span.minutes, "qorv.core.view.tips.tipsItems.BuffTip.lan5");
    add(withSeconds, span.seconds, "qorv.core.view.tips.tipsItems.BuffTip.lan6");
    return text;
}
