#pragma once

#include "runtime/display/Pixels.h"
#include "runtime/display/Stage.h"

#include <benchmark/benchmark.h>
#include <ctime>
#include <malloc.h>

// Returns the processor time of all threads together: how long the call would take on one core of an idle machine.
template <class F> double seconds(F call)
{
    const std::clock_t begin = std::clock();
    call();
    return static_cast<double>(std::clock() - begin) / CLOCKS_PER_SEC;
}

inline double heapMegabytes()
{
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

// Counts how often and how much of its picture the stage hands to the window.
struct Uploads : rt::Screen {
    void show(const rt::Pixels& picture, const std::vector<rt::Rect>& changed) override
    {
        ++count;
        for (const rt::Rect& area : changed) share += area.width * area.height / picture.width() / picture.height();
    }
    void report(benchmark::State& state) const
    {
        state.counters["uploads"] = {count, benchmark::Counter::kAvgIterations};
        state.counters["% of stage"] = {100 * share, benchmark::Counter::kAvgIterations};
    }

    double count = 0;
    double share = 0;
};
