#pragma once

#include <cstdint>
#include <initializer_list>

// There are two clocks, and neither may stand in for the other.
namespace rt::clock {

// Whole milliseconds since the program began. This clock never runs backwards, and goes on while the machine sleeps.
int64_t millis();
// Milliseconds since 1970 by the machine's clock, which somebody may set.
double now();

// Replaces both clocks by one that is set by hand, for one test at a time.
class Fake {
public:
    explicit Fake(int64_t millis = 0, double now = 1.7e12);
    ~Fake();
    Fake(const Fake&) = delete;
    Fake& operator=(const Fake&) = delete;
    // Moves both clocks on.
    void advance(int64_t milliseconds);
};

} // namespace rt::clock

namespace rt {

// A random number from 0 to below 1, all equally likely.
double random();

// Makes random() repeat the given numbers, for one test at a time.
class FakeRandom {
public:
    explicit FakeRandom(std::initializer_list<double> numbers);
    ~FakeRandom();
    FakeRandom(const FakeRandom&) = delete;
    FakeRandom& operator=(const FakeRandom&) = delete;
};

} // namespace rt
