#pragma once

#include "game/features/item/ItemInfo.h"

struct BuyBackInfoUpdateEvent {
    static constexpr std::string_view ADD_BUYBACK_ITEM = "addBuyBackItem";       // the item
    static constexpr std::string_view REMOVE_BUYBACK_ITEM = "removeBuyBackItem"; // its place
};

// What the player has sold and may buy back, the oldest first. The modules fill it.
class BuyBackInfo : public Model {
public:
    static constexpr size_t capacity = 11;

    // A full list takes no more.
    void addItem(const Ref<ItemInfo>& item);
    // The first item that names this place.
    void removeItem(int place);
    void updateBuyBack(const ItemList& records);
    // By its position in the list, not by the place that it names.
    ItemInfo* getItem(int position) const;

    ItemList buyBackList;
};
