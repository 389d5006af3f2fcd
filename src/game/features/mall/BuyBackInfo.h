#pragma once

#include "game/features/item/ItemInfo.h"

struct BuyBackInfoUpdateEvent {
    static constexpr std::string_view ADD_BUYBACK_ITEM = "addBuyBackItem";       // carries the item
    static constexpr std::string_view REMOVE_BUYBACK_ITEM = "removeBuyBackItem"; // carries the item's place
};

// What the player has sold and may buy back, the oldest first. The modules fill it.
class BuyBackInfo : public Model {
public:
    static constexpr size_t capacity = 11;

    // Does nothing when the list is full.
    void addItem(const Ref<ItemInfo>& item);
    // Removes the first item whose `place` is this one.
    void removeItem(int place);
    void updateBuyBack(const ItemList& records);
    // Returns the item at this position of the list, or nullptr. The position isn't the item's `place`.
    ItemInfo* getItem(int position) const;

    ItemList buyBackList;
};
