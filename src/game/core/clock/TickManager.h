#pragma once

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/ITick.h"
#include "game/core/common/Held.h"

#include <vector>

// The frame clock. It updates its tickers once in a frame, the newest first.
class TickManager : public ITickManager {
public:
    static constexpr int enterFrameTick = CommonConfig::tick; // a frame's milliseconds

    TickManager();
    void init() override;

    void addTick(ITick* tick) override;
    void removeTick(ITick* tick) override;
    bool inTick(const ITick* tick) const override;
    uint32_t tickTimes() const override { return tickTimes_; }

    // Calls pass() on every ev::frame of that source.
    void follow(Dispatcher& frames);
    // Updates all tickers once.
    void pass();

private:
    std::vector<Held<ITick>> ticks_;
    int64_t last_; // when the last frame was
    uint32_t tickTimes_ = 0;
};

// Removes a ticker from the frame clock. This may also be called after the game has ended, when there is no frame clock
// any more.
void takeOffClock(ITick* tick);
