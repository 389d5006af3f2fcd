#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/base/Callback.h"

// Calls `call` every `period` milliseconds of frame time, with the milliseconds that have really passed. It then counts
// from 0, so a remainder is lost.
class InfoTicker : public Object, public ITick {
public:
    // With `first` the first call comes with the first frame.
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

// Calls `call` once, `delay` milliseconds of frame time after start(). Another start() begins the wait anew.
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
