#pragma once

#include "runtime/tween/Tween.h"

namespace rt {

// Tweens that play together or one after another.
class Timeline : public Object {
public:
    ~Timeline() override;

    // Takes the tween over from wherever it ran. A negative time counts as 0.
    void add(const Ref<Tween>& tween, double atSeconds);
    // Adds the tween behind everything that is in the timeline.
    void append(const Ref<Tween>& tween);

    // Goes on from where the timeline was stopped, or from its start when it has ended.
    void play();
    void restart();
    // Stops, and puts everything back to its start values.
    void rewind();
    // Goes to the end at once and makes all calls that lie on the way.
    void finish();
    void stop();
    // Stops the timeline and removes all its tweens.
    void clear();

    bool playing() const { return playing_ != nullptr; }
    bool empty() const { return tweens_.empty(); }

    int repeat = 0; // further runs from the start values, −1 for ever
    // Called after the last run. It may clear, refill and restart the timeline.
    Callback<> onEnd;

private:
    friend class Tween;

    void run(double start, double now);
    void toStart();
    void tweenEnded(double when);
    bool done() const;

    std::vector<Ref<Tween>> tweens_;
    Ref<Timeline> playing_; // the timeline itself: so it lives on while it plays
    double start_ = 0;
    double position_ = 0; // where it was stopped
    int left_ = 0;        // how many runs follow this one
};

} // namespace rt
