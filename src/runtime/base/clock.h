#pragma once

#include <cstdint>
#include <initializer_list>

// Two clocks that never stand in for each other.
namespace rt::clock {

// Whole milliseconds since the program began; never runs backwards.
int64_t millis();
// Milliseconds since 1970, as the machine's clock says.
double now();

// A clock set by hand, for one test at a time.
class Fake {
public:
    explicit Fake(int64_t millis = 0, double now = 1.7e12);
    ~Fake();
    Fake(const Fake&) = delete;
    Fake& operator=(const Fake&) = delete;
    // Moves both.
    void advance(int64_t milliseconds);
};

} // namespace rt::clock

namespace rt {

// Uniform in [0, 1).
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
