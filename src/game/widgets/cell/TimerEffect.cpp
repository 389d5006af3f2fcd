/*
 * Draws a dark sector that shrinks in 360 steps as time runs out. setTime() sets the duration and
 * begin() joins the tick manager; update() then reports whole seconds through change events and
 * redraws when the step changes. stop() clears the drawing and emits complete, whether the time
 * ran out or not.
 */
#include "game/widgets/cell/TimerEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Geometry.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr int steps = 360;
constexpr double radius = 31.5; // the same for every area
constexpr double degree = std::numbers::pi / 180;

double now()
{
    return static_cast<double>(clock::millis());
}

} // namespace

TimerEffect::TimerEffect(double time, const Rect& rect)
    : centre_{rect.width / 2, rect.height / 2}, stepTime_(std::ceil(time / steps))
{
    setWindow(Rect{0, 0, rect.width, rect.height});
    move(rect.x, rect.y);
}

void TimerEffect::begin(double time)
{
    if (disposed_) return;
    // A positive argument is the moment of the start on the clock, not a duration.
    startTime_ = time > 0 ? time : now();
    running_ = true;
    api().tickManager->addTick(this);
}

void TimerEffect::stop()
{
    const Ref<TimerEffect> held(this);
    if (std::exchange(running_, false)) api().tickManager->removeTick(this);
    // -1 matches no count or step, so the next run reports and draws at its first update.
    lastCount_ = drawnStep_ = -1;
    graphics().clear();
    emit(ev::complete);
}

void TimerEffect::setTime(double value)
{
    if (value == leftTime_) return;
    const Ref<TimerEffect> held(this);
    if (running_) stop();
    // Rounded up, so the sector may outlast the time slightly: 10000 ms gives steps of 28 ms,
    // 10080 in all.
    stepTime_ = std::ceil(value / steps);
    leftTime_ = totalTime_ = value;
}

void TimerEffect::update(int, double)
{
    const double elapsed = now() - startTime_;
    leftTime_ = totalTime_ - elapsed;
    if (changed(lastCount_, std::max(toInt32(std::ceil(leftTime_ / 1000)), 0))) emit(ev::change);
    // A listener to the change may have called stop().
    if (!running_) return;

    // With a time of 0 the whole sector stays dark until stop().
    const double step = stepTime_ > 0 ? std::trunc(elapsed / stepTime_) : 0;
    if (step >= steps)
        stop();
    else if (step >= 0 && changed(drawnStep_, toInt32(step)))
        drawStep(drawnStep_);
}

void TimerEffect::drawStep(int step)
{
    const auto at = [this](double angle, double distance) { return Geometry::getNextPoint(centre_, angle, distance); };
    const int sweep = steps - step;
    // Splits the arc into parts of at most 45 degrees: a sweep of 100 gives 144 / 45 = 3. The
    // sweep is at least 1 here, so there is always a part to divide by.
    const int parts = (sweep + 44) / 45;
    const double part = sweep * degree / parts;
    double angle = (270 + step) * degree;

    auto& g = graphics();
    g.clear();
    g.fill(0, 0.5);
    g.moveTo(centre_.x, centre_.y);
    const Point start = at(angle, radius);
    g.lineTo(start.x, start.y);
    for (int i = 0; i < parts; ++i) {
        // The control point lies where the tangents at both ends of the part meet, which keeps the
        // curve close to the circle.
        const Point control = at(angle + part / 2, radius / std::cos(part / 2));
        angle += part;
        const Point end = at(angle, radius);
        g.curveTo(control.x, control.y, end.x, end.y);
    }
    g.endFill();
}

void TimerEffect::dispose()
{
    // Set before stop(), so a listener to complete that calls begin() cannot start it again.
    if (std::exchange(disposed_, true)) return;
    const Ref<TimerEffect> held(this);
    stop();
    removeFromParent();
}
