#pragma once

#include "game/core/common/game.h"

// Something that is updated in every frame. The frame clock holds it until it is removed.
struct ITick {
    virtual ~ITick() = default;
    // `times` is the number of frame periods to advance, `dt` the milliseconds since the last frame.
    virtual void update(int times, double dt) = 0;
};

class ITickManager : public Object {
public:
    // Adds a ticker, unless it was added already. Its first update comes with the next frame.
    virtual void addTick(ITick* tick) = 0;
    virtual void removeTick(ITick* tick) = 0;
    virtual bool inTick(const ITick* tick) const = 0;
    // Counts the frames, and starts anew after 10,000. mayDraw() tells even frames from odd ones by it.
    virtual uint32_t tickTimes() const = 0;
};

// Saves time after a frame that took more than SKIP_TIME milliseconds: then mayDraw() allows drawing left of the game's
// middle only in even frames, and on the right only in odd ones.
inline constexpr double SKIP_TIME = 60;
bool mayDraw(double stageX, double dt);
