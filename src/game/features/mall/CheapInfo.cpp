/*
 * Holds two lists of timed offers, discounts and feedback items, and announces their changes.
 * update() and updateFeedback() replace a whole list, while updateItem() and removeItem() touch a
 * single offer. Each insertion is followed by a sort, so lookups that return the first match
 * prefer the lowest priority number.
 */
#include "game/features/mall/CheapInfo.h"

#include "game/core/common/rows.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/net/PackageIn.h"
#include "runtime/base/lists.h"

namespace {

auto withUid(auto& items, int uniqueId)
{
    return std::ranges::find(items, uniqueId, &CheapItem::unique_id);
}

bool removeFrom(CheapInfo::Items& items, int uniqueId)
{
    const auto found = withUid(items, uniqueId);
    if (found == items.end()) return false;
    items.erase(found);
    return true;
}

} // namespace

void CheapItem::parseData(PackageIn& in)
{
    // The reads must keep the packet's order; even an unused value has to be read, or the later
    // fields would shift.
    unique_id = in.readInt();
    // One number fills both ids, which is why getItemShopId() can find an offer by the item's
    // template id.
    shopInfo.id = shopInfo.templateId = in.readInt();
    in.readInt(); // when it began
    endTime = in.readInt();
    shopInfo.originalPrice = in.readInt();
    shopInfo.price = in.readInt();
    shopInfo.payType = MoneyType::USER_YB;
    maxCount = in.readInt();
    shopInfo.state = in.readByte();
    priority = in.readInt();
    type = in.readByte();
}

void CheapItem::updateCount(int count)
{
    if (changed(maxCount, count)) emit(StoreEvent::COUNT_CHANGE);
}

void CheapInfo::update(Items items)
{
    cheapItems = std::move(items);
    sortBy(cheapItems, asc(&CheapItem::priority));
    emit(StoreEvent::DISCOUNT_UPDATE);
}

void CheapInfo::updateFeedback(Items items)
{
    feedbackItems = std::move(items);
    sortBy(feedbackItems, asc(&CheapItem::priority));
    emit(StoreEvent::FEEDBACK_DISCOUNT_UPDATE);
}

void CheapInfo::removeItem(int uniqueId)
{
    removeFrom(cheapItems, uniqueId);
    if (removeFrom(feedbackItems, uniqueId)) emit(StoreEvent::FEEDBACK_ITEM_UPDATE);
}

void CheapInfo::updateItem(const Ref<CheapItem>& item)
{
    const bool discount = item->isDiscount();
    Items& items = discount ? cheapItems : feedbackItems;
    // Replaces the offer with the same unique id, or appends a new one. The sort below is needed
    // in both cases, since a replacement may bring another priority.
    if (const auto held = withUid(items, item->unique_id); held != items.end())
        *held = item;
    else
        items.push_back(item);
    sortBy(items, asc(&CheapItem::priority));
    if (!discount) emit(StoreEvent::FEEDBACK_ITEM_UPDATE);
}

CheapItem* CheapInfo::getItemShopId(int templateId) const
{
    return firstWhere(cheapItems, [&](const auto& item) { return item.shopInfo.id == templateId; });
}

CheapItem* CheapInfo::getItemByUid(int uniqueId) const
{
    for (const Items* items : {&cheapItems, &feedbackItems})
        if (const auto found = withUid(*items, uniqueId); found != items->end()) return found->get();
    return nullptr;
}
