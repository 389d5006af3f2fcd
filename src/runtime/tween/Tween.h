#pragma once

#include "runtime/base/Callback.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/tween/Ease.h"

#include <optional>
#include <variant>
#include <vector>

namespace rt {

class Timeline;

// What a tween moves; members that are left out stay as they are.
struct TweenValues {
    std::optional<double> x;
    std::optional<double> y;
    std::optional<double> scaleX;
    std::optional<double> scaleY;
    std::optional<double> rotation;
    std::optional<double> alpha;
    std::optional<double> width;
    std::optional<double> height;
    // Moves the object's first glow, blur or colour matrix. The object gets one when it has none; its other filters
    // stay.
    std::optional<Filter> filter;
};

struct TweenOptions {
    Ease ease = Ease::quadOut;
    double delay = 0;     // seconds
    int repeat = 0;       // further runs, −1 for ever
    bool reverse = false; // every second run goes backwards
    Callback<> onStart;
    Callback<> onEnd;
};

// Moves properties of an object in real time, and holds it until it is done:
//     Tween::to(panel, 0.3, {.x = 10, .alpha = 1}, {.delay = 0.1, .onEnd = {this, &Panel::shown}});
//
// When a tween begins, it takes its properties over from whatever else moves them; that goes on with the rest, or ends
// without a word. Tweens of one timeline leave each other alone.
class Tween : public Object {
public:
    // Moves from the values that the object has when the tween begins, after its delay. Without an object or values the
    // tween just waits.
    static Ref<Tween> to(Ref<DisplayObject> object, double seconds, const TweenValues& goal, TweenOptions options = {});
    // Applies `start` at once, and moves from there to the present values, or to those to which another tween was
    // taking them.
    static Ref<Tween> from(Ref<DisplayObject> object, double seconds, const TweenValues& start,
                           TweenOptions options = {});
    // Applies `start` each time the tween begins.
    static Ref<Tween> fromTo(Ref<DisplayObject> object, double seconds, const TweenValues& start,
                             const TweenValues& goal, TweenOptions options = {});

    // Leaves the object where it stands and makes no more calls. In a timeline the tween goes on as a wait.
    void stop();
    bool running() const { return state_ >= State::entering; }

    static void stopAll(const Ref<DisplayObject>& object, bool withChildren = false);

    Tween(Ref<DisplayObject> object, double seconds, const TweenValues& start, const TweenValues& goal,
          TweenOptions options);
    void init() override;

private:
    friend class Timeline;

    using Amount = std::variant<double, Filter>;
    // From `entering` on the tween is on the clock. `entering` and `resuming` tweens were put there just now and wait
    // for the next step.
    enum class State : uint8_t { standing, paused, done, entering, waiting, resuming, moving };
    // Where a movement's start value comes from: `found` when the tween begins, `given` and set at that moment, or
    // `applied` already when the tween was made.
    enum class Start : uint8_t { found, given, applied };

    struct Move {
        size_t property;
        Amount start;
        Amount goal;
        Start from;
        bool lost = false; // another tween moves the property now
    };

    static constexpr double atOnce = -1; // due before anything else

    static void step();
    static Ref<Tween> nextDue(const std::vector<Ref<Tween>>& tweens, double now);
    static Amount destination(const DisplayObject& object, size_t property, const Amount& like);

    double length() const;
    double delay() const;
    bool moves() const { return state_ >= State::resuming; }
    void putOnClock(double start, double now);
    void takeOffClock();
    void joinStep();
    void beginOrEnd();
    void beginMoving();
    void endMoving();
    // Releases all values and callbacks.
    void forget();
    void takeOver();
    bool takenOver() const;
    void show(double progress);
    void showAt(double now);

    // The object is held only while the tween runs, for an object may keep its own tweens.
    Weak<DisplayObject> object_;
    Ref<DisplayObject> held_;
    std::vector<Move> moves_;
    double milliseconds_;
    TweenOptions options_;

    Timeline* timeline_ = nullptr;
    double at_ = 0;    // its place in the timeline
    double start_ = 0; // when the movement begins, after the delay; all times are those of clock::millis()
    double due_ = 0;   // when it begins or ends next
    State state_ = State::standing;
};

// Calls once after that time, unless the returned tween is stopped.
Ref<Tween> delayed(double seconds, Callback<> call);

} // namespace rt
