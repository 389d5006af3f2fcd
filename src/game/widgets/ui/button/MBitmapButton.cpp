/*
 * Shows a button's states by swapping whole pictures in a single bitmap view. Pointer handlers
 * mostly pass their picture to follow(), which a selected button overrides to keep its own. The
 * task button calls showPicture() directly and shifts itself and its overlay from positions that
 * init() has set.
 */
#include "game/widgets/ui/button/MBitmapButton.h"

#include "runtime/base/lists.h"

namespace ui {

// Replaces the clip wrapper of the base class, so source_ may be a bitmap here.
Ref<DisplayObject> MBitmapButton::createAsset()
{
    return create<BitmapView>(normal());
}

void MBitmapButton::setSource(const Ref<Bitmap>& picture)
{
    source_ = picture;
    showPicture(picture.get());
}

// Does nothing before init(), when there is no view yet; a picture set by then is picked up from
// source_ in createAsset().
void MBitmapButton::showPicture(Bitmap* picture)
{
    if (auto* view = cast<BitmapView>(asset_)) view->setBitmap(picture);
}

// --- MBitmapButton4 ---

MBitmapButton4::MBitmapButton4(const Ref<Bitmap>& normal, Ref<Bitmap> over, Ref<Bitmap> down, Ref<Bitmap> selected)
    : MBitmapButton3(normal, std::move(over), std::move(down)), selectedPicture_(selected ? std::move(selected) : down_)
{
}

// Deselecting shows the normal picture even under the pointer, until the next pointer event.
void MBitmapButton4::setSelected(bool selected)
{
    if (changed(selected_, selected)) showPicture(selected ? selectedPicture_.get() : normal());
}

void MBitmapButton4::setTextFilter(Filters filters)
{
    if (label_) label_->setFilters(std::move(filters));
}

void MBitmapButton4::follow(Bitmap* picture)
{
    if (!selected_) showPicture(picture);
}

// --- MBitmapButtonTask ---

MBitmapButtonTask::MBitmapButtonTask(const Ref<Bitmap>& normal, Ref<Bitmap> over, double x, double y,
                                     Ref<DisplayObject> overlay)
    : MBitmapButton2(normal, std::move(over)), home_{x, y}, steady_(create<BitmapView>(over_)),
      overlay_(std::move(overlay))
{
}

// size_ is kept from the normal picture, so later centring doesn't depend on the picture then
// shown.
void MBitmapButtonTask::init()
{
    MBitmapButton2::init();
    size_ = {asset_->width(), asset_->height()};
    move(home_);
    steady_->setVisible(false);
    add(steady_);
    if (!overlay_) return;
    overlay_->setX((size_.x - overlay_->width()) / 2);
    centreOverlay();
    overlay_->setTakesPointer(false);
    add(overlay_);
}

void MBitmapButtonTask::centreOverlay()
{
    if (overlay_) overlay_->setY((size_.y - overlay_->height()) / 2);
}

// The overlay is a child and already moves with the button; its own shift comes on top.
void MBitmapButtonTask::sink(int pixels)
{
    setY(y() + pixels);
    if (overlay_) overlay_->setY(overlay_->y() + pixels);
}

// Sets fixed positions instead of calling sink(−1), so it is right with or without a press before
// it.
void MBitmapButtonTask::outHandler()
{
    showPicture(normal());
    setY(home_.y);
    centreOverlay();
}

void MBitmapButtonTask::downHandler()
{
    showPicture(normal());
    sink(1);
}

void MBitmapButtonTask::upHandler()
{
    showPicture(over_.get());
    sink(-1);
}

} // namespace ui
