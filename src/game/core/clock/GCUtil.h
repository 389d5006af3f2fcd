#pragma once

#include "game/core/clock/ITick.h"

// Makes the runtime free whatever it can make again, at once or every GCTIME milliseconds.
class GCUtil : public Object, public ITick {
public:
    static GCUtil& instance();

    // Frees memory at once, unless GCTIME is 0.
    static void gc();
    // Frees memory at once, whatever GCTIME is.
    static void gc2();

    // Frees memory every GCTIME milliseconds until the game ends.
    void start();
    void update(int times, double dt) override;

private:
    int64_t last_ = 0;
};
