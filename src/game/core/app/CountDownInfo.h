#pragma once

// A span of time, split into its units.
struct CountDownInfo {
    explicit CountDownInfo(int days = 0, int hours = 0, int minutes = 0, int seconds = 0, int millseconds = 0)
        : days(days), hours(hours), minutes(minutes), seconds(seconds), millseconds(millseconds)
    {
    }

    // Returns hours, minutes and seconds together in seconds. Days don't count.
    int getToInt() const { return hours * 3600 + minutes * 60 + seconds; }

    int years = 0;
    int months = 0;
    int days;
    int hours;
    int minutes;
    int seconds;
    int millseconds;
};
