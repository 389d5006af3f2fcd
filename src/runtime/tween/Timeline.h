#pragma once

#include "runtime/tween/Tween.h"

namespace rt {

// Tweens that play together or one after another.
class Timeline : public Object {
public:
    ~Timeline() override;

    // Takes the tween over from wherever it ran; a negative time is 0.
    void add(const Ref<Tween>& tween, double atSeconds);
    // Behind everything that is there.
    void append(const Ref<Tween>& tween);

    // Goes on where it was stopped; after its end, from the start.
    void play();
    void restart();
    // Back to the start values, halted.
    void rewind();
    // To the end at once, with all that is called on the way.
    void finish();
    void stop();
    // Stops, and lets go of all tweens.
    void clear();

    bool playing() const { return playing_ != nullptr; }
    bool empty() const { return tweens_.empty(); }

    int repeat = 0; // further runs from the start values, −1 for ever
    // After the last run. May clear, refill and restart the timeline.
    Callback<> onEnd;

private:
    friend class Tween;

    void run(double start, double now);
    void toStart();
    void tweenEnded(double when);
    bool done() const;

    std::vector<Ref<Tween>> tweens_;
    Ref<Timeline> playing_; // itself, so that it lives on while it plays
    double start_ = 0;
    double position_ = 0; // while it stands
    int left_ = 0;        // runs after this one
};

} // namespace rt
