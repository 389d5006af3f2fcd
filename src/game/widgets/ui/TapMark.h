#pragma once

#include "game/core/common/game.h"
#include "runtime/base/clock.h"

namespace ui {

// When and where on the stage a tap or a click happened. One touch arrives as several events: this tells them apart
// from the next touch.
struct TapMark {
    static TapMark now(Point at) { return {clock::millis(), at}; }

    bool near(Point point, double pixels) const { return (point - at).length() <= pixels; }
    bool within(int64_t milliseconds, Point point, double pixels) const
    {
        return clock::millis() - time <= milliseconds && near(point, pixels);
    }

    int64_t time = 0;
    Point at{-10000, -10000}; // far from every real place
};

} // namespace ui
