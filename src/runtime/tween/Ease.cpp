/*
 * Turns passed time into way: four slow-start shapes are mirrored for the out curves and joined at
 * half time for the in-out ones.
 */
#include "runtime/tween/Ease.h"

#include <cmath>

namespace rt {

namespace {

double easeIn(int shape, double t)
{
    constexpr double swing = 1.70158; // the curve first goes backwards by a tenth of the way
    switch (shape) {
    case 0:
        return t * t;
    case 1:
        return t * t * t;
    case 2:
        return 1 - std::sqrt(1 - t * t);
    default:
        return t * t * ((swing + 1) * t - swing);
    }
}

} // namespace

double ease(Ease curve, double t)
{
    if (curve == Ease::linear || t <= 0 || t >= 1) return t;
    const int index = static_cast<int>(curve) - 1;
    // The enum's order matters: cubicOut is 5, so its index 4 gives shape 1 and remainder 1, out.
    const int shape = index / 3;
    switch (index % 3) {
    case 0:
        return easeIn(shape, t);
    case 1:
        return 1 - easeIn(shape, 1 - t);
    default:
        return t < 0.5 ? easeIn(shape, 2 * t) / 2 : 1 - easeIn(shape, 2 - 2 * t) / 2;
    }
}

} // namespace rt
