#pragma once

#include "game/core/common/game.h"

// y grows downwards, so a positive angle turns clockwise.
namespace Geometry {

// Returns the direction from one point to the other in radians, from −π to π; 0 for equal points.
inline double getRadian(Point from, Point to)
{
    return std::atan2(to.y - from.y, to.x - from.x);
}
inline double getDegrees(Point from, Point to)
{
    return getRadian(from, to) / std::numbers::pi * 180;
}
inline Point getNextPoint(Point from, double radians, double distance)
{
    return from + Point{std::cos(radians), std::sin(radians)} * distance;
}

} // namespace Geometry

namespace LineUtils {

// Tells whether `current` lies on the segment, or within a narrow wedge along it.
bool isInLine(Point start, Point end, Point current);
// Returns the points of the path that are still ahead of `current`, or all of them when `current` isn't on the path.
std::vector<Point> checkPath(std::vector<Point> path, Point current);

} // namespace LineUtils
