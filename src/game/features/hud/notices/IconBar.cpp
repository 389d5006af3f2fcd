/*
 * Groups waiting notices into icons and lays the icons out in a row. A record comes in through
 * put() and goes by removal, with its whole icon, or by expiry in update(). After a removal the
 * bar drops the icons left without records, moves the others together and, if none is left, stops
 * its tick and emits the update event. An icon works without its picture at first; the button and
 * the place of the number follow when the picture arrives.
 */
#include "game/features/hud/notices/IconBar.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

// --- BaseIcon ---

BaseIcon::BaseIcon(std::string_view pictureName)
    : pictureName_(pictureName),
      label_(create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE_11, TextField::AutoSize::right))
{
}

BaseIcon::~BaseIcon() = default;

void BaseIcon::init()
{
    setHandCursor(true);
    hitArea(graphics(), {0, 0, 50, 50}); // it can be clicked before its picture is in
    add(label_);
    on(ev::click, this, &BaseIcon::onClickIcon);
    // The callback holds a bare `this`, so it must not run once the icon is gone. That is why
    // dispose() releases picture_ first.
    picture_.load(api().pathManager->getOtherIconPath(pictureName_),
                  [this](const Ref<Bitmap>& picture) { showPicture(picture); });
}

void BaseIcon::showPicture(const Ref<Bitmap>& picture)
{
    // Clears the area that init() drew for clicks, because the button takes over from here. The
    // button goes in at index 0, under the number.
    graphics().clear();
    button_ = create<ui::MBitmapButton>(picture, std::nullopt);
    addAt(button_, 0);
    // Needed for a number that was set before the picture came: placeNumber() does nothing without
    // a button.
    placeNumber();
}

void BaseIcon::addData(Ref<BaseIconData> record)
{
    records_.push_back(std::move(record));
    setNumLab(static_cast<int>(records_.size()));
}

bool BaseIcon::removeData(const BaseIconData* record)
{
    // Compares addresses, not contents. An equal record in another object isn't found.
    const auto found = std::find(records_.begin(), records_.end(), record);
    if (found == records_.end()) return false;
    removeDataAt(static_cast<size_t>(found - records_.begin()));
    return true;
}

void BaseIcon::removeDataAt(size_t index)
{
    // An index past the end removes nothing, so removeDataAt(0) may be called on an empty icon.
    if (index < records_.size()) records_.erase(records_.begin() + static_cast<ptrdiff_t>(index));
    setNumLab(static_cast<int>(records_.size()));
}

void BaseIcon::setNumLab(int number)
{
    number_ = number;
    label_->setText(number > 0 ? std::to_string(number) : "");
    placeNumber();
}

void BaseIcon::setNumVisible(bool visible)
{
    label_->setVisible(visible);
}

void BaseIcon::placeNumber()
{
    // Keeps the number 2 from the right and bottom edges. With a button 50 wide and a label 12
    // wide, x is 50 - 12 - 2 = 36. A longer number starts further left, so this runs after every
    // change of the text.
    if (button_) label_->move(button_->width() - label_->width() - 2, button_->height() - label_->height() - 2);
}

void BaseIcon::dispose()
{
    picture_.release();
    off(ev::click, this, &BaseIcon::onClickIcon);
    ui::disposePart(button_);
    removeFromParent();
}

// --- IconBar ---

IconBar::IconBar(double iconWidth, double iconHeight, double gap, int iconsShown) : pitch_(iconWidth + gap)
{
    // With icons 50 wide and a gap of 2.5 the pitch is 52.5, and five icons make a window 262.5
    // wide.
    setWindow(Rect{0, 0, pitch_ * iconsShown, iconHeight});
}

void IconBar::put(const Ref<BaseIcon>& icon, Ref<BaseIconData> record)
{
    icon->addData(std::move(record));
    if (!holds(icons_, icon)) {
        // Set before the icon joins icons_, so that the width counts only the icons before it.
        // With a pitch of 52.5 the third icon lands at 105.
        icon->setX(allIconsWidth());
        icons_.push_back(icon);
        add(icon);
    }
    if (icons_.size() != 1) return;
    api().tickManager->addTick(this);
    bus::common().emit(CommonModuleEvent::UPDATE_SET_ICON_BAR);
}

void IconBar::removeData(const BaseIconData* record)
{
    for (const auto& icon : icons_)
        if (icon->removeData(record)) break;
    dropEmptyIcons();
    announceIfEmpty();
}

void IconBar::removeIcon(BaseIcon* icon)
{
    // An icon that has left the bar already is ignored, so a late or repeated call does no harm.
    // The call to drop() makes a temporary Ref, which keeps the icon alive until it has been
    // disposed of.
    if (!holds(icons_, icon)) return;
    drop(icon);
    announceIfEmpty();
}

void IconBar::update(int, double)
{
    const int64_t now = clock::millis();
    // After a scan at 5000, a tick at 5999 returns here and one at 6000 scans again.
    if (lastScan_ + 1000 > now) return;
    lastScan_ = now;
    // Goes through the records from the back, so an erasure shifts only those already checked.
    // Empty icons are dropped after the loop, because drop() changes icons_.
    for (const auto& icon : icons_)
        for (size_t i = icon->dataList().size(); i-- > 0;)
            if (icon->dataList()[i]->expired(now)) icon->removeDataAt(i);
    dropEmptyIcons();
    announceIfEmpty();
}

void IconBar::drop(const Ref<BaseIcon>& icon)
{
    std::erase(icons_, icon);
    icon->dispose();
    for (size_t i = 0; i < icons_.size(); ++i) icons_[i]->setX(pitch_ * static_cast<double>(i));
}

void IconBar::dropEmptyIcons()
{
    // Works on a copy, since drop() erases from icons_ and goes on using the reference it was
    // given.
    for (const auto& icon : std::vector(icons_))
        if (icon->dataList().empty()) drop(icon);
}

void IconBar::announceIfEmpty()
{
    if (!icons_.empty()) return;
    api().tickManager->removeTick(this);
    bus::common().emit(CommonModuleEvent::UPDATE_SET_ICON_BAR);
}
