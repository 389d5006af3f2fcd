#pragma once

#include "game/core/common/game.h"

// y grows downwards, so a positive angle turns clockwise.
namespace Geometry {

// Of the way from one point to the other, −π to π; 0 for equal points.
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

// On the segment, or within a narrow wedge along it.
bool isInLine(Point start, Point end, Point current);
// What is left of a path for who stands on one of its segments; all of it for who doesn't.
std::vector<Point> checkPath(std::vector<Point> path, Point current);

} // namespace LineUtils
