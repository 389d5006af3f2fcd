/*
 * Moves a knob along a track and masks the track to match. A drag moves the knob itself, so
 * value() works the number out from the knob's place, the reverse of setValue().
 */
#include "game/widgets/skin/bar/Slider.h"

#include "game/core/common/display.h"
#include "runtime/base/numbers.h"

namespace skin {

void Slider::configChildren()
{
    btn_ = part<Button>(*this, "btn");
    track_ = part<Image>(*this, "track");
    mask_->setName("mask");
    mask_->move(track_->x(), track_->y());
    track_->setMask(mask_.get());
    add(mask_);
    btn_->on(ev::pointerDown, this, &Slider::grab);
    setValue(value_);
}

Rect Slider::range() const
{
    // With a track at 10 of width 100, a knob of 20 and an offset of 5, the left edge runs from 5
    // to 95. The height of 0 keeps the drag level.
    return {track_->x() - boundOffset_, btn_->y(), track_->width() - btn_->width() + 2 * boundOffset_, 0};
}

double Slider::value()
{
    return value_ = (btn_->x() - range().x) / range().width;
}

void Slider::setValue(double value)
{
    value_ = value;
    btn_->setX(range().x + value * range().width);
    showFill();
}

void Slider::setBoundOffset(double pixels)
{
    boundOffset_ = pixels;
    setValue(value_);
}

// Shows the track up to the middle of the knob.
void Slider::showFill()
{
    hitArea(mask_->graphics(), {0, 0, btn_->x() + halfDown(btn_->width()) - track_->x(), track_->height()});
}

void Slider::dragged()
{
    showFill();
    emit(ev::change);
}

void Slider::dispose()
{
    drag_->stop();
    Container::dispose();
}

} // namespace skin
