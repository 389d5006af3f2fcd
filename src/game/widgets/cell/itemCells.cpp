/*
 * Implements item cells in three layers: cells bound to an owned item, cells that take a
 * background from their owner, and template cells with a count and a level. An owned item supplies
 * the quality, the tip and the drag data, while its template goes through setInfo() for the
 * picture. Parts that must lie above the picture are added again in createPicComplete(), since a
 * picture can arrive long after the cell was filled. Each dispose() lets go of its own parts first
 * and calls the base class last.
 */
#include "game/widgets/cell/itemCells.h"

#include "game/core/common/display.h"
#include "game/core/common/types/CategoryType.h"
#include "game/features/item/ItemInfo.h"
#include "game/widgets/ui/background/CellCaches.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

// --- Items ---

BaseItemInfoCell::BaseItemInfoCell(const ILayerInfo* info, bool showLoading, bool autoDisposeLoader, int fillBg,
                                   const Rect& figureBound)
    : BaseCell(info, showLoading, autoDisposeLoader, fillBg, figureBound)
{
}

BaseItemInfoCell::~BaseItemInfoCell() = default;

void BaseItemInfoCell::setItemInfo(const Ref<ItemInfo>& item)
{
    // Listeners to contentLeaves() may drop the last outside reference to the cell. This one keeps
    // it alive to the end of the method.
    const Ref<BaseItemInfoCell> held(this);
    // A copy, because `item` may refer to a variable that those listeners change.
    const Ref<ItemInfo> next = item;
    // Each update brings a new record of the same item.
    if (itemInfo_ && (!next || next->itemId != itemInfo_->itemId)) contentLeaves();
    // A new record of the same item gets here without ending a drag, and still replaces the old
    // one.
    if (changed(itemInfo_, next)) setInfo(itemInfo_ ? itemInfo_->getTemplate() : nullptr);
}

Value BaseItemInfoCell::getSourceData() const
{
    return itemInfo_;
}

int BaseItemInfoCell::getQuality() const
{
    // Without an owned item the quality is 0, even if the cell shows a template.
    return itemInfo_ ? itemInfo_->quality : 0;
}

void BaseItemInfoCell::showTipHandler(const PointerEvent*)
{
    showTip(itemInfo_ ? Value(itemInfo_) : infoValue());
}

void BaseItemInfoCell::dispose()
{
    const Ref<BaseItemInfoCell> held(this);
    // Sent while itemInfo_ is still set, so that getSourceData() can still give the item to a
    // listener.
    if (itemInfo_) contentLeaves();
    itemInfo_ = nullptr;
    BaseCell::dispose();
}

// --- With their owners' backgrounds ---

CellBackground::CellBackground() = default;
CellBackground::~CellBackground() = default;

Rect CellBackground::set(Container& cell, std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display)
{
    piece_ = ui::BackgroundUtils::setBackground({{bgClass, rect, display}});
    cell.addAt(piece_, 0);
    // The figure area is two pixels smaller each way: a background of 41 × 41 gives 39 × 39.
    return {0, 0, piece_->width() - 2, piece_->height() - 2};
}

void CellBackground::takeOff() const
{
    if (piece_) piece_->removeFromParent();
}

void CellBackground::clear()
{
    // The member is emptied first, so a second clear() finds nothing to stop.
    if (const auto piece = std::exchange(piece_, nullptr)) piece->stopAndClear();
}

void BaseBgItemInfoCell::setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display,
                               const std::optional<Rect>& figureBound)
{
    // The argument of value_or() is evaluated in any case. The background is therefore placed even
    // when the caller gives a figure area of its own.
    figureBound_ = figureBound.value_or(background_.set(*this, bgClass, rect, display));
    updateSize(*pic_);
}

void BaseBgItemInfoCell::dispose()
{
    background_.clear();
    BaseItemInfoCell::dispose();
}

void BaseBgCell::setBg(std::string_view bgClass, const Rect& rect, const Ref<DisplayObject>& display,
                       const std::optional<Rect>& figureBound)
{
    figureBound_ = figureBound.value_or(background_.set(*this, bgClass, rect, display));
}

void BaseBgCell::setLock(const Ref<DisplayObject>& picture)
{
    // The earlier lock leaves the cell before the new one is placed. With nullptr the method ends
    // there, which is how clearLockPic() works.
    const auto earlier = std::exchange(lock_, picture);
    if (earlier) earlier->removeFromParent();
    if (!lock_) return;
    ui::centreIn(*lock_, {0, 0, width(), height()});
    // While a picture is loading, createPicComplete() adds the lock instead, so that it ends up on
    // top.
    if (!hasLoading_) add(lock_);
}

void BaseBgCell::clearLockPic()
{
    setLock(nullptr);
}

void BaseBgCell::createPicComplete(const Ref<Bitmap>& data)
{
    BaseCell::createPicComplete(data);
    if (lock_) add(lock_);
}

void BaseBgCell::addDropDownBtn(const Ref<DisplayObject>& btn, std::function<void(const ILayerInfo*)> callBack)
{
    if (!btn) return;
    // This also empties callBack_, so the new callback must be stored after it.
    removeDropDownBtn();
    dropDownBtn_ = btn;
    callBack_ = std::move(callBack);
    // The margin above the figure is repeated below it: a figure area with y = 1 and height 39
    // puts the button at 39 + 2 = 41.
    btn->move(0, figureBound_.height + 2 * figureBound_.y);
    btn->on(ev::click, this, &BaseBgCell::dropDownClicked);
    add(btn);
}

void BaseBgCell::removeDropDownBtn()
{
    callBack_ = nullptr;
    const auto btn = std::exchange(dropDownBtn_, nullptr);
    if (!btn) return;
    btn->off(ev::click, this, &BaseBgCell::dropDownClicked);
    remove(btn);
}

void BaseBgCell::dropDownClicked()
{
    if (const auto callBack = callBack_) callBack(info()); // it may take the button away
}

void BaseBgCell::dispose()
{
    background_.clear();
    removeDropDownBtn();
    BaseCell::dispose();
}

// --- Kinds of items ---

ItemTemplateCell::ItemTemplateCell(int place, int count, bool addBg, int width, int height)
    : BaseCell(nullptr, true, true, -1, {1, 1, width - 2.0, height - 2.0}),
      place(place), area_{0, 0, 1.0 * width, 1.0 * height}, count_(count), addBg_(addBg)
{
}

ItemTemplateCell::~ItemTemplateCell() = default;

void ItemTemplateCell::initChildren()
{
    BaseCell::initChildren();
    hitArea(graphics(), area_); // for its size
    if (addBg_) initBackground();

    countLabel_ =
        ui::staticText(ui::formatWith(ui::textFormat(12, 0xFFFFFF), {.align = Align::right}), {ui::outline(10)});
    // In a cell 41 pixels high the label runs from 23 to 41, along the bottom edge.
    setBox(*countLabel_, {4, area_.height - 18, area_.width - 4, 18});
    jinJieLabel_ = makeLevelLabel(area_.height);
    // Needs countLabel_, so it follows the label's creation.
    setCount(count_);
}

void ItemTemplateCell::initBackground()
{
    const auto frame = create<BitmapView>(ui::CellCaches::getCellBg());
    bg_ = ui::BackgroundUtils::setBackground({{ui::BackgroundType::DISPLAY, area_, frame}});
    addAt(bg_, 0);
}

void ItemTemplateCell::setCount(int count)
{
    count_ = count;
    countLabel_->setText(CategoryType::getCellSubCount(count));
    setCountVisible(count > 1);
}

void ItemTemplateCell::setCountVisible(bool visible)
{
    countLabel_->setVisible(visible);
}

void ItemTemplateCell::setJinJie(bool on)
{
    // The cast gives nullptr for a record that isn't an item template, and then no level is shown.
    const auto* item = cast<const ItemTemplateInfo>(info());
    jinJieLabel_->setValue(on && item ? std::to_string(item->item_leve) : "");
}

void ItemTemplateCell::createPicComplete(const Ref<Bitmap>& data)
{
    BaseCell::createPicComplete(data);
    add(countLabel_);
    add(jinJieLabel_);
}

void ItemTemplateCell::hideTipHandler(const PointerEvent*)
{
    if (info()) hideTip();
}

void ItemTemplateCell::dispose()
{
    ui::disposePart(bg_);
    BaseCell::dispose();
}
