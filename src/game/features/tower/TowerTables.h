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

// An item that doubles the rewards of a run.
struct TowerDoubleRewardItemInfo {
    ItemTemplateInfo* itemProp() const;

    int costYuanbao = 0;
    int itemID = 0;
};

// Floors are found by number. Of two rows for one floor the later one counts.
namespace TowerTemplateList {

void setup(ByteReader& in);
const Table<int, TowerTemplateInfo>& dict();
const TowerTemplateInfo* getFloor(int floorID);
int maxFloor();
// Returns the item that the row of floor 1 names in the mall; nullptr while one of the two rows is missing.
const TowerDoubleRewardItemInfo* doubleRewardItemInfo();
// Returns the tower's token, or nullptr.
ItemTemplateInfo* tongTianItemProp();

} // namespace TowerTemplateList

struct TowerMallTemplateInfo {
    void parseData(ByteReader& row);

    int templateID = 0; // id of this row
    int itemID = 0;
    int cost = 0;
    int needFloor = 0;
};

// Goods are found by id. Of two rows with one id the later one counts. A row with id 0 is ignored.
namespace TowerMallTemplateList {

void setup(ByteReader& in);
const TowerMallTemplateInfo* getMallItemProp(int templateID);
// Returns the goods that exactly that floor unlocks.
std::vector<const TowerMallTemplateInfo*> getMallFloorProps(int floor);

} // namespace TowerMallTemplateList
