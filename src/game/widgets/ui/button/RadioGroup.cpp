/*
 * Lets a click select one item of a group and shows the choice by a light inside the item.
 * setGroup() enters an item in the group's list, and from then on its clicks reach clicked(),
 * which hands the item to setSelectedItem() and then reports it in an event. The group has no
 * field for the selection: selectedItem() reads it from the items' own flags.
 */
#include "game/widgets/ui/button/RadioGroup.h"

#include "game/core/common/display.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

namespace ui {

// --- RadioItem ---

RadioItem::RadioItem() = default;
RadioItem::~RadioItem() = default;

void RadioItem::init()
{
    configUI();
    addEvent();
}

void RadioItem::configUI()
{
    setLightAssetSource(makeArt(BackgroundType::NEW_BORDER_LIGHT));
}

void RadioItem::addEvent()
{
    on(ev::rollOver, this, &RadioItem::over);
    on(ev::rollOut, this, &RadioItem::out);
}

void RadioItem::removeEvent()
{
    off(ev::rollOver, this, &RadioItem::over);
    off(ev::rollOut, this, &RadioItem::out);
}

void RadioItem::setLightAssetSource(Ref<DisplayObject> light)
{
    if (light == lightAsset_) return;
    remove(lightAsset_);
    lightAsset_ = std::move(light);
    if (!lightAsset_) return;
    setBox(*lightAsset_, lightArea_);
    lightAsset_->setTakesPointer(false);
    lightAsset_->setVisible(false);
    // Index 0 puts the light below the item's other children.
    addAt(lightAsset_, 0);
}

void RadioItem::setLightAssetSize(const Rect& area)
{
    lightArea_ = area;
    if (lightAsset_) setBox(*lightAsset_, area);
}

void RadioItem::light(bool on)
{
    if (lightAsset_) lightAsset_->setVisible(on);
}

void RadioItem::over()
{
    if (hasData()) light(true);
}

void RadioItem::setSelected(bool selected)
{
    selected_ = selected;
    light(selected);
}

void RadioItem::setGroup(RadioGroup* group)
{
    // The old group is left while group_ still holds it, as the assignment may drop its last
    // reference. Setting the same group again moves the item to the end of the list.
    if (group_) group_->remove(*this);
    group_ = group;
    if (group_) group_->add(*this);
}

void RadioItem::dispose()
{
    removeEvent();
    setGroup(nullptr);
}

// --- RadioGroup ---

void RadioGroup::add(RadioItem& item)
{
    if (holds(items_, &item)) return;
    items_.emplace_back(&item);
    item.on(ev::click, this, &RadioGroup::clicked);
}

void RadioGroup::remove(RadioItem& item)
{
    // Entries whose item no longer exists are dropped along the way.
    std::erase_if(items_, [&](const auto& listed) { return !listed || listed == &item; });
    item.off(ev::click, this, &RadioGroup::clicked);
}

RadioItem* RadioGroup::selectedItem() const
{
    for (const auto& item : items_)
        if (item && item->selected()) return item.get();
    return nullptr;
}

void RadioGroup::setSelectedItem(const RadioItem* item)
{
    // The loop runs over a copy, since an override of setSelected() may change the list. If `item`
    // is null, empty or not in the group, all items end up deselected.
    for (const auto& listed : std::vector(items_))
        if (listed) listed->setSelected(listed == item && listed->hasData());
}

void RadioGroup::clicked(Event& event)
{
    auto* item = cast<RadioItem>(event.currentTarget());
    setSelectedItem(item);
    emit(RadioGroupEvent(RadioGroupEvent::CLICK_GROUP_ITEM, item));
}

void RadioGroup::dispose()
{
    // The items keep their group() after this. A later setGroup() still calls remove(), which
    // accepts an item that isn't listed.
    for (const auto& item : std::exchange(items_, {}))
        if (item) item->off(ev::click, this, &RadioGroup::clicked);
}

} // namespace ui
