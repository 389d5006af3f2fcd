/*
 * Finds where a point stands on a path of straight segments, so that a walker can drop the points
 * already passed.
 */
#include "game/core/common/Geometry.h"

bool LineUtils::isInLine(Point start, Point end, Point current)
{
    constexpr double wedge = 0.04; // radians
    if (current == start || current == end) return true;
    const auto between = [](double value, double a, double b) {
        return value >= std::min(a, b) && value <= std::max(a, b);
    };
    // The box ends the wedge at the segment's end. At 100 units from the start, 0.04 radians allow
    // about 4 units sideways.
    return between(current.x, start.x, end.x) && between(current.y, start.y, end.y)
           && std::abs(Geometry::getRadian(start, end) - Geometry::getRadian(start, current)) < wedge;
}

std::vector<Point> LineUtils::checkPath(std::vector<Point> path, Point current)
{
    const auto segment = std::adjacent_find(path.begin(), path.end(),
                                            [&](Point start, Point end) { return isInLine(start, end, current); });
    // The first matching segment loses its start but keeps its end: on A-B of A, B, C this leaves
    // B, C.
    if (segment != path.end()) path.erase(path.begin(), segment + 1);
    return path;
}
