#include "runtime/display/Container.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

using namespace rt;

namespace {

struct Listener : Object {
    void hear(const Event&) { ++count; }
    int64_t count = 0;
};

} // namespace

// Sends a bubbling event to ten listeners, five of them on the parent.
static void dispatch(benchmark::State& state)
{
    const auto parent = create<Container>();
    const auto child = create<Container>();
    parent->add(child);
    std::vector<Ref<Listener>> listeners;
    for (int i = 0; i < 10; ++i) {
        listeners.push_back(create<Listener>());
        (i < 5 ? child : parent)->on("x", listeners.back().get(), &Listener::hear);
    }
    const EventType type("x");
    child->emit(Event(type, true)); // the first event allocates the room for the paths

    allocations = 0;
    for (auto _ : state) child->emit(Event(type, true));
    state.counters["allocations"] = static_cast<double>(allocations);
}
BENCHMARK(dispatch)->Iterations(100000);
