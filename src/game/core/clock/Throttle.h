#pragma once

#include "game/core/clock/GameTime.h"
#include "runtime/base/clock.h"

#include <optional>

// Whether a throttle is ready when exactly its length has passed (`at`), or only later (`after`).
enum class Edge { at, after };
// Before its first stamp a throttle is ready, or acts as if it had been stamped at time 0 of its clock.
enum class First { ready, counts };
// Milliseconds since the program's start, or the server's seconds. The length is in the same unit.
enum class Clock { ms, server };

// Keeps something from being done again too soon.
class Throttle {
public:
    Throttle(int64_t length, Edge edge, First first, Clock clock = Clock::ms)
        : length_(length), edge_(edge), clock_(clock)
    {
        if (first == First::counts) last_ = 0;
    }

    bool ready() const
    {
        if (!last_) return true;
        const int64_t passed = now() - *last_;
        return edge_ == Edge::at ? passed >= length_ : passed > length_;
    }
    void stamp() { last_ = now(); }
    // Returns the time of the last stamp; 0 when there was none.
    int64_t last() const { return last_.value_or(0); }
    // Returns whether the throttle is ready, and stamps it if so.
    bool pass()
    {
        if (!ready()) return false;
        stamp();
        return true;
    }

private:
    int64_t now() const { return clock_ == Clock::ms ? clock::millis() : GameTime::currServerTime(); }

    int64_t length_;
    Edge edge_;
    Clock clock_;
    std::optional<int64_t> last_;
};
