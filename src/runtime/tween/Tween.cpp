/*
 * Moves numbers and filters of display objects over time and makes calls on the way. Tweens on the
 * clock stand in one shared list. step() lets new ones join, carries out the begins and ends that
 * are due in the order of their times, and then shows the values in between. A tween that begins
 * takes over the properties that it shares with others on the same object. Callbacks and setters
 * may start or stop tweens meanwhile, so the code goes over copies of the list and holds
 * references where they can run.
 */
#include "runtime/tween/Timeline.h"

#include "runtime/base/clock.h"
#include "runtime/display/Container.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <array>
#include <limits>

namespace rt {

namespace {

struct Number {
    std::optional<double> TweenValues::*value;
    double (DisplayObject::*get)() const;
    void (DisplayObject::*set)(double);
};
// The position in this table is the property's number. Filters follow behind it, at 8 plus the
// index of their kind, so each kind counts as a property of its own.
constexpr std::array<Number, 8> numbers{{
    {&TweenValues::x, &DisplayObject::x, &DisplayObject::setX},
    {&TweenValues::y, &DisplayObject::y, &DisplayObject::setY},
    {&TweenValues::scaleX, &DisplayObject::scaleX, &DisplayObject::setScaleX},
    {&TweenValues::scaleY, &DisplayObject::scaleY, &DisplayObject::setScaleY},
    {&TweenValues::rotation, &DisplayObject::rotation, &DisplayObject::setRotation},
    {&TweenValues::alpha, &DisplayObject::alpha, &DisplayObject::setAlpha},
    {&TweenValues::width, &DisplayObject::width, &DisplayObject::setWidth},
    {&TweenValues::height, &DisplayObject::height, &DisplayObject::setHeight},
}};

// All running tweens, in the order in which they were started.
std::vector<Ref<Tween>>& tweens()
{
    static auto& list = *new std::vector<Ref<Tween>>;
    return list;
}

// Returns a filter of the same kind that has no visible effect.
Filter faintest(Filter filter)
{
    if (auto* glow = std::get_if<GlowFilter>(&filter)) glow->alpha = glow->blurX = glow->blurY = glow->strength = 0;
    if (auto* blur = std::get_if<BlurFilter>(&filter)) blur->blurX = blur->blurY = 0;
    if (std::holds_alternative<ColorMatrixFilter>(filter)) return ColorMatrixFilter{};
    return filter;
}

double mix(double from, double to, double t)
{
    return from + (to - from) * t;
}

// Each channel is mixed by itself: from 0x000000 to 0xFF0000 at 0.5, red is 127.5 and rounds to
// 0x80. The back curves give t below 0 or above 1, so without the clamp a channel could spill into
// the next.
uint32_t mixColors(uint32_t from, uint32_t to, double t)
{
    uint32_t mixed = 0;
    for (const int shift : {16, 8, 0}) {
        const double channel = mix(from >> shift & 0xFF, to >> shift & 0xFF, t);
        mixed |= static_cast<uint32_t>(std::lround(std::clamp(channel, 0.0, 255.0))) << shift;
    }
    return mixed;
}

Filter mix(const Filter& from, Filter to, double t)
{
    if (auto* glow = std::get_if<GlowFilter>(&to)) {
        const auto& start = std::get<GlowFilter>(from);
        glow->color = mixColors(start.color, glow->color, t);
        for (const auto member : {&GlowFilter::alpha, &GlowFilter::blurX, &GlowFilter::blurY, &GlowFilter::strength})
            glow->*member = mix(start.*member, glow->*member, t);
    } else if (auto* blur = std::get_if<BlurFilter>(&to)) {
        const auto& start = std::get<BlurFilter>(from);
        blur->blurX = mix(start.blurX, blur->blurX, t);
        blur->blurY = mix(start.blurY, blur->blurY, t);
    } else if (auto* color = std::get_if<ColorMatrixFilter>(&to)) {
        const auto& start = std::get<ColorMatrixFilter>(from);
        for (size_t i = 0; i < color->matrix.size(); ++i) color->matrix[i] = mix(start.matrix[i], color->matrix[i], t);
    }
    return to;
}

using Amount = std::variant<double, Filter>;

// Returns the value between `from` and `to`. At both ends it is exact.
Amount mix(const Amount& from, const Amount& to, double t)
{
    if (t == 0) return from;
    if (t == 1) return to;
    if (const auto* number = std::get_if<double>(&from)) return mix(*number, std::get<double>(to), t);
    return mix(std::get<Filter>(from), std::get<Filter>(to), t);
}

// Returns the property's value. For a filter, `like` tells the kind.
Amount read(const DisplayObject& object, size_t property, const Amount& like)
{
    if (property < numbers.size()) return (object.*numbers[property].get)();
    const auto& wanted = std::get<Filter>(like);
    for (const auto& filter : object.filters())
        if (filter.index() == wanted.index()) return filter;
    // Without such a filter the movement begins at one that can't be seen, so that the filter
    // fades in.
    return faintest(wanted);
}

void write(DisplayObject& object, size_t property, const Amount& amount)
{
    if (property < numbers.size()) return (object.*numbers[property].set)(std::get<double>(amount));
    const auto& filter = std::get<Filter>(amount);
    auto filters = object.filters();
    const auto it =
        std::find_if(filters.begin(), filters.end(), [&](const auto& old) { return old.index() == filter.index(); });
    if (it == filters.end())
        filters.push_back(filter);
    else
        *it = filter;
    object.setFilters(std::move(filters));
}

} // namespace

Ref<Tween> Tween::to(Ref<DisplayObject> object, double seconds, const TweenValues& goal, TweenOptions options)
{
    return create<Tween>(std::move(object), seconds, TweenValues{}, goal, std::move(options));
}

Ref<Tween> Tween::from(Ref<DisplayObject> object, double seconds, const TweenValues& start, TweenOptions options)
{
    return create<Tween>(std::move(object), seconds, start, TweenValues{}, std::move(options));
}

Ref<Tween> Tween::fromTo(Ref<DisplayObject> object, double seconds, const TweenValues& start, const TweenValues& goal,
                         TweenOptions options)
{
    return create<Tween>(std::move(object), seconds, start, goal, std::move(options));
}

Tween::Tween(Ref<DisplayObject> object, double seconds, const TweenValues& start, const TweenValues& goal,
             TweenOptions options)
    : object_(object), milliseconds_(std::max(0.0, seconds) * 1000), options_(std::move(options))
{
    if (!object) return;
    // With only a start, the goal is where the object is heading now, and init() writes the start
    // at once. With only a goal, the start isn't known yet, and beginMoving() fills it in after
    // any delay.
    const auto move = [&](size_t property, const auto& from, const auto& to) {
        if (from && to)
            moves_.push_back({property, *from, *to, Start::given});
        else if (from)
            moves_.push_back({property, *from, destination(*object, property, *from), Start::applied});
        else if (to)
            moves_.push_back({property, *to, *to, Start::found});
    };
    for (size_t i = 0; i < numbers.size(); ++i) move(i, start.*numbers[i].value, goal.*numbers[i].value);
    const auto& filter = goal.filter ? goal.filter : start.filter;
    if (filter) move(numbers.size() + filter->index(), start.filter, goal.filter);
}

void Tween::init()
{
    // The start shows at once, even when a delay follows. The constructor has looked up the goal
    // before, or it would find this value.
    if (const auto object = object_.lock())
        for (const auto& move : moves_)
            if (move.from == Start::applied) write(*object, move.property, move.start);
    const auto now = static_cast<double>(clock::millis());
    putOnClock(now, now);
}

// Returns the value that the property will have when the tweens that move it are done.
Tween::Amount Tween::destination(const DisplayObject& object, size_t property, const Amount& like)
{
    const auto& all = tweens();
    // Newest first, as a later tween takes properties over from earlier ones. While x moves from 0
    // to 100 and has reached 30, the result is 100. A tween that still waits counts only if it has
    // already written its start.
    for (auto tween = all.rbegin(); tween != all.rend(); ++tween) {
        if ((*tween)->held_ != &object) continue;
        const bool begun = (*tween)->moves() || (*tween)->due_ == atOnce;
        for (const auto& move : (*tween)->moves_)
            if (move.property == property && !move.lost && (begun || move.from == Start::applied)) return move.goal;
    }
    return read(object, property, like);
}

double Tween::length() const
{
    if (options_.repeat < 0 && milliseconds_ > 0) return std::numeric_limits<double>::infinity();
    return milliseconds_ * (std::max(options_.repeat, 0) + 1);
}

double Tween::delay() const
{
    return std::max(0.0, options_.delay) * 1000;
}

// A paused tween goes on where it was, without another onStart or new start values. Both kinds
// wait for joinStep(), so that a tween started by a callback doesn't run in the same step. On the
// clock, held_ keeps the object alive.
void Tween::putOnClock(double start, double now)
{
    start_ = start + delay();
    held_ = object_.lock();
    loop::hang(loop::Step::tweens, step);
    tweens().emplace_back(this);
    if (state_ == State::paused) {
        state_ = State::resuming;
        due_ = start_ + length();
        takeOver();
    } else {
        state_ = State::entering;
        due_ = start_ > now ? start_ : atOnce;
    }
}

void Tween::takeOffClock()
{
    if (running()) state_ = moves() ? State::paused : State::standing;
    // Both locals live until the end, since the list and held_ may have had the last references to
    // the tween and its object.
    const auto held = std::move(held_);
    const Ref<Tween> self(this);
    std::erase(tweens(), self);
}

void Tween::joinStep()
{
    if (state_ == State::entering) state_ = State::waiting;
    if (state_ == State::resuming) state_ = State::moving;
}

void Tween::forget()
{
    moves_.clear();
    const auto dropped = std::pair(std::exchange(options_.onStart, {}), std::exchange(options_.onEnd, {}));
}

void Tween::stop()
{
    const Ref<Tween> self(this);
    // In a timeline the tween stays in its place and keeps its time, so that the timeline's end
    // doesn't shift. Only its movements and calls are gone.
    if (!timeline_) takeOffClock();
    forget();
}

void Tween::stopAll(const Ref<DisplayObject>& object, bool withChildren)
{
    if (!object) return;
    const auto all = tweens();
    for (const auto& tween : all)
        if (tween->held_ == object || (withChildren && object->contains(tween->held_.get()))) tween->stop();
}

// A tween without movements is never taken over, so plain delayed calls are still made.
bool Tween::takenOver() const
{
    return !moves_.empty() && std::all_of(moves_.begin(), moves_.end(), [](const auto& move) { return move.lost; });
}

void Tween::takeOver()
{
    const auto all = tweens();
    for (const auto& other : all) {
        if (other == this || !other->moves() || other->held_ != held_) continue;
        if (timeline_ && other->timeline_ == timeline_) continue;
        // Each property passes on alone: a new tween of x leaves the y of an older one running. An
        // older tween that has nothing left is then stopped, except in a timeline, which needs it
        // to reach its end.
        for (auto& theirs : other->moves_)
            for (const auto& mine : moves_) theirs.lost |= theirs.property == mine.property && !mine.lost;
        if (!other->timeline_ && other->takenOver()) other->stop();
    }
}

void Tween::beginMoving()
{
    state_ = State::moving;
    due_ = start_ + length();
    guarded([&] { options_.onStart(); });
    if (!moves()) return;

    takeOver();
    const Ref<DisplayObject> object = held_;
    // The moves are read by index, as a setter may stop the tween.
    for (size_t i = 0; object && i < moves_.size(); ++i) {
        auto& move = moves_[i];
        if (move.lost) continue;
        // Read only now, because the object may have changed during the delay.
        if (move.from == Start::found)
            move.start = read(*object, move.property, move.goal);
        else
            write(*object, move.property, Amount(move.start));
    }
}

void Tween::endMoving()
{
    state_ = State::done;
    const double when = due_;
    const bool silent = takenOver();
    // With repeat 1 and reverse there are two runs, the second backwards, so the tween ends at its
    // start values.
    const bool back = options_.reverse && options_.repeat % 2 == 1;
    guarded([&] { show(back ? 0 : 1); });
    // Copied, because forget() drops it before the call. By then the tween is off the clock, so
    // the callback finds it ended. The timeline hears of the end last, as it may begin its next
    // run at once.
    const auto onEnd = options_.onEnd;
    const Ref<Timeline> timeline(timeline_);
    takeOffClock();
    if (!timeline) forget();
    if (!silent) guarded([&] { onEnd(); });
    if (timeline) timeline->tweenEnded(when);
}

void Tween::show(double progress)
{
    const Ref<DisplayObject> object = object_.lock();
    for (size_t i = 0; object && i < moves_.size(); ++i) {
        const auto& move = moves_[i];
        if (!move.lost) write(*object, move.property, mix(move.start, move.goal, progress));
    }
}

void Tween::showAt(double now)
{
    // With 200 ms a run, 350 ms after the start gives runs = 1.75 and run = 1. With reverse that
    // run goes backwards, so the share is 1 − 0.75 = 0.25.
    const double runs = (now - start_) / milliseconds_;
    const double run = std::floor(runs);
    const bool back = options_.reverse && std::fmod(run, 2) == 1;
    show(ease(options_.ease, back ? 1 - (runs - run) : runs - run));
}

// Returns the tween with the earliest beginning or end that is due by now, or nullptr. At the same moment ends come
// first.
Ref<Tween> Tween::nextDue(const std::vector<Ref<Tween>>& tweens, double now)
{
    Ref<Tween> next;
    // false sorts before true, which puts an end before a begin. Equal keys keep the order of the
    // list, as only a smaller one replaces `next`.
    const auto key = [](const Tween& tween) { return std::pair(tween.due_, tween.state_ == State::waiting); };
    for (const auto& tween : tweens) {
        const bool inStep = tween->state_ == State::waiting || tween->state_ == State::moving;
        if (inStep && tween->due_ <= now && (!next || key(*tween) < key(*next))) next = tween;
    }
    return next;
}

void Tween::beginOrEnd()
{
    if (state_ == State::waiting)
        beginMoving();
    else
        endMoving();
}

void Tween::step()
{
    const auto now = static_cast<double>(clock::millis());
    for (const auto& tween : tweens()) tween->joinStep();
    while (const auto next = nextDue(tweens(), now)) guarded([&] { next->beginOrEnd(); });
    // Copied, since a setter may change the list.
    const auto all = tweens();
    for (const auto& tween : all)
        if (tween->moves()) guarded([&] { tween->showAt(now); });
}

// Uses a tween without object or length, whose end makes the call. stop() on it cancels the call.
Ref<Tween> delayed(double seconds, Callback<> call)
{
    return Tween::to(nullptr, 0, {}, {.delay = seconds, .onEnd = std::move(call)});
}

} // namespace rt
