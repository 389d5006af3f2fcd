/*
 * Shows a downloaded picture as a button and marks its state with filters. Pictures come and go
 * through setUrl() alone, which clears the view before held_ loads or releases anything; dispose()
 * passes it an empty address.
 */
#include "game/widgets/skin/PicButton.h"

#include "game/widgets/skin/Button.h"
#include "runtime/event/types.h"

namespace skin {

PicButton::PicButton(std::string url)
{
    add(picture_);
    setHandCursor(true);
    // Disabled buttons ignore the pointer here, or the glow would replace the filter that
    // setEnabled() has set.
    on(ev::rollOver, [this] {
        if (enabled()) picture_->setFilters(Button::overFilter());
    });
    on(ev::rollOut, [this] {
        if (enabled()) picture_->setFilters({});
    });
    setUrl(std::move(url));
}

void PicButton::setUrl(std::string url)
{
    url_ = std::move(url);
    picture_->setBitmap(nullptr); // lets held_ free the old picture
    if (url_.empty())
        held_.release();
    else
        held_.load(url_, [this](const Ref<Bitmap>& picture) { picture_->setBitmap(picture); });
}

void PicButton::setEnabled(bool enabled)
{
    Container::setEnabled(enabled);
    picture_->setFilters(enabled ? Filters{} : Button::disabledFilter());
}

void PicButton::setWidth(double width)
{
    picture_->setWidth(width);
}

void PicButton::setHeight(double height)
{
    picture_->setHeight(height);
}

void PicButton::dispose()
{
    setUrl({});
    Container::dispose();
}

} // namespace skin
