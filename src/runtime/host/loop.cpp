#include "runtime/host/loop.h"

#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <mutex>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

namespace rt {

namespace {

struct Pending {
    TimerId id;
    std::function<void()> call;
    const void* owner;
};

struct Watch {
    short events;
    std::shared_ptr<std::function<void(short)>> call;
};

struct Loop {
    Loop() : wake(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {}

    // The key is the time at which the timer is due. Timers with the same time fire in the order in which they were
    // added.
    std::multimap<int64_t, Pending> timers;
    TimerId lastTimer = 0;

    std::mutex postMutex;
    std::vector<std::function<void()>> posted;
    int wake;

    std::map<int, Watch> watches;
    std::array<void (*)(), 5> steps{};
    void (*input)() = nullptr;

    double frameRate = 25;
    bool going = false;
};

Loop& state()
{
    static auto& loop = *new Loop; // never destroyed, as other threads may still post while the program ends
    return loop;
}

// The longest delay in milliseconds, some 30,000 years. Added to the present time it still fits into 64 bits.
constexpr int64_t longestWait = 1'000'000'000'000'000;

void waitForDescriptors(int64_t milliseconds)
{
    auto& loop = state();
    std::vector<pollfd> polled{{loop.wake, POLLIN, 0}};
    std::vector<std::shared_ptr<std::function<void(short)>>> calls{nullptr};
    for (const auto& [descriptor, watch] : loop.watches) {
        polled.push_back({descriptor, watch.events, 0});
        calls.push_back(watch.call);
    }
    if (poll(polled.data(), polled.size(), static_cast<int>(std::clamp<int64_t>(milliseconds, 0, 1000))) <= 0) return;

    uint64_t wakes;
    if (polled[0].revents) [[maybe_unused]]
        const auto got = read(loop.wake, &wakes, sizeof wakes);
    for (size_t i = 1; i < polled.size(); ++i) {
        if (!polled[i].revents) continue;
        // An earlier call may have closed this descriptor, and a new one may have its number by now.
        const auto it = loop.watches.find(polled[i].fd);
        if (it != loop.watches.end() && it->second.call == calls[i]) guarded([&] { (*calls[i])(polled[i].revents); });
    }
}

void runPosted()
{
    auto& loop = state();
    std::vector<std::function<void()>> calls;
    {
        const std::lock_guard lock(loop.postMutex);
        calls.swap(loop.posted);
    }
    for (auto& call : calls) guarded(std::exchange(call, {}));
}

// Runs the due timers up to the id `newest`. Timers that are added during a turn wait for the next turn.
void runTimers(TimerId newest)
{
    auto& loop = state();
    const int64_t now = clock::millis();
    for (auto it = loop.timers.begin(); it != loop.timers.end() && it->first <= now;) {
        if (it->second.id > newest) {
            ++it;
            continue;
        }
        {
            const auto pending = std::move(it->second);
            loop.timers.erase(it);
            guarded(pending.call);
        } // the call's captures are destroyed here, before the table is read again
        it = loop.timers.begin();
    }
}

} // namespace

TimerId after(int64_t milliseconds, std::function<void()> call, const void* owner)
{
    auto& loop = state();
    loop.timers.emplace(clock::millis() + std::clamp<int64_t>(milliseconds, 0, longestWait),
                        Pending{++loop.lastTimer, std::move(call), owner});
    return loop.lastTimer;
}

void cancel(TimerId id)
{
    if (id == 0) return;
    auto& timers = state().timers;
    const auto it =
        std::find_if(timers.begin(), timers.end(), [&](const auto& timer) { return timer.second.id == id; });
    if (it == timers.end()) return;
    const auto held = std::move(it->second); // its captures are destroyed after the table is in order
    timers.erase(it);
}

void cancelAll(const void* owner)
{
    std::vector<TimerId> ids;
    for (const auto& [due, timer] : state().timers)
        if (timer.owner == owner) ids.push_back(timer.id);
    for (const TimerId id : ids) cancel(id);
}

void Timer::start()
{
    if (running()) return;
    due_ = static_cast<double>(clock::millis()) + delay;
    wait();
}

void Timer::stop()
{
    cancel(std::exchange(next_, 0));
}

void Timer::reset()
{
    stop();
    count_ = 0;
}

void Timer::wait()
{
    const double left = std::ceil(due_ - static_cast<double>(clock::millis()));
    next_ = after(
        static_cast<int64_t>(std::min(static_cast<double>(longestWait), left)),
        [self = Ref<Timer>(this)] { self->fire(); }, owner_);
}

void Timer::fire()
{
    const double period = std::max(delay, 1.0);
    const double late = static_cast<double>(clock::millis()) - due_;
    due_ += period * (1 + std::floor(std::max(late, 0.0) / period));
    ++count_;
    const bool last = times > 0 && count_ >= times;
    if (last)
        next_ = 0;
    else
        wait();
    guarded([this] { emit(ev::timer); });
    if (last) emit(ev::complete);
}

namespace loop {

void hang(Step step, void (*call)())
{
    state().steps[static_cast<size_t>(step)] = call;
}

void hangInput(void (*poll)())
{
    state().input = poll;
}

void post(std::function<void()> call)
{
    auto& loop = state();
    {
        const std::lock_guard lock(loop.postMutex);
        loop.posted.push_back(std::move(call));
    }
    const uint64_t one = 1;
    [[maybe_unused]] const auto written = write(loop.wake, &one, sizeof one);
}

void watch(int descriptor, short events, std::function<void(short)> call)
{
    auto& watches = state().watches;
    if (events == 0) {
        watches.erase(descriptor);
        return;
    }
    auto& watch = watches[descriptor];
    watch.events = events;
    if (call) watch.call = std::make_shared<std::function<void(short)>>(std::move(call));
}

double frameRate()
{
    return state().frameRate;
}

void setFrameRate(double framesPerSecond)
{
    state().frameRate = std::clamp(framesPerSecond, 0.01, 1000.0);
}

void turn(int64_t waitMilliseconds)
{
    auto& loop = state();
    const TimerId newest = loop.lastTimer;
    if (loop.input) guarded(loop.input);
    if (!loop.timers.empty())
        waitMilliseconds = std::min(waitMilliseconds, loop.timers.begin()->first - clock::millis());
    waitForDescriptors(waitMilliseconds);
    runPosted();
    runTimers(newest);
}

void frame(Step from)
{
    const auto& steps = state().steps;
    for (auto i = static_cast<size_t>(from); i < steps.size(); ++i)
        if (steps[i]) guarded(steps[i]);
}

void run()
{
    // Milliseconds. The window's input has no descriptor to wait for, so it is asked this often.
    constexpr int64_t inputInterval = 8;

    auto& loop = state();
    loop.going = true;
    auto next = static_cast<double>(clock::millis());
    while (loop.going) {
        const auto now = static_cast<double>(clock::millis());
        if (now >= next) {
            frame();
            const double period = 1000 / loop.frameRate;
            // When a frame is late, the next ones don't make up for it.
            next = next + period > now ? next + period : now + period;
        }
        const auto left = static_cast<int64_t>(std::ceil(next - static_cast<double>(clock::millis())));
        turn(loop.input ? std::min(left, inputInterval) : left);
    }
}

void quit()
{
    state().going = false;
}

} // namespace loop

} // namespace rt
