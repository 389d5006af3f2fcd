#pragma once

#include "game/core/clock/ITick.h"

// Has the runtime free what it can make again: at once, or every GCTIME milliseconds.
class GCUtil : public Object, public ITick {
public:
    static GCUtil& instance();

    // Not while the interval is switched off.
    static void gc();
    // Whatever the interval.
    static void gc2();

    // For the rest of the game.
    void start();
    void update(int times, double dt) override;

private:
    int64_t last_ = 0;
};
