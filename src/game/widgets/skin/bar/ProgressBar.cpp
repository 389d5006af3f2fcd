/*
 * Shows progress by resizing clip_, the mask over the whole picture, so progress doesn't stretch
 * the picture itself. The bar with a description places its two labels anew after each change of
 * text or visibility.
 */
#include "game/widgets/skin/bar/ProgressBar.h"

#include "game/core/common/display.h"
#include "runtime/base/numbers.h"

#include <algorithm>

namespace skin {

void ProgressBar::configChildren()
{
    fill_ = part<Image>(*this, "EXPProgress");
    label_ = skin::child<Label>(*this, "EXPTxt");
    if (label_) originalColor_ = label_->textColor();
    fullWidth_ = toInt32(fill_->width());
    clip_->move(fill_->x(), fill_->y());
    add(clip_);
    fill_->setMask(clip_.get());
    // A width in pixels, not percent: with a fullWidth_ of 200, progress() starts at 0.5.
    show(1);
}

void ProgressBar::setProgress(double percent)
{
    // Not-a-number, which comes of a total of 0, shows as 0.
    show(percent > 0 ? std::min(percent, 100.0) * fullWidth_ / 100 : 0);
}

void ProgressBar::show(double width)
{
    shown_ = width;
    hitArea(clip_->graphics(), {0, 0, width, fill_->height()});
}

void FormatProgeressBar::configChildren()
{
    ProgressBar::configChildren();
    description_ = part<Label>(*this, "EXPdescribe");
}

void FormatProgeressBar::setText(std::string_view text)
{
    ProgressBar::setText(text);
    place();
}

void FormatProgeressBar::setHtmlText(std::string_view markup)
{
    ProgressBar::setHtmlText(markup);
    place();
}

void FormatProgeressBar::enableDesLabel(bool shown)
{
    description_->setVisible(shown);
    place();
}

// Needs the label "EXPTxt". With 200 pixels of room, a description of 57 and a value of 40, both
// and the gap take 100, so they start at 50 and 110.
void FormatProgeressBar::place()
{
    constexpr int gap = 3;
    const double value = label()->textWidth();
    const double room = skin()->width;
    if (!description_->visible()) return label()->setX(halfDown(room - value));
    const double text = description_->textWidth();
    description_->setX(halfDown(room - toInt32(value + text + gap)));
    label()->setX(description_->x() + text + gap);
}

} // namespace skin
