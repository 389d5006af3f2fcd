#pragma once

#include "game/core/common/game.h"

// What moves, counts down or polls. The frame clock holds it until it is removed.
struct ITick {
    virtual ~ITick() = default;
    // Frame periods to advance, and milliseconds since the last frame.
    virtual void update(int times, double dt) = 0;
};

class ITickManager : public Object {
public:
    // At the end of the list, unless it is there already; first updated in the next frame.
    virtual void addTick(ITick* tick) = 0;
    virtual void removeTick(ITick* tick) = 0;
    virtual bool inTick(const ITick* tick) const = 0;
    // Counts frames; its parity tells whose turn it is when drawing is shed.
    virtual uint32_t tickTimes() const = 0;
};

// Sheds load: after a frame of more than SKIP_TIME milliseconds, even frames draw what stands left of the game's
// middle, odd ones the rest.
inline constexpr double SKIP_TIME = 60;
bool mayDraw(double stageX, double dt);
