#pragma once

#include "runtime/host/loop.h"

#include <chrono>

// Turns the program's loop until the condition holds. Returns false when it doesn't hold after that many milliseconds.
template <class Condition> bool waitFor(Condition condition, int milliseconds = 5000)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(milliseconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        rt::loop::turn(10);
    }
    return true;
}
