#pragma once

inline constexpr int secondsPerHour = 3600;
inline constexpr int secondsPerDay = 24 * secondsPerHour;
// Can be added to a Date.
inline constexpr double millisecondsPerDay = 1000.0 * secondsPerDay;
