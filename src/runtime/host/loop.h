#pragma once

#include "runtime/event/Dispatcher.h"

#include <functional>

namespace rt {

// Runs the call once, after that many milliseconds but never before the next turn. The returned handle is never 0.
using TimerId = uint64_t;
TimerId after(int64_t milliseconds, std::function<void()> call, const void* owner = nullptr);
// Does nothing for 0 and for calls that have run.
void cancel(TimerId id);
// Cancels all calls and timers that were made for that owner.
void cancelAll(const void* owner);

// Emits ev::timer once in each period, the first time after a full period, and ev::complete after the last one. It
// keeps itself alive while it runs. Missed periods are skipped; later ones come when they would have come anyway.
class Timer : public Dispatcher {
public:
    explicit Timer(double milliseconds, int times = 0, const void* owner = nullptr)
        : delay(milliseconds), times(times), owner_(owner)
    {
    }
    ~Timer() override { cancel(next_); }

    // Does nothing while the timer runs. After stop() a full period comes first.
    void start();
    void stop();
    // Stops the timer and sets its count to 0.
    void reset();
    bool running() const { return next_ != 0; }
    int count() const { return count_; }

    // These may be changed at any time, but the running period stays as it is. 0 times means without end.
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

// The program's only thread for events. Each turn takes what has come between frames: input, sockets, loaders and
// timers, each in the order in which it happened or fell due. When it is time, a frame follows with its steps in their
// order.
namespace loop {

enum class Step { clips, frame, tweens, controls, draw };

// Sets what a frame does in that step. The parts of the runtime call this when they are first used.
void hang(Step step, void (*call)());

// Runs the call on the next turn. This is the only function of the runtime that other threads may call.
void post(std::function<void()> call);
// Runs the call whenever the file descriptor has one of these poll() events. 0 events ends that.
void watch(int descriptor, short events, std::function<void(short)> call = {});
// Sets the function that reads the window's input at the beginning of every turn.
void hangInput(void (*poll)());

// Frames per second, 25 at first.
double frameRate();
void setFrameRate(double framesPerSecond);

// Turns until quit() is called.
void run();
void quit();
// Deals with what has come between frames. It waits for more at most that many milliseconds.
void turn(int64_t waitMilliseconds = 0);
// Runs one frame now, from that step on. Later steps only bring the picture up to date.
void frame(Step from = Step::clips);

} // namespace loop

} // namespace rt
