#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Container.h"

// The dark sector of a cooldown, which uncovers its area clockwise from the top in 360 steps of whole milliseconds.
// Sends "change" when the seconds left change, and "complete" with every stop().
class TimerEffect : public Shape, public ITick, public virtual IDispose {
public:
    // The time, in milliseconds, rules the sector alone: the seconds count from setTime().
    TimerEffect(double time, const Rect& rect);

    // From that reading of clock::millis(), or from now.
    void begin(double time = 0);
    void stop();
    // Another time than is left stops a run, and begins none.
    void setTime(double value);
    void update(int times, double dt) override;

    double getLeftTime() const { return leftTime_; }
    // −1 while it doesn't run.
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
