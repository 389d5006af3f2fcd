#pragma once

#include "game/core/common/tables.h"

class ItemTemplateInfo;

// One floor of the challenge tower.
struct TowerTemplateInfo {
    void parseData(ByteReader& row);

    int floorID = 0;
    int monTemplateID = 0;
    bool isBoss = false;
    int sweepTime = 0;
    int normalRewardDropID = 0;
    int firstRewardDropID = 0;
    int mallID = 0;
    std::string intro;
};

// What doubles the rewards of a run.
struct TowerDoubleRewardItemInfo {
    ItemTemplateInfo* itemProp() const;

    int costYuanbao = 0;
    int itemID = 0;
};

// By floor; a later row replaces.
namespace TowerTemplateList {

void setup(ByteReader& in);
const Table<int, TowerTemplateInfo>& dict();
const TowerTemplateInfo* getFloor(int floorID);
int maxFloor();
// The mall goods of floor 1. None while one of the two rows is missing.
const TowerDoubleRewardItemInfo* doubleRewardItemInfo();
// The tower's token, or none.
ItemTemplateInfo* tongTianItemProp();

} // namespace TowerTemplateList

// Goods of the tower's shop.
struct TowerMallTemplateInfo {
    void parseData(ByteReader& row);

    int templateID = 0; // of this row
    int itemID = 0;
    int cost = 0;
    int needFloor = 0;
};

// By id; a later row replaces, and one with id 0 is dropped.
namespace TowerMallTemplateList {

void setup(ByteReader& in);
const TowerMallTemplateInfo* getMallItemProp(int templateID);
// What exactly that floor unlocks.
std::vector<const TowerMallTemplateInfo*> getMallFloorProps(int floor);

} // namespace TowerMallTemplateList
