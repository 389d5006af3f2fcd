/*
 * Both clocks and random() first look for a fake in a file-wide optional and ask the machine only
 * when there is none. Fake and FakeRandom hold nothing themselves: their constructors fill these
 * optionals and their destructors empty them, so a fake lasts as long as its object.
 */
#include "runtime/base/clock.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <optional>
#include <random>
#include <vector>

namespace rt {

namespace {

struct FakeTime {
    int64_t millis;
    double now;
};
std::optional<FakeTime> fakeTime;

// Unlike std::chrono::steady_clock, this clock goes on while the machine sleeps.
int64_t millisSinceBoot()
{
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}

const int64_t programStart = millisSinceBoot();

struct FakeNumbers {
    std::vector<double> numbers;
    size_t next = 0;
};
std::optional<FakeNumbers> fakeNumbers;

} // namespace

namespace clock {

int64_t millis()
{
    return fakeTime ? fakeTime->millis : millisSinceBoot() - programStart;
}

double now()
{
    using namespace std::chrono;
    if (fakeTime) return fakeTime->now;
    return static_cast<double>(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
}

Fake::Fake(int64_t millis, double now)
{
    fakeTime = {millis, now};
}

Fake::~Fake()
{
    fakeTime.reset();
}

void Fake::advance(int64_t milliseconds)
{
    fakeTime->millis += milliseconds;
    fakeTime->now += static_cast<double>(milliseconds);
}

} // namespace clock

double random()
{
    // The index wraps, so {0.1, 0.5} gives 0.1, 0.5, 0.1. An empty list falls through to the real
    // engine.
    if (fakeNumbers && !fakeNumbers->numbers.empty())
        return fakeNumbers->numbers[fakeNumbers->next++ % fakeNumbers->numbers.size()];
    static std::mt19937_64 engine{std::random_device{}()};
    // The top 53 bits fill a double exactly, so the largest result is 1 − 2^-53 and rounding never
    // yields 1.
    return static_cast<double>(engine() >> 11) * 0x1p-53;
}

FakeRandom::FakeRandom(std::initializer_list<double> numbers)
{
    fakeNumbers = {numbers};
}

FakeRandom::~FakeRandom()
{
    fakeNumbers.reset();
}

} // namespace rt
