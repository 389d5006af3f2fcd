#pragma once

#include "game/core/clock/InfoTicker.h"

#include <limits>

// The wait after a use, by the system date. It ends in the first frame 200 ms after its length, or later.
class Cooldown {
public:
    // `announce` gets the begin time of a forced one, else a missing value.
    Cooldown(std::function<int()> length, std::function<void(Value)> announce);
    ~Cooldown() { ticker_->stop(); }
    Cooldown(const Cooldown&) = delete;
    Cooldown& operator=(const Cooldown&) = delete;

    bool running() const { return running_; }
    // Announces a change.
    void set(bool running);
    // Announces always.
    void force(bool running, double begin);

    // Milliseconds; not-a-number: never, the cooldown is over.
    double lastUse = std::numeric_limits<double>::quiet_NaN();

private:
    void store(bool running, const Value& begin);
    void check();

    std::function<int()> length_;
    std::function<void(Value)> announce_;
    Ref<InfoTicker> ticker_; // in every frame, while it runs
    bool running_ = false;
};
