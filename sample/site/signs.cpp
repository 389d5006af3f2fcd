/*
 * Draws a sign from a text of strokes, each a letter with its numbers on a grid of 20 steps,
 * scaled to a square around `middle`.
 */
#include "site/signs.h"

#include <sstream>

using namespace paint;

void sign::draw(Container& parent, const Sign& sign, Point middle, double side)
{
    const double unit = side / 20;
    std::istringstream strokes{std::string(sign.strokes)};
    const auto length = [&] {
        double steps = 0;
        strokes >> steps;
        return steps * unit;
    };
    // Braces evaluate from left to right, so x is read before y; this order must stay.
    const auto point = [&] { return Point{middle.x - side / 2 + length(), middle.y - side / 2 + length()}; };

    auto& g = shape(parent, {glow(night, 0.8, 3, 3, 2)});
    g.line(std::max(unit * 1.7, 1.5), paper);
    for (char stroke = 0; strokes >> stroke;) {
        const Point at = point();
        if (stroke == 'M') g.moveTo(at.x, at.y);
        if (stroke == 'L') g.lineTo(at.x, at.y);
        if (stroke == 'O') g.circle(at.x, at.y, length());
        if (stroke == 'Q') {
            const Point end = point();
            g.curveTo(at.x, at.y, end.x, end.y);
        }
    }
}
