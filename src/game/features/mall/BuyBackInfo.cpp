/*
 * Keeps the list of sold items in step with the records passed to updateBuyBack() and emits an
 * event for each change that it makes.
 */
#include "game/features/mall/BuyBackInfo.h"

#include <algorithm>

void BuyBackInfo::addItem(const Ref<ItemInfo>& item)
{
    if (buyBackList.size() >= capacity) return;
    buyBackList.push_back(item);
    emit(BuyBackInfoUpdateEvent::ADD_BUYBACK_ITEM, buyBackList.back());
}

void BuyBackInfo::removeItem(int place)
{
    const auto found = std::ranges::find(buyBackList, place, [](const auto& item) { return item->place; });
    if (found == buyBackList.end()) return;
    buyBackList.erase(found);
    emit(BuyBackInfoUpdateEvent::REMOVE_BUYBACK_ITEM, place);
}

void BuyBackInfo::updateBuyBack(const ItemList& records)
{
    // The order of the records counts: with 11 items held, a removal followed by an addition fits,
    // but an addition that comes first is dropped.
    for (const auto& item : records) {
        if (item->isExist)
            addItem(item);
        else
            removeItem(item->place);
    }
}

ItemInfo* BuyBackInfo::getItem(int position) const
{
    return position >= 0 && position < std::ssize(buyBackList) ? buyBackList[static_cast<size_t>(position)].get()
                                                               : nullptr;
}
