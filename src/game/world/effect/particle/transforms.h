#pragma once

#include "game/world/effect/particle/Curve.h"

// The look of a particle.
struct TransformState {
    double alpha = 1;
    double scale = 1;
    double rotate = 0; // radians, clockwise

    bool operator==(const TransformState&) const = default;
    TransformState operator+(const TransformState& o) const
    {
        return {alpha + o.alpha, scale + o.scale, rotate + o.rotate};
    }
    TransformState operator-(const TransformState& o) const { return *this + o * -1; }
    TransformState operator*(double f) const { return {alpha * f, scale * f, rotate * f}; }
};

// A change of look over time.
class BaseTransform : public Curve<TransformState> {
public:
    TransformState getState(double dtime) { return step(dtime); }
    TransformState caculateState(double passTime) { return at(passTime); }

protected:
    using Curve::Curve;
};

using IBaseTransform = BaseTransform;

// LinearTransform and DelayProxyTransform are made with (from, to, cost).
using LinearTransform = LinearCurve<BaseTransform>;
using DelayProxyTransform = HeldCurve<BaseTransform>;
// BaseCombineTransform is made with (BaseCombineTransform::Members{…}).
using BaseCombineTransform = CurveChain<BaseTransform>;
