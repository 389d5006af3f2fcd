#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

// Sets the machine's time zone for as long as it lives.
struct TimeZone {
    static constexpr auto berlin = "CET-1CEST,M3.5.0,M10.5.0/3";
    static constexpr auto santiago = "<-04>4<-03>,M9.1.6/24,M4.1.6/24"; // summer time begins and ends at midnight

    explicit TimeZone(const char* zone) { set(zone); }
    ~TimeZone() { set(before ? before->c_str() : nullptr); }
    TimeZone(const TimeZone&) = delete;
    TimeZone& operator=(const TimeZone&) = delete;

    static void set(const char* zone)
    {
        if (zone)
            setenv("TZ", zone, 1);
        else
            unsetenv("TZ");
        tzset();
    }

    std::optional<std::string> before = getenv("TZ") ? std::optional<std::string>(getenv("TZ")) : std::nullopt;
};
