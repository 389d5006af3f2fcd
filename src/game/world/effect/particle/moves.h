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

// (from, to, cost)
using LinearMove = LinearCurve<BaseMove>;
using DelayProxyMove = HeldCurve<BaseMove>;
// (BaseCombineMove::Members{…})
using BaseCombineMove = CurveChain<BaseMove>;

// Straight, evenly accelerated.
class AccelerateMove : public BaseMove {
public:
    // `v` is the speed at the start, or without `increase` at the end.
    AccelerateMove(Point from, Point to, double cost, double v, bool increase = true)
        : BaseMove(from, to, cost), v_(v), increase_(increase)
    {
    }

protected:
    Point compute(double passTime) override { return from_ + (to_ - from_) * share(passTime); }
    void turn(bool backwards) override;
    // How much of the straight way is behind it; 0 of a way without length.
    double share(double passTime) const;

private:
    double v_;
    bool increase_;
};

// The control point of a quadratic curve, or how far it lies beside the middle of the chord: to the right, and below
// a level one.
using BezierOffset = std::variant<double, Point>;

// These two stop at their end.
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

// An arc about the centre.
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

// An arc of an ellipse with the half axes a and b. Its angles alone turn counter-clockwise on the screen.
class EclipseLinearMove : public BaseMove {
public:
    EclipseLinearMove(Point center, double a, double b, double fromAngle, double angle, double cost);

    // Moving it moves all later positions; from() and to() stay.
    Point center;

    Point getPointByAngle(double angle) const;
    // Of the position worked out last.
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

// Straight, in so many half waves, the first to the right of the way.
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

// Half circles about the centre at an even speed; the radius changes by `dr` with each full turn.
class SpiralLinearMove : public BaseCombineMove {
public:
    SpiralLinearMove(Point from, Point center, double cost, double dr, bool clockwise);
};
