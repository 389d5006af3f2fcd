/*
 * Lets the user change a number by two buttons or by typing. The number is stored only as the text
 * of the field, which both ways read, limit and write back before they emit VALUE_CHANGED. Each
 * change of size or format goes through invalidate(), which makes the frame anew and places the
 * parts around it.
 */
#include "game/widgets/ui/bar/NumberBar.h"

#include "game/core/common/display.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/numbers.h"

namespace ui {

namespace {

constexpr double lowestFrame = 17;

} // namespace

NumberBar::NumberBar(double bgWidth, int maxChars, int minNum, int maxNum, int defaultValue, int stepValue)
    : stepValue(stepValue), minNum(minNum), maxNum(maxNum), minus_(create<MCacheStep1Btn>(0)),
      plus_(create<MCacheStep1Btn>(1)),
      field_(staticText(formatWith(textFormat(12, 0xFFFFFF), {.bold = true, .align = Align::centre})))
{
    for (const auto& button : {minus_, plus_}) {
        button->on(ev::click, this, &NumberBar::pressed);
        add(button);
    }
    field_->setRestrict("0-9");
    field_->setMaxChars(maxChars);
    field_->on(ev::change, this, &NumberBar::typed);
    add(field_);
    // The buttons must exist by now, since their height sets that of the frame and the layout
    // starts from them.
    setBgSize(bgWidth, minus_->height());
    setValue(defaultValue);
}

NumberBar::~NumberBar() = default;

int NumberBar::value() const
{
    return numberIn(*field_);
}

void NumberBar::setIsInputType(bool input)
{
    field_->setInput(input);
    field_->setSelectable(input);
    field_->setTakesPointer(input);
}

void NumberBar::setSize(double width, double height)
{
    if (minus_) setBgSize(width - plus_->width() - minus_->width(), std::max(height, minus_->height()));
}

void NumberBar::setBgSize(double width, double height)
{
    frameSize_ = {std::max(width, 0.0), std::max(height, lowestFrame)};
    invalidate();
}

void NumberBar::setFormat(const TextFormat& format)
{
    setWholeFormat(*field_, format);
    invalidate();
}

void NumberBar::invalidate()
{
    if (!minus_) return; // disposed
    minus_->setX(0);
    disposePart(frame_);
    // A width of 0 means no frame; the plus button and the field then stay where they were.
    if (frameSize_.x == 0) return;
    frame_ = BackgroundUtils::setBackground({{BackgroundType::NEW_BORDER_TEXT, {0, 0, frameSize_.x, frameSize_.y}}});
    addAt(frame_, 0);

    // The lower of the two is centred on the higher. Buttons of 21 beside a frame of 17 differ by
    // 4, so the frame moves down by 2; with a frame of 25 the buttons do.
    const double higher = minus_->height() - frame_->height();
    minus_->setY(halfDown(std::max(-higher, 0.0)));
    // Each button overlaps the frame by one pixel.
    frame_->move(minus_->width() - 1, halfDown(std::max(higher, 0.0)));
    plus_->move(frame_->x() + frame_->width() - 1, minus_->y());
    setBox(*field_, {frame_->x() + 1, frame_->y() + 1, frame_->width() - 2, frame_->height() - 2});
}

void NumberBar::pressed(Event& event)
{
    const bool upwards = event.currentTarget() == plus_.get();
    const int64_t before = value();
    // The sum is made in 64 bits, so it can't overflow near the limits of int. With a step of 5
    // and a maximum of 99, a press at 98 gives 99, and only the next press reports the limit.
    const int64_t after =
        upwards ? std::min<int64_t>(maxNum, before + stepValue) : std::max<int64_t>(minNum, before - stepValue);
    field_->setText(numberText(after));
    if (after != before) emit(DataEvent(NumberBarEvent::VALUE_CHANGED));
    tell(upwards, after == before);
}

void NumberBar::typed()
{
    // Must be read before setValue() puts a number into the field.
    const bool emptied = field_->text().empty();
    const int typed = value();
    // Listeners are told before the number is corrected: after typing 150 with a maximum of 99,
    // value() still gives 150 in CLICK_BTN, but 99 in VALUE_CHANGED.
    if (typed > maxNum || typed < minNum) tell(typed > maxNum, true);
    setValue(std::min(std::max(typed, minNum), maxNum));
    if (emptied) field_->selectAll(); // the next digit then replaces the number
    emit(DataEvent(NumberBarEvent::VALUE_CHANGED));
}

void NumberBar::tell(bool upwards, bool isLimit)
{
    emit(DataEvent(NumberBarEvent::CLICK_BTN, record({{"type", upwards ? 1 : 2}, {"isLimit", isLimit}})));
}

void NumberBar::dispose()
{
    field_->off(ev::change, this, &NumberBar::typed);
    // An empty minus_ also marks the bar as disposed, which turns setSize() and invalidate() into
    // no-ops. The field is kept, so value() still works.
    disposePart(minus_);
    disposePart(plus_);
    disposePart(frame_);
}

} // namespace ui
