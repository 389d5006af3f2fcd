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
    backIn, // goes back a little before it moves
    backOut,
    backInOut
};

// Turns the share of time that has passed into the share of the way. 0 gives 0, and 1 gives 1.
double ease(Ease curve, double t);

} // namespace rt
