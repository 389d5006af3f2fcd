#pragma once

#include "runtime/event/Dispatcher.h"

#include <functional>

namespace rt {

// Calls once, after that many milliseconds but never before the next turn. The handle is never 0.
using TimerId = uint64_t;
TimerId after(int64_t milliseconds, std::function<void()> call, const void* owner = nullptr);
// Takes 0 and finished handles too.
void cancel(TimerId id);
// All calls and timers that were made for that owner.
void cancelAll(const void* owner);

// Emits ev::timer every so many milliseconds, the first time after a full period, and ev::complete after the last one.
// It lives on while it runs. Missed periods are skipped, the grid stays.
class Timer : public Dispatcher {
public:
    explicit Timer(double milliseconds, int times = 0, const void* owner = nullptr)
        : delay(milliseconds), times(times), owner_(owner)
    {
    }
    ~Timer() override { cancel(next_); }

    // A running timer goes on; after stop() a full period comes first.
    void start();
    void stop();
    // Stops and counts from 0 again.
    void reset();
    bool running() const { return next_ != 0; }
    int count() const { return count_; }

    // Both may be changed at any time; a running period isn't cut short. 0 times is endless.
    double delay;
    int times;

private:
    void wait();
    void fire();

    const void* owner_;
    TimerId next_ = 0;
    double due_ = 0;
    int count_ = 0;
};

// The program's one thread of events. A turn takes what came between frames (input, sockets, loaders, timers, each in
// the order in which it happened or fell due), then, when it is time, a frame: its steps in their order.
namespace loop {

enum class Step { clips, frame, tweens, controls, draw };

// The areas of the runtime hang themselves in at their first use, one call for each step.
void hang(Step step, void (*call)());

// Runs on the next turn. The one call of the runtime that other threads may make.
void post(std::function<void()> call);
// Calls with the poll() events whenever the file descriptor has one of them; 0 events takes it off.
void watch(int descriptor, short events, std::function<void(short)> call = {});
// Asked once at the beginning of every turn: the window's input.
void hangInput(void (*poll)());

// 25 unless set.
double frameRate();
void setFrameRate(double framesPerSecond);

// Turns until quit() is called.
void run();
void quit();
// What is between frames, without waiting longer than that for it.
void turn(int64_t waitMilliseconds = 0);
// One frame now; from a later step on, only what brings the picture up to date.
void frame(Step from = Step::clips);

} // namespace loop

} // namespace rt
