#pragma once

#include "runtime/base/Date.h"

#include <vector>

namespace rt {

// In the machine's time zone, month from 1; values out of range roll over.
Date localTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
// Fewer than six numbers give an invalid date.
Date localTime(const std::vector<int>& numbers);
// Same local year, month and day. False when one is invalid.
bool sameDay(Date a, Date b);

} // namespace rt
