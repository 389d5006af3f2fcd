#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Container.h"

// The dark sector of a cooldown, which uncovers its area clockwise from the top in 360 steps of whole milliseconds.
// Sends "change" when the seconds left change, and "complete" with every stop().
class TimerEffect : public Shape, public ITick, public virtual IDispose {
public:
    // `time`, in milliseconds, sets only how fast the sector uncovers. getLeftTime() and getLeftSecond() count down
    // from the time that setTime() was given.
    TimerEffect(double time, const Rect& rect);

    // Starts the run at `time`, a reading of clock::millis(), or now when it is 0.
    void begin(double time = 0);
    void stop();
    // Sets the length in milliseconds and stops a run. Does nothing when `value` is the time that is left.
    void setTime(double value);
    void update(int times, double dt) override;

    double getLeftTime() const { return leftTime_; }
    // Returns −1 while no run is under way.
    int getLeftSecond() const { return lastCount_; }

    void dispose() override;

private:
    void drawStep(int step);

    Point centre_;
    double stepTime_;
    double startTime_ = 0;
    double totalTime_ = 0;
    double leftTime_ = 0;
    int lastCount_ = -1;
    int drawnStep_ = -1;
    bool running_ = false;
    bool disposed_ = false;
};
