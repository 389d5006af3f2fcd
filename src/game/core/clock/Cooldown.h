#pragma once

#include "game/core/clock/InfoTicker.h"

#include <limits>

// The wait after a use, measured by the system date. It ends with the first frame that comes at least 200 ms after its
// length has passed.
class Cooldown {
public:
    // `announce` is called with the `begin` of force(), and with a missing value for any other change.
    Cooldown(std::function<int()> length, std::function<void(Value)> announce);
    ~Cooldown() { ticker_->stop(); }
    Cooldown(const Cooldown&) = delete;
    Cooldown& operator=(const Cooldown&) = delete;

    bool running() const { return running_; }
    // Calls `announce` only if the state changes.
    void set(bool running);
    // Always calls `announce`.
    void force(bool running, double begin);

    // Time of the last use in milliseconds. Not-a-number means that there was none, and ends the cooldown.
    double lastUse = std::numeric_limits<double>::quiet_NaN();

private:
    void store(bool running, const Value& begin);
    void check();

    std::function<int()> length_;
    std::function<void(Value)> announce_;
    Ref<InfoTicker> ticker_; // in every frame, while it runs
    bool running_ = false;
};
