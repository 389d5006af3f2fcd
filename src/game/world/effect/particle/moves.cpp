/*
 * Works out where a moving thing is after a given time. A move fixes its shape when it is made,
 * and compute() then maps the time passed, as a share of cost_, straight to a point without
 * building on the last one. Where the shape depends on the direction of travel, turn() rewrites it
 * before the base class takes over. The spiral has no compute() of its own, for it is a chain of
 * half circles.
 */
#include "game/world/effect/particle/moves.h"

#include "game/core/common/Geometry.h"
#include "runtime/base/numbers.h"

namespace {

using Geometry::getNextPoint;
using Geometry::getRadian;
using std::numbers::pi;

// Returns the same point from either end, so that a curve comes back the way it went.
Point controlPoint(Point from, Point to, const BezierOffset& offset)
{
    if (const auto* given = std::get_if<Point>(&offset)) return *given;
    const double aside = std::get<double>(offset);
    const Point middle{1.0 * halfDown(from.x + to.x), 1.0 * halfDown(from.y + to.y)};
    // A level chord would divide by zero below.
    if (from.y == to.y) return {middle.x, from.y + aside};
    // The angle is square to the chord. std::atan keeps it within a quarter turn of 0, so swapped
    // ends give the same side: from (0, 0) to (0, 100) an offset of 20 gives (20, 50), and so does
    // the way back.
    return getNextPoint(middle, std::atan((from.x - to.x) / (to.y - from.y)), aside);
}

Point bezier(Point from, Point control, Point to, double share)
{
    const double t = std::min(share, 1.0);
    return from * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + to * (t * t);
}

// The radius changes by dr / 2 from one arc to the next, and each arc gets time in proportion to
// its radius, which keeps the speed even. With r = 100 and dr = -30 there are 3 whole turns, so 7
// arcs with radii from 100 down to 10. They add up to 7 * (100 - 45) = 385, and the first arc
// takes 100/385 of the cost.
BaseCombineMove::Members halfCircles(Point from, Point center, double cost, double dr, bool clockwise)
{
    constexpr double mostTurns = 10'000;
    const double r = (center - from).length();
    // The cap keeps a tiny dr from asking for millions of arcs.
    const double turns = dr == 0 ? 0 : std::min(std::abs(r / dr), mostTurns);
    const int count = 2 * toInt32(turns) + 1;
    const double sumOfRadii = count * (r + dr * (count - 1) / 4);
    if (r == 0 || sumOfRadii <= 0) return {create<DelayProxyMove>(from, from, cost)};

    BaseCombineMove::Members arcs;
    const double towards = getRadian(from, center);
    Point start = from;
    for (int i = 0; i < count; ++i) {
        const double radius = r + dr * i / 2;
        const Point middle = getNextPoint(start, towards, i % 2 == 0 ? radius : -radius);
        arcs.emplace_back(create<CircleLinearMove>(start, middle, cost * radius / sumOfRadii, clockwise ? pi : -pi));
        // A half circle ends opposite its start, and the next arc must begin there to leave no
        // jump.
        start = middle * 2 - start;
    }
    return arcs;
}

} // namespace

// --- Accelerated ---

double AccelerateMove::share(double passTime) const
{
    const double way = (to_ - from_).length();
    if (way == 0) return 0;
    // The mean speed way / cost_ lies halfway between the first and the last speed. For 100 pixels
    // in 200 ms with an end speed of 0, the start speed is 1, and 0.75 of the way is covered at
    // half time.
    const double startSpeed = increase_ ? v_ : 2 * way / cost_ - v_;
    const double acceleration = 2 * (way - startSpeed * cost_) / (cost_ * cost_);
    return (startSpeed + acceleration * passTime / 2) * passTime / way;
}

void AccelerateMove::turn(bool backwards)
{
    // Played backwards, the speed at the start becomes the speed at the end.
    if (backwards) increase_ = !increase_;
    BaseMove::turn(backwards);
}

// --- Quadratic curves ---

SimpleBezierLinearMove::SimpleBezierLinearMove(Point from, Point to, BezierOffset offset, double cost)
    : BaseMove(from, to, cost), control_(controlPoint(from, to, offset))
{
}

Point SimpleBezierLinearMove::compute(double passTime)
{
    return bezier(from_, control_, to_, passTime / cost_);
}

SimpleBezierAccMove::SimpleBezierAccMove(Point from, Point to, BezierOffset offset, double cost, double v,
                                         bool increase)
    : AccelerateMove(from, to, cost, v, increase), control_(controlPoint(from, to, offset))
{
}

Point SimpleBezierAccMove::compute(double passTime)
{
    return bezier(from_, control_, to_, share(passTime));
}

// --- Arcs ---

CircleLinearMove::CircleLinearMove(Point from, Point center, double cost, double angle)
    : BaseMove(from, {}, cost), center_(center), fromAngle_(getRadian(center, from)), angle_(angle),
      r_((from - center).length())
{
    to_ = getNextPoint(center_, fromAngle_ + angle_, r_);
}

Point CircleLinearMove::compute(double passTime)
{
    return getNextPoint(center_, fromAngle_ + angle_ * passTime / cost_, r_);
}

void CircleLinearMove::turn(bool backwards)
{
    // The old end becomes the start and the sweep changes its sign, so the same arc is covered
    // back.
    fromAngle_ += std::exchange(angle_, -angle_);
    BaseMove::turn(backwards);
}

EclipseLinearMove::EclipseLinearMove(Point center, double a, double b, double fromAngle, double angle, double cost)
    : BaseMove({}, {}, cost), center(center), a_(a), b_(b), fromAngle_(fromAngle), angle_(angle), nowAngle_(fromAngle)
{
    from_ = getPointByAngle(fromAngle);
    to_ = getPointByAngle(fromAngle + angle);
}

Point EclipseLinearMove::getPointByAngle(double angle) const
{
    // The polar form of an ellipse: with a = 20 and b = 10 the distance from the centre is 200 /
    // 10 = 20 at angle 0, and 200 / 20 = 10 at pi / 2.
    const double divisor = std::hypot(b_ * std::cos(angle), a_ * std::sin(angle));
    return divisor == 0 ? center : getNextPoint(center, -angle, std::abs(a_ * b_) / divisor);
}

Point EclipseLinearMove::compute(double passTime)
{
    nowAngle_ = fromAngle_ + angle_ * passTime / cost_;
    return getPointByAngle(nowAngle_);
}

void EclipseLinearMove::turn(bool backwards)
{
    fromAngle_ += std::exchange(angle_, -angle_);
    BaseMove::turn(backwards);
}

SpiralLinearMove::SpiralLinearMove(Point from, Point center, double cost, double dr, bool clockwise)
    : BaseCombineMove(halfCircles(from, center, cost, dr, clockwise))
{
}

// --- Waves ---

Point LinearSinMove::compute(double passTime)
{
    if (from_ == to_) return from_;
    const double share = passTime / cost_;
    return getNextPoint(from_ + (to_ - from_) * share, getRadian(from_, to_) + pi / 2,
                        maxOffset_ * std::sin(pi * halfs_ * share));
}

void LinearSinMove::turn(bool backwards)
{
    maxOffset_ = -maxOffset_;
    BaseMove::turn(backwards);
}
