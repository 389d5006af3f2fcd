/*
 * Joins a track, a thumb and two arrows to one position within a range. Arrows, track, wheel and
 * thumb all end in setPosition(), which clamps the value, moves the thumb at once, scrolls a
 * target field and emits a ScrollEvent. In the other direction, the field's own events call
 * readRange(), which takes over its position and range. The parts are laid out as for an upright
 * bar, and a matrix on their container turns them for the other direction.
 */
#include "runtime/controls/ScrollBar.h"

#include "runtime/display/Stage.h"

#include <algorithm>

namespace rt {

ControlClass& ScrollBar::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {{"repeatDelay", 500}, {"repeatInterval", 35}});
    return styles;
}

void ScrollBar::configUI()
{
    setFocusEnabled(false);
    parts_ = create<Container>();
    add(parts_);
    const auto part = [this](const char* name, PlainLook plain) {
        auto button = create<PartButton>(*this, name, plain);
        // Width 0 until the setSize() at the end of configUI(), which takes it as a sign to fill
        // the bar.
        button->setSize(0, standardWidth);
        parts_->add(button);
        return button;
    };
    track_ = part("track", plain::track);
    thumb_ = part("thumb", plain::box);
    upArrow_ = part("upArrow", plain::upArrow);
    downArrow_ = part("downArrow", plain::downArrow);
    track_->setY(standardWidth);

    upArrow_->onPress = [this] { scrollBySteps(1); };
    downArrow_->onPress = [this] { scrollBySteps(-1); };
    track_->onPress = {this, &ScrollBar::scrollPage};
    thumb_->on(ev::pointerDown, this, &ScrollBar::grabThumb);
    on(ev::leaveStage, this, &ScrollBar::releaseThumb);
    on(ev::wheel, this, &ScrollBar::wheelTurned);
    setSize(standardWidth, 100);
    enableParts();
}

void ScrollBar::setDirection(ScrollDirection direction)
{
    if (direction == direction_) return;
    direction_ = direction;
    // Swaps x and y, so the layout and the thumb's arithmetic work along y in both directions.
    parts_->setMatrix(upright() ? Matrix{} : Matrix{0, 1, 1, 0, 0, 0});
    setSize(height(), width());
}

// Parts that fill the bar's width still do so afterwards.
void ScrollBar::setSize(double width, double height)
{
    const double before = track_->width();
    // Must be read before the size changes, since it compares the old thickness with the old
    // width.
    const bool filled = thickness() == before || before == 0;
    Control::setSize(width, height);
    if (!filled) return;
    for (auto* part : buttons())
        if (part->width() == before) part->setWidth(thickness());
}

void ScrollBar::setEnabled(bool enabled)
{
    Control::setEnabled(enabled);
    enableParts();
}

void ScrollBar::enableParts()
{
    const bool scrolls = enabled() && highest_ > lowest_;
    for (auto* part : buttons()) part->setEnabled(scrolls);
}

// --- Range and position ---

void ScrollBar::setRange(double visible, double lowest, double highest)
{
    visible_ = std::max(0.0, visible);
    // The upper end is never below the lower one, which std::clamp in setPosition() requires.
    lowest_ = lowest;
    highest_ = std::max(lowest, highest);
    enableParts();
    invalidate("data");
    // Fits the old position to the new range: from 80 in 0–100, a range of 0–50 moves it to 50 and
    // emits a change of −30.
    setPosition(position_);
}

void ScrollBar::setPosition(double position)
{
    // std::clamp would let NaN through, and it would stay as the position.
    if (std::isnan(position)) return;
    const double before = position_;
    position_ = std::clamp(position, lowest_, highest_);
    if (position_ == before) return;
    placeThumb();
    if (const auto field = target_.lock()) {
        if (upright())
            field->setScrollV(static_cast<int>(std::lround(position_)));
        else
            field->setScrollH(static_cast<int>(std::lround(position_)));
    }
    emit(ScrollEvent(direction_, position_ - before, position_));
}

void ScrollBar::setTarget(TextField* field)
{
    if (const auto old = target_.lock()) {
        old->off(ev::scroll, this, &ScrollBar::readRange);
        old->off(ev::change, this, &ScrollBar::readRange);
    }
    target_ = field;
    if (!field) return;
    if (upright()) lineStep = 1;
    field->on(ev::scroll, this, &ScrollBar::readRange);
    field->on(ev::change, this, &ScrollBar::readRange);
    readRange();
}

void ScrollBar::readRange()
{
    const auto field = target_.lock();
    if (!field) return;
    // The field has scrolled already. Its position is taken over first, or the range would cut it.
    if (upright()) {
        // With 30 lines and a highest scroll of 21, 30 − 21 + 1 = 10 lines are in view, and the
        // range is 1–21.
        const int lines = field->lineCount() - field->maxScrollV() + 1;
        position_ = field->scrollV();
        setRange(lines, 1, field->maxScrollV());
    } else {
        position_ = field->scrollH();
        setRange(field->width(), 0, field->maxScrollH());
    }
}

// --- Pointer ---

void ScrollBar::scrollPage()
{
    const double page = pageStep > 0 ? pageStep : visible_;
    const double pointer = pointerAlong();
    // Nothing happens where the pointer is on the thumb, so paging with the track held stops once
    // the thumb has reached the pointer.
    if (pointer < thumb_->y())
        setPosition(position_ - page);
    else if (pointer >= thumb_->y() + thumb_->height())
        setPosition(position_ + page);
}

void ScrollBar::grabThumb()
{
    if (!thumb_->enabled() || !stage()) return;
    // Where the thumb was gripped; without it the thumb's top would jump to the pointer at the
    // first move.
    grip_ = pointerAlong() - thumb_->y();
    stage()->on(ev::pointerMove, this, &ScrollBar::dragThumb, {.capture = true});
    stage()->on(ev::pointerUp, this, &ScrollBar::releaseThumb, {.capture = true});
}

void ScrollBar::dragThumb()
{
    const double way = track_->height() - thumb_->height();
    if (way <= 0) return;
    // With the track at 16 and 100 long, a thumb of 20 and a grip of 10, the pointer at 66 gives
    // (66 − 10 − 16) / 80 = 0.5, the middle of the range. Values outside 0–1 are cut by
    // setPosition().
    const double part = (pointerAlong() - grip_ - track_->y()) / way;
    setPosition(lowest_ + part * (highest_ - lowest_));
}

void ScrollBar::releaseThumb()
{
    if (!stage()) return;
    stage()->off(ev::pointerMove, this, &ScrollBar::dragThumb, true);
    stage()->off(ev::pointerUp, this, &ScrollBar::releaseThumb, true);
}

void ScrollBar::wheelTurned(PointerEvent& event)
{
    if (!enabled()) return;
    scrollBySteps(event.delta);
    // Stopped even at the end of the range, so the wheel doesn't go on to scroll something around
    // the bar.
    event.stop();
}

// --- Drawing ---

void ScrollBar::draw()
{
    // The parts look up their pictures in the bar's styles, but a change there marks only the bar.
    if (isInvalid("styles"))
        for (auto* part : buttons()) part->invalidate("styles");
    drawLayout();
    Control::draw();
}

void ScrollBar::drawLayout()
{
    constexpr double shortestThumb = 13;

    // In a bar too short for both arrows, the lower one stays below the upper and sticks out at
    // the end.
    downArrow_->setY(std::max(upArrow_->height(), length() - downArrow_->height()));
    track_->setHeight(std::max(0.0, downArrow_->y() - track_->y()));
    const double all = visible_ + highest_ - lowest_;
    // 100 visible with a range of 0–300 gives 100 / 400, so on a track of 68 the thumb is 17 long.
    const double part = all > 0 ? visible_ / all : 1;
    thumb_->setHeight(std::max(shortestThumb, std::round(track_->height() * part)));
    thumb_->setVisible(highest_ > lowest_ && thumb_->height() <= track_->height());
    placeThumb();
}

void ScrollBar::placeThumb()
{
    const double part = highest_ > lowest_ ? (position_ - lowest_) / (highest_ - lowest_) : 0;
    thumb_->setY(track_->y() + std::round(part * std::max(0.0, track_->height() - thumb_->height())));
}

} // namespace rt
