#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/base/Callback.h"

// Calls every so many milliseconds of frame time, with the time counted. Then it counts from 0: a remainder is dropped.
class InfoTicker : public Object, public ITick {
public:
    // `first`: calls in the first frame already.
    InfoTicker(int period, Callback<int> call, bool first = false)
        : period_(period), passed_(first ? period : 0), call_(std::move(call))
    {
    }

    // Goes on from the time counted so far.
    void start();
    void stop();
    void reset() { passed_ = 0; }
    bool active() const;

    void update(int times, double dt) override;

private:
    int period_;
    int passed_;
    Callback<int> call_;
};

// Calls once, after that many milliseconds of frame time. start() begins anew.
class OnceTicker : public InfoTicker {
public:
    OnceTicker(int delay, Callback<> call)
        : InfoTicker(delay, [this, call = std::move(call)](int) {
              stop();
              call();
          })
    {
    }

    void start()
    {
        reset();
        InfoTicker::start();
    }
};
