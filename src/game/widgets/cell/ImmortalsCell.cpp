/*
 * Shows a weapon, or only its template, on top of what BaseCell does for pictures and tips.
 * Setting an item passes its template to setInfo(), while the item itself is kept for the tip.
 * Both a change of item and dispose() announce that the content leaves while the old item is still
 * in place.
 */
#include "game/widgets/cell/ImmortalsCell.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/PathManager.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/weapon/StweaponItem.h"

ImmortalsCell::ImmortalsCell(const Rect& figure, Clicked click, Clicked doubleClick)
    : BaseCell(nullptr, true, true, -1, figure), clickHandler_(std::move(click)),
      doubleClickHandler_(std::move(doubleClick))
{
}

ImmortalsCell::~ImmortalsCell() = default;

void ImmortalsCell::setItemInfo(const Ref<StweaponItem>& item)
{
    // Whoever reacts to contentLeaves() may release the cell, or change the very reference that
    // was passed in, so both are held.
    const Ref<ImmortalsCell> held(this);
    const Ref<StweaponItem> next = item;
    // The same ItemId counts as a refresh and does not announce a departure.
    if (itemInfo_ && (!next || next->ItemId != itemInfo_->ItemId)) contentLeaves();
    itemInfo_ = next;
    setInfo(itemInfo_ ? itemInfo_->getTemplate() : nullptr);
}

void ImmortalsCell::createContent()
{
    if (cast<const StweaponTemplateInfo>(info()))
        loadPicture(api().pathManager->getImmortalsIconPath(info()->iconPath()));
    else
        hasLoading_ = false; // nothing is awaited
}

void ImmortalsCell::updatePicGrayFilters()
{
    const auto* weapon = cast<const StweaponTemplateInfo>(info());
    pic_->setFilters(weapon ? Filters{CategoryType::getGlowByQuality(weapon->quality)} : Filters{});
}

void ImmortalsCell::showTipHandler(const PointerEvent* event)
{
    const Value about = itemInfo_ ? Value(itemInfo_) : infoValue();
    // CellTouchLayer passes no event after a tap, so there is no pointer position to place the tip
    // by.
    if (!event || about.isNothing()) return showTip(about);
    NewTipsUtil::getInstance().show(about, nullptr, {event->stagePoint.x, event->stagePoint.y, 20, 20});
}

void ImmortalsCell::dispose()
{
    const Ref<ImmortalsCell> held(this);
    if (itemInfo_) contentLeaves();
    itemInfo_ = nullptr;
    clickHandler_ = doubleClickHandler_ = nullptr;
    BaseCell::dispose();
}
