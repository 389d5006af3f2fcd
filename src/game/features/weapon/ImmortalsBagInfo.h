#pragma once

#include "game/features/weapon/StweaponItem.h"

using StweaponList = std::vector<Ref<StweaponItem>>;

// A bag, or the places on which somebody wears weapons.
class StweaponPlaces {
public:
    static constexpr int wornCount = 7;
    // The server may name places beyond the usual end, but none that is negative or absurd.
    static bool isPlace(int place) { return place >= 0 && place <= 255; }

    explicit StweaponPlaces(int count = wornCount) : items_(count) {}

    // By place; null where it is empty.
    const StweaponList& items() const { return items_; }
    StweaponItem* at(int place) const;
    // Grows to reach that place. Ignores what is none.
    void put(int place, Ref<StweaponItem> item);

private:
    StweaponList items_;
};

// The immortal weapons of the player and the partners. Announces with the IMMORTALS_UPDATE_… of EquipModuleEvent.
class ImmortalsBagInfo : public Model {
public:
    static constexpr int MAX_BAG_SIZE = 36;

    StweaponItem* getPlayerEquip(int place) const { return playerSTList.at(place); }
    StweaponItem* getPartnerEquip(int64_t partnerId, int place) const;
    // The lowest in the bag; −1 when it is full.
    int getEmptyPlace() const;

    // Then announces the changed places: of the bag, of the player, and of the partners by their ids.
    void updateItems(const StweaponList& records);
    void updateFight(int64_t id, int fight);

    StweaponPlaces itemList{MAX_BAG_SIZE};
    StweaponPlaces playerSTList;
    std::map<int64_t, StweaponPlaces> partnerSTDic;
    std::map<int, int> openList;     // 1 for each weapon place that is open
    std::map<int64_t, int> fightDic; // battle estimate by owner
};

// What another player and that player's partners wear, by owner.
class ImmortalsInfo : public Object {
public:
    // The role sheet calls it; nothing is derived from the weapons.
    void updateEquip() {}

    std::map<int64_t, StweaponPlaces> equipDic;
    std::map<int64_t, int> fightDic;
};
