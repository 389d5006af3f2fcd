#pragma once

#include "runtime/base/Date.h"

#include <vector>

namespace rt {

// A moment in the machine's time zone. Months count from 1; values out of range roll over.
Date localTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
// Takes the same numbers as a list. Fewer than six give an invalid date.
Date localTime(const std::vector<int>& numbers);
// Compares the local year, month and day. False when one of the dates is invalid.
bool sameDay(Date a, Date b);

} // namespace rt
