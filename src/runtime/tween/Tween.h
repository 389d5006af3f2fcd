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
    // The object's first glow, blur or colour matrix; made when it has none. Its other filters stay.
    std::optional<Filter> filter;
};

struct TweenOptions {
    Ease ease = Ease::quadOut;
    double delay = 0;     // seconds
    int repeat = 0;       // further runs, −1 for ever
    bool reverse = false; // turns round at each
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
    // From the values found when it begins, after its delay. Without an object or values it just waits.
    static Ref<Tween> to(Ref<DisplayObject> object, double seconds, const TweenValues& goal, TweenOptions options = {});
    // Applies `start` at once, and ends at the present values, or where another tween was taking them.
    static Ref<Tween> from(Ref<DisplayObject> object, double seconds, const TweenValues& start,
                           TweenOptions options = {});
    // Applies `start` each time it begins.
    static Ref<Tween> fromTo(Ref<DisplayObject> object, double seconds, const TweenValues& start,
                             const TweenValues& goal, TweenOptions options = {});

    // Leaves the object where it stands and calls nothing. In a timeline it goes on as a wait.
    void stop();
    bool running() const { return state_ >= State::entering; }

    static void stopAll(const Ref<DisplayObject>& object, bool withChildren = false);

    Tween(Ref<DisplayObject> object, double seconds, const TweenValues& start, const TweenValues& goal,
          TweenOptions options);
    void init() override;

private:
    friend class Timeline;

    using Amount = std::variant<double, Filter>;
    // The later ones are on the clock. Who has just been put there waits for the next step.
    enum class State : uint8_t { standing, paused, done, entering, waiting, resuming, moving };
    // Found or given: when the tween begins. Applied: when it is made, too.
    enum class Start : uint8_t { found, given, applied };

    struct Move {
        size_t property;
        Amount start;
        Amount goal;
        Start from;
        bool lost = false; // to another tween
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
    // Lets go of its values and callbacks.
    void forget();
    void takeOver();
    bool takenOver() const;
    void show(double progress);
    void showAt(double now);

    // Held only while it runs: an object may keep its own tweens.
    Weak<DisplayObject> object_;
    Ref<DisplayObject> held_;
    std::vector<Move> moves_;
    double milliseconds_;
    TweenOptions options_;

    Timeline* timeline_ = nullptr;
    double at_ = 0;    // in the timeline
    double start_ = 0; // of the movement, after the delay; all by clock::millis()
    double due_ = 0;   // when it begins or ends next
    State state_ = State::standing;
};

// Calls once after that time, unless stopped.
Ref<Tween> delayed(double seconds, Callback<> call);

} // namespace rt
