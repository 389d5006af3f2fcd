#pragma once

#include <cstdint>

namespace rt {

// How a movement spreads over its time: in = slow at first, out = slow at the end.
enum class Ease : uint8_t {
    linear,
    quadIn,
    quadOut,
    quadInOut,
    cubicIn,
    cubicOut,
    cubicInOut,
    circIn,
    circOut,
    circInOut,
    backIn, // swings back before it goes
    backOut,
    backInOut
};

// From 0 to 1, both exact.
double ease(Ease curve, double t);

} // namespace rt
