#pragma once

#include "game/core/clock/GameTime.h"
#include "runtime/base/clock.h"

#include <optional>

// Whether the length itself is enough.
enum class Edge { at, after };
// Before the first stamp: ready, or counting from the start of the program.
enum class First { ready, counts };
// Milliseconds, or the server's seconds. The length is in the same unit.
enum class Clock { ms, server };

// Holds back what was done a moment ago.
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
    // When it was stamped; 0 before.
    int64_t last() const { return last_.value_or(0); }
    // ready(), then stamp().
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
