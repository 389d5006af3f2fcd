#pragma once

#include "runtime/base/Object.h"

#include <cstdint>
#include <limits>
#include <string>

namespace rt {

// A moment: milliseconds since 1970. An invalid one compares false with everything, and differences are not-a-number.
class Date {
public:
    // Values out of range roll over: day 0 is the last day of the month before.
    struct Fields {
        int year = 1970;
        int month = 1; // from 1
        int day = 1;
        int hour = 0;
        int minute = 0;
        int second = 0;
        int millisecond = 0;
        int weekday = 0; // 0 = Sunday; set by local(), ignored when a date is made
    };

    Date() = default;
    explicit Date(double milliseconds) : milliseconds(milliseconds) {}

    static Date now();
    static Date local(const Fields& fields);
    static Date utc(const Fields& fields);

    bool valid() const;
    // The fields in the machine's own time zone. An invalid date has zeros in all of them.
    Fields local() const;
    Fields utc() const;

    // Local time as "2024-03-05 09:05:00" or "09:05:00"; "" for an invalid date.
    std::string text() const;
    std::string timeText() const;

    // not-a-number for an invalid date
    double milliseconds = std::numeric_limits<double>::quiet_NaN();

    bool operator==(const Date& o) const { return milliseconds == o.milliseconds; }
    auto operator<=>(const Date& o) const { return milliseconds <=> o.milliseconds; }
    double operator-(const Date& o) const { return milliseconds - o.milliseconds; }
    Date operator+(double more) const { return Date(milliseconds + more); }
};

// A moment that several owners share: all of them see it change.
class SharedDate final : public Object {
public:
    explicit SharedDate(Date date = {}) : date(date) {}
    Date date;
};

} // namespace rt
