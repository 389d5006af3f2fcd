/*
 * Scrolls the target by moving its y between origin_ and origin_ minus hidden(). Control runs in
 * two directions: update() starts from the target's place and puts the thumb where it belongs,
 * while the arrows, track, wheel and drag move the thumb and let follow() work out the target's
 * place. Both rely on range_ and viewHeight_, which must be measured first.
 */
#include "game/widgets/skin/bar/ScrollBar.h"

#include "game/core/common/display.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/numbers.h"

#include <algorithm>
#include <cmath>

namespace skin {

void ScrollBar::configChildren()
{
    arrowUp_ = part<Button>(*this, "arrowUp");
    arrowDown_ = part<Button>(*this, "arrowDown");
    track_ = part<Component>(*this, "track");
    thumb_ = skin::child<Button>(*this, "thumb");
    resizesThumb_ = !thumb_;
    if (resizesThumb_) thumb_ = part<Button>(*this, "scrollThumb");
    thumbIcon_ = skin::child<Image>(*this, "thumbIcon");
    for (auto* button : {arrowUp_.get(), arrowDown_.get(), thumb_.get(), cast<Button>(track_)})
        if (button) button->useButtonDefaultStyle = true;

    measureRange();
    thumb_->setVisible(false);
    thumb_->setY(range_.y);
    viewHeight_ = arrowDown_->y() + arrowDown_->height() - arrowUp_->y();
}

// Covers the thumb's top edge, so its height is taken off: between arrows at 16 and 184, a thumb
// of 40 gets 16 to 144. The limit of 0 keeps the range from turning over when the thumb is higher
// than the track.
void ScrollBar::measureRange()
{
    const double top = arrowUp_->y() + arrowUp_->height();
    range_ = {thumb_->x(), top, thumb_->width(), std::max(arrowDown_->y() - top - thumb_->height(), 0.0)};
}

void ScrollBar::setTarget(DisplayObject* target)
{
    target_ = target;
    target->parent()->add(mask_);
    target->parent()->addAt(catcher_, target->parent()->indexOf(target));

    arrowUp_->on(ev::click, this, &ScrollBar::stepUp);
    arrowDown_->on(ev::click, this, &ScrollBar::stepDown);
    track_->on(ev::click, this, &ScrollBar::trackClicked);
    thumb_->on(ev::pointerDown, this, &ScrollBar::grabThumb);

    // With the target's own y as origin_, the first update() leaves it in place. That call also
    // puts mask_ at the bar's top, which is read below.
    origin_ = toInt32(target->y());
    update();
    origin_ = toInt32(mask_->y()); // from now on the top edge of the bar, wherever the target was before
}

double ScrollBar::hidden() const
{
    return target_ ? std::max(target_->height() - viewHeight_, 0.0) : 0;
}

void ScrollBar::update()
{
    if (!target_ || !target_->parent()) return;
    // Brings back a target that has shrunk: with origin_ 10 and y -290, a hidden() of 100 moves it
    // to -90.
    target_->setY(hidden() == 0 ? origin_ : std::max(target_->y(), origin_ - hidden()));
    placeWindow();

    const int whole = toInt32(track_->height());
    // A track of 160 and a target of 400 give a thumb of 64.
    const int share = hidden() == 0 ? whole : toInt32(whole * whole / target_->height());
    const bool scrolls = share < whole;
    thumb_->setVisible(scrolls);
    takeWheel(scrolls);
    if (scrolls)
        setVisible(true);
    else if (mode == MODE_HIDE_BAR)
        setVisible(false);
    if (!scrolls) return;
    if (resizesThumb_) {
        // The thumb's new height changes its range, so measure again before placeThumb() uses it.
        thumb_->setHeight(share);
        measureRange();
    }
    placeThumb();
}

void ScrollBar::placeWindow()
{
    auto* space = target_->parent();
    const double top = parent() == space ? y() : space->fromStage(toStage({})).y;
    for (const auto& window : {mask_, catcher_}) {
        hitArea(window->graphics(), {0, 0, std::trunc(target_->width()), std::trunc(viewHeight_)});
        window->move(target_->x(), top);
    }
    target_->setMask(mask_.get());
}

void ScrollBar::placeThumb()
{
    // Never divides by 0, as update() returns earlier when nothing is hidden. A position above the
    // top gives a ratio below 0, which the clamp turns into the top of the range.
    const double ratio = (origin_ - target_->y()) / hidden();
    thumb_->setY(std::clamp<double>(toInt32(range_.y + range_.height * ratio), range_.y, range_.bottom()));
    if (!thumbIcon_) return;
    if (thumbIcon_->parent() != thumb_.get()) thumb_->add(thumbIcon_);
    ui::centreIn(*thumbIcon_, {0, 0, thumb_->width(), thumb_->height()});
}

// --- By the caller ---

void ScrollBar::setScrollPosition(int position)
{
    if (!target_) return;
    target_->setY(origin_ - position);
    update();
}

void ScrollBar::scrollToRatio(double ratio)
{
    setScrollPosition(toInt32(hidden() * ratio));
}

void ScrollBar::setHeight(double height)
{
    const double track = height - arrowUp_->height() - arrowDown_->height();
    track_->setHeight(track);
    arrowDown_->setY(track_->y() + track);
    measureRange();
    viewHeight_ = height;
}

// --- By the player ---

void ScrollBar::moveThumb(double y)
{
    thumb_->setY(y);
    follow();
}

void ScrollBar::follow()
{
    if (!target_) return;
    const double ratio = range_.height == 0 ? 0 : (thumb_->y() - range_.y) / range_.height;
    // Rounds up, so the target's bottom end can't rise above the window's.
    target_->setY(std::ceil(origin_ - hidden() * ratio));
}

void ScrollBar::step(int pixels)
{
    moveThumb(std::clamp(toInt32(thumb_->y() + pixels), toInt32(range_.y), toInt32(range_.bottom())));
}

void ScrollBar::takeWheel(bool take)
{
    if (take) {
        target_->on(ev::wheel, this, &ScrollBar::wheelTurned, {.capture = true});
        catcher_->on(ev::wheel, this, &ScrollBar::wheelTurned);
    } else {
        target_->off(ev::wheel, this, &ScrollBar::wheelTurned, true);
        catcher_->off(ev::wheel, this, &ScrollBar::wheelTurned);
    }
}

void ScrollBar::wheelTurned(PointerEvent& event)
{
    event.stopNow();
    // A delta of 3 moves the thumb, not the target, by 8 pixels.
    const int pixels = 5 + std::abs(event.delta);
    step(event.delta > 0 ? -pixels : pixels);
}

void ScrollBar::trackClicked(PointerEvent& event)
{
    // Centres the thumb on the pointer: a click at 100 puts a thumb of 40 at 80.
    const double wanted = fromStage(event.stagePoint).y - halfDown(thumb_->height());
    moveThumb(std::max<double>(toInt32(std::min(wanted, range_.bottom())), range_.y));
}

void ScrollBar::dispose()
{
    drag_->stop();
    // The target may outlive the bar, so it must lose the mask and the listener. Clearing target_
    // makes a second call skip this.
    if (const auto target = std::exchange(target_, nullptr)) {
        target->setMask(nullptr);
        target->off(ev::wheel, this, &ScrollBar::wheelTurned, true);
        mask_->removeFromParent();
        catcher_->removeFromParent();
    }
    Container::dispose();
}

} // namespace skin
