#pragma once

#include "game/features/weapon/StweaponItem.h"

using StweaponList = std::vector<Ref<StweaponItem>>;

// The places of a bag, or those on which somebody wears weapons.
class StweaponPlaces {
public:
    static constexpr int wornCount = 7;
    // Accepts places beyond the usual end, because the server may name them, but no negative ones and none above 255.
    static bool isPlace(int place) { return place >= 0 && place <= 255; }

    explicit StweaponPlaces(int count = wornCount) : items_(count) {}

    // Returns the weapons by place; nullptr where a place is empty.
    const StweaponList& items() const { return items_; }
    StweaponItem* at(int place) const;
    // Stores the weapon, and adds places if needed. Does nothing when isPlace() is false for `place`.
    void put(int place, Ref<StweaponItem> item);

private:
    StweaponList items_;
};

// The immortal weapons of the player and the partners. It emits the IMMORTALS_UPDATE_… events of EquipModuleEvent.
class ImmortalsBagInfo : public Model {
public:
    static constexpr int MAX_BAG_SIZE = 36;

    StweaponItem* getPlayerEquip(int place) const { return playerSTList.at(place); }
    StweaponItem* getPartnerEquip(int64_t partnerId, int place) const;
    // Returns the lowest empty place in the bag, or −1 when the bag is full.
    int getEmptyPlace() const;

    // Stores the weapons, then announces the changed places of the bag, of the player, and of the partners by their
    // ids.
    void updateItems(const StweaponList& records);
    void updateFight(int64_t id, int fight);

    StweaponPlaces itemList{MAX_BAG_SIZE};
    StweaponPlaces playerSTList;
    std::map<int64_t, StweaponPlaces> partnerSTDic;
    std::map<int, int> openList;     // 1 for each weapon place that is open
    std::map<int64_t, int> fightDic; // battle estimate by owner
};

// The weapons that another player and his partners wear, by owner.
class ImmortalsInfo : public Object {
public:
    // Does nothing. The role sheet calls it.
    void updateEquip() {}

    std::map<int64_t, StweaponPlaces> equipDic;
    std::map<int64_t, int> fightDic;
};
