/*
 * Times one pass of a TickManager over as many tickers as the benchmark's argument asks for, each
 * of which does no more than add up its counts.
 */
#include "game/core/clock/TickManager.h"

#include <benchmark/benchmark.h>

namespace {

struct Counter : Object, ITick {
    void update(int times, double) override { count += times; }
    int64_t count = 0;
};

} // namespace

// Measures one frame of the frame clock.
static void pass(benchmark::State& state)
{
    const auto ticks = create<TickManager>();
    for (int64_t i = 0; i < state.range(0); ++i) ticks->addTick(create<Counter>().get());
    for (auto _ : state) ticks->pass();
}
BENCHMARK(pass)->ArgName("tickers")->Arg(2000)->Unit(benchmark::kMicrosecond);
