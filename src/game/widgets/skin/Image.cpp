/*
 * Shows the picture that a node gives for the current state. setSkin() leads to setState(), which
 * places the object and calls the virtual show(). Image scales one bitmap to the state's box,
 * while ScaleImage asks the cache for a bitmap of the exact size.
 */
#include "game/widgets/skin/Image.h"

#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "runtime/base/numbers.h"

namespace skin {

void Image::setSkin(NodeRef node)
{
    skin_ = needed(std::move(node));
    setName(skin_->name);
    setState("normal");
}

void Image::setState(std::string_view name)
{
    const Look* look = skin_ ? skin_->state(name) : nullptr;
    if (!look) return;
    state_ = name;
    move(skin_->x + look->box.x, skin_->y + look->box.y);
    show(*look);
}

void Image::show(const Look& look)
{
    const auto picture = BitmapDataCache::getBitmapData(look.link);
    setPicture(picture, {look.box.width, look.box.height});
    // A picture 100 wide in a box 50 wide gets an own scale of 0.5.
    ownScale_ = picture ? Point{look.box.width / picture->width(), look.box.height / picture->height()} : Point{1, 1};
    setScaleX(ownScale_.x);
    setScaleY(ownScale_.y);
}

void Image::changeState(std::string_view name)
{
    // Must be read before setState() overwrites both scales. With an own scale of 0.5 and a
    // current scale of 1, the factor is 2; if the new state's own scale is 0.8, the result is 1.6.
    const Point factor{scaleX() / ownScale_.x, scaleY() / ownScale_.y};
    setState(name);
    setScaleX(ownScale_.x * factor.x);
    setScaleY(ownScale_.y * factor.y);
}

void Image::setPicture(const Ref<Bitmap>& picture, Point room)
{
    room_ = room;
    setBitmap(picture);
    contentChanged();
}

Rect Image::ownBounds() const
{
    return bitmap() ? BitmapView::ownBounds() : Rect{0, 0, room_.x, room_.y};
}

void ScaleImage::setSize(double width, double height)
{
    // scale_ stays as it is, so the next state is sized from its box and scale_, not from a size
    // set here.
    const Look* look = this->look();
    if (!look) return;
    // A size that was computed back from its own scale may lie a hair below the whole number.
    constexpr double hair = 1e-6;
    // Going through the scale, 100 may come back as 99.9999999999, which would be cut to 99.
    const int wide = toInt32(width + hair);
    const int high = toInt32(height + hair);
    setPicture(BitmapDataCache::getScaleBitmapData(look->link, wide, high, skin()->insets),
               {static_cast<double>(wide), static_cast<double>(high)});
}

void ScaleImage::show(const Look& look)
{
    setSize(look.box.width * scale_.x, look.box.height * scale_.y);
}

void ScaleImage::setWidth(double width)
{
    // Goes through the scale so that the factor carries over to other states: 100 on a box 50 wide
    // stores 2. An unchanged width skips the redraw.
    if (look() && width != this->width()) setScaleX(width / look()->box.width);
}

void ScaleImage::setHeight(double height)
{
    if (look() && height != this->height()) setScaleY(height / look()->box.height);
}

void ScaleImage::setScaleX(double scale)
{
    scale_.x = scale;
    if (look()) setSize(look()->box.width * scale, height());
}

void ScaleImage::setScaleY(double scale)
{
    scale_.y = scale;
    if (look()) setSize(width(), look()->box.height * scale);
}

} // namespace skin
