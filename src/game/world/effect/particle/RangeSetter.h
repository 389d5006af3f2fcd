#pragma once

#include "game/core/common/Geometry.h"
#include "runtime/base/clock.h"

namespace RangeSetter {

// When `min` is above `max`, returns `max`.
inline double rangeNumber(double value, double min, double max)
{
    return std::min(std::max(value, min), max);
}
inline double rangeRandom(double min, double max)
{
    return min + rt::random() * (max - min);
}
// Returns a random point in the square that reaches `r` from `loc` to each side.
inline Point randomFromCenter(Point loc, double r)
{
    return loc + Point{rangeRandom(-1, 1), rangeRandom(-1, 1)} * r;
}

} // namespace RangeSetter

namespace ParticleMath {

inline constexpr double PI2 = 2 * std::numbers::pi;
inline constexpr double PID2 = std::numbers::pi / 2;

inline Point polar(double length, double radians)
{
    return Geometry::getNextPoint({}, radians, length);
}

} // namespace ParticleMath
