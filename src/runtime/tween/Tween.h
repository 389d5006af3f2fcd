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
    bool running() const { return running_; }

    static void stopAll(const Ref<DisplayObject>& object, bool withChildren = false);

    Tween(Ref<DisplayObject> object, double seconds, const TweenValues& start, const TweenValues& goal,
          TweenOptions options);
    void init() override;

private:
    friend class Timeline;

    using Amount = std::variant<double, Filter>;
    enum class Phase : uint8_t { waiting, moving, done };
    // Found or given: when the tween begins. Applied: when it is made, too.
    enum class Start : uint8_t { found, given, applied };

    struct Move {
        size_t property;
        Amount start;
        Amount goal;
        Start from;
        bool lost = false; // to another tween
    };

    static void step();
    static Ref<Tween> nextDue(const std::vector<Ref<Tween>>& tweens, double now);
    static Amount destination(const DisplayObject& object, size_t property, const Amount& like);

    double length() const;
    double delay() const;
    void enter(double start, double now);
    void leave();
    void drop();
    void reach();
    void begin();
    void end();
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
    double due_ = 0;   // when it begins or ends next; below 0: before anything else
    Phase phase_ = Phase::waiting;
    bool running_ = false;
    bool fresh_ = false; // started since the last step began: waits for the next one
};

// Calls once after that time, unless stopped.
Ref<Tween> delayed(double seconds, Callback<> call);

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
