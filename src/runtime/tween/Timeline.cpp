/*
 * Puts its tweens on the shared clock together, each at its own offset from the timeline's start,
 * and waits until all are done. Tween::step() then drives them, and each tween that ends reports
 * to tweenEnded(), which begins the next run or calls onEnd. The list is sorted by the moment at
 * which the tweens begin to move. While it plays, the timeline holds a reference to itself, so
 * methods that give it up keep a local one until they return.
 */
#include "runtime/tween/Timeline.h"

#include "runtime/base/clock.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace rt {

Timeline::~Timeline()
{
    for (const auto& tween : tweens_) tween->timeline_ = nullptr;
}

void Timeline::add(const Ref<Tween>& tween, double atSeconds)
{
    tween->takeOffClock();
    auto* old = std::exchange(tween->timeline_, this);
    if (old) std::erase(old->tweens_, tween);
    if (old && old != this && old->playing_ && old->done()) old->append(Tween::to(nullptr, 0, {})); // so `old` ends
    tween->at_ = std::max(0.0, atSeconds) * 1000;
    tween->state_ = Tween::State::standing;
    const auto begin = [](const Tween& tween) { return tween.at_ + tween.delay(); };
    // Tweens that begin at the same moment stay in the order of adding, which toStart() relies on
    // when it goes backwards.
    const auto place =
        std::find_if(tweens_.begin(), tweens_.end(), [&](const auto& other) { return begin(*other) > begin(*tween); });
    tweens_.insert(place, tween);
    if (playing_) tween->putOnClock(start_ + tween->at_, static_cast<double>(clock::millis()));
}

void Timeline::append(const Ref<Tween>& tween)
{
    double end = 0;
    for (const auto& other : tweens_) end = std::max(end, other->at_ + other->delay() + other->length());
    add(tween, end / 1000);
}

bool Timeline::done() const
{
    return std::all_of(tweens_.begin(), tweens_.end(),
                       [](const auto& tween) { return tween->state_ == Tween::State::done; });
}

void Timeline::run(double start, double now)
{
    start_ = start;
    for (const auto& tween : tweens_)
        if (tween->state_ != Tween::State::done) tween->putOnClock(start + tween->at_, now);
}

void Timeline::play()
{
    if (playing_) return;
    if (tweens_.empty()) append(Tween::to(nullptr, 0, {})); // so that the timeline ends
    if (position_ == 0) {
        rewind();
        left_ = repeat;
    }
    playing_ = this;
    const auto now = static_cast<double>(clock::millis());
    // Stopped after 300 ms and played again at 1000, the timeline counts as begun at 700.
    run(now - position_, now);
}

void Timeline::restart()
{
    rewind();
    play();
}

void Timeline::stop()
{
    if (!playing_) return;
    const Ref<Timeline> self = std::move(playing_);
    position_ = static_cast<double>(clock::millis()) - start_;
    for (const auto& tween : tweens_) tween->takeOffClock();
}

// Goes backwards, so that a property which several tweens move gets the start value of the first one.
void Timeline::toStart()
{
    for (auto tween = tweens_.rbegin(); tween != tweens_.rend(); ++tween) {
        if ((*tween)->state_ != Tween::State::standing) (*tween)->show(0);
        (*tween)->state_ = Tween::State::standing;
    }
}

void Timeline::rewind()
{
    stop();
    toStart();
    // Tweens that lost a property to others move it again from here on.
    for (const auto& tween : tweens_)
        for (auto& move : tween->moves_) move.lost = false;
    position_ = 0;
}

void Timeline::finish()
{
    if (!playing_ && done()) return;
    play();
    left_ = 0;
    // nextDue() passes over tweens that have only just been put on the clock, until they join.
    for (const auto& tween : tweens_) tween->joinStep();
    const Ref<Timeline> self(this);
    while (const auto next = Tween::nextDue(tweens_, std::numeric_limits<double>::infinity())) next->beginOrEnd();
}

void Timeline::clear()
{
    stop();
    position_ = 0;
    const auto dropped = std::exchange(tweens_, {});
    for (const auto& tween : dropped) tween->timeline_ = nullptr;
}

void Timeline::tweenEnded(double when)
{
    if (!playing_ || !done()) return;
    if (left_ != 0) {
        if (left_ > 0) --left_;
        toStart();
        // Counts from when the last tween was due and not from the clock, so late steps don't add
        // up over many runs.
        const double start = std::max(when, start_ + 1); // even a run without length takes a moment
        run(start, start);
        for (const auto& tween : tweens_) tween->joinStep();
        return;
    }
    const Ref<Timeline> self = std::move(playing_);
    position_ = 0;
    guarded([&] { onEnd(); });
}

} // namespace rt
