#pragma once

#include "game/world/effect/particle/Curve.h"

#include <memory>
#include <variant>

// A motion in the plane: pixels and milliseconds; angles are radians, clockwise on the screen.
class BaseMove : public Curve<Point> {
public:
    Point getLoc(double dtime) { return step(dtime); }
    Point caculateLoc(double passTime) { return at(passTime); }

protected:
    using Curve::Curve;
};

using IBaseMove = BaseMove;

// LinearMove and DelayProxyMove are made with (from, to, cost).
using LinearMove = LinearCurve<BaseMove>;
using DelayProxyMove = HeldCurve<BaseMove>;
// BaseCombineMove is made with (BaseCombineMove::Members{…}).
using BaseCombineMove = CurveChain<BaseMove>;

// A straight, evenly accelerated motion.
class AccelerateMove : public BaseMove {
public:
    // `v` is the speed at the start, or at the end if `increase` is false.
    AccelerateMove(Point from, Point to, double cost, double v, bool increase = true)
        : BaseMove(from, to, cost), v_(v), increase_(increase)
    {
    }

protected:
    Point compute(double passTime) override { return from_ + (to_ - from_) * share(passTime); }
    void turn(bool backwards) override;
    // Returns which part of the straight way is covered; 0 for a way without length.
    double share(double passTime) const;

private:
    double v_;
    bool increase_;
};

// The control point of a quadratic curve, or how far that point lies beside the middle of the chord: to the right, or
// below a level chord.
using BezierOffset = std::variant<double, Point>;

// SimpleBezierLinearMove and SimpleBezierAccMove don't go on beyond their end.
class SimpleBezierLinearMove : public BaseMove {
public:
    SimpleBezierLinearMove(Point from, Point to, BezierOffset offset, double cost);

protected:
    Point compute(double passTime) override;

private:
    Point control_;
};

class SimpleBezierAccMove : public AccelerateMove {
public:
    SimpleBezierAccMove(Point from, Point to, BezierOffset offset, double cost, double v, bool increase = true);

protected:
    Point compute(double passTime) override;

private:
    Point control_;
};

// An arc about `center`.
class CircleLinearMove : public BaseMove {
public:
    CircleLinearMove(Point from, Point center, double cost, double angle);

protected:
    Point compute(double passTime) override;
    void turn(bool backwards) override;

private:
    Point center_;
    double fromAngle_;
    double angle_;
    double r_;
};

// An arc of an ellipse with the half axes a and b. Unlike in the other motions, its angles turn counter-clockwise on
// the screen.
class EclipseLinearMove : public BaseMove {
public:
    EclipseLinearMove(Point center, double a, double b, double fromAngle, double angle, double cost);

    // Moving the centre moves all later positions; from() and to() stay.
    Point center;

    Point getPointByAngle(double angle) const;
    // Returns the angle of the position that was worked out last.
    double nowAngle() const { return nowAngle_; }

protected:
    Point compute(double passTime) override;
    void turn(bool backwards) override;

private:
    double a_;
    double b_;
    double fromAngle_;
    double angle_;
    double nowAngle_;
};

// A straight way in `halfs` half waves. The first one lies to the right of the way.
class LinearSinMove : public BaseMove {
public:
    LinearSinMove(Point from, Point to, double cost, int halfs, double maxOffset)
        : BaseMove(from, to, cost), halfs_(halfs), maxOffset_(maxOffset)
    {
    }

protected:
    Point compute(double passTime) override;
    void turn(bool backwards) override;

private:
    int halfs_;
    double maxOffset_;
};

// A spiral of half circles about the centre, at an even speed. The radius changes by `dr` with each full turn.
class SpiralLinearMove : public BaseCombineMove {
public:
    SpiralLinearMove(Point from, Point center, double cost, double dr, bool clockwise);
};
