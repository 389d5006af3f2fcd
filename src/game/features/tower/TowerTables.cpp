/*
 * Holds the challenge tower's floors and shop goods for each game, and derives the double reward
 * offer from them. The setup functions fill the tables row by row, and the getters return pointers
 * into them. The offer isn't read from a table of its own: it is built on first use from floor 1
 * and the mall, then kept.
 */
#include "game/features/tower/TowerTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mall/MallTables.h"

#include <optional>

namespace {

struct Tower {
    Table<int, TowerTemplateInfo> floors;
    // Empty until doubleRewardItemInfo() has found both rows it needs.
    std::optional<TowerDoubleRewardItemInfo> offer;
    Table<int, TowerMallTemplateInfo> goods;
};
PerGame<Tower> tower;

} // namespace

// --- Floors ---

void TowerTemplateInfo::parseData(ByteReader& row)
{
    floorID = row.i32();
    monTemplateID = row.i32();
    isBoss = row.flag();
    sweepTime = row.i32();
    normalRewardDropID = row.i32();
    firstRewardDropID = row.i32();
    mallID = row.i32();
    intro = row.text();
}

ItemTemplateInfo* TowerDoubleRewardItemInfo::itemProp() const
{
    return ItemTemplateList::getTemplate(itemID);
}

void TowerTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        TowerTemplateInfo floor;
        floor.parseData(row);
        tower->floors.add(floor.floorID, floor);
    });
}

const Table<int, TowerTemplateInfo>& TowerTemplateList::dict()
{
    return tower->floors;
}

const TowerTemplateInfo* TowerTemplateList::getFloor(int floorID)
{
    return tower->floors.find(floorID);
}

int TowerTemplateList::maxFloor()
{
    return highestKey(tower->floors);
}

const TowerDoubleRewardItemInfo* TowerTemplateList::doubleRewardItemInfo()
{
    // Only a success is remembered. While a row is missing the function gives nullptr and searches
    // again at the next call, so an early call does no lasting harm. Once built, the offer no
    // longer follows changes in either table.
    auto& offer = tower->offer;
    if (offer) return &*offer;
    const auto* first = getFloor(1);
    const auto* goods = first ? ShopTemplateList::getItemById(first->mallID) : nullptr;
    if (!goods) return nullptr;
    // The price and item are copied from the mall row, so the offer doesn't point into the mall's
    // table.
    offer = TowerDoubleRewardItemInfo{.costYuanbao = goods->price, .itemID = goods->templateId};
    return &*offer;
}

ItemTemplateInfo* TowerTemplateList::tongTianItemProp()
{
    constexpr int others = 3;
    constexpr int towerToken = 81;
    const auto& tokens = ItemTemplateList::getTemplateListByCategory(others, towerToken);
    // Of several tokens in the category, the first in the list is used.
    return tokens.empty() ? nullptr : tokens.front();
}

// --- Shop ---

void TowerMallTemplateInfo::parseData(ByteReader& row)
{
    templateID = row.i32();
    itemID = row.i32();
    cost = row.i32();
    needFloor = row.i32();
}

void TowerMallTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        TowerMallTemplateInfo goods;
        goods.parseData(row);
        // The row is parsed in full before its id is tested, so a skipped row is still read to the
        // end of its columns.
        if (goods.templateID != 0) tower->goods.add(goods.templateID, goods);
    });
}

const TowerMallTemplateInfo* TowerMallTemplateList::getMallItemProp(int templateID)
{
    return tower->goods.find(templateID);
}

std::vector<const TowerMallTemplateInfo*> TowerMallTemplateList::getMallFloorProps(int floor)
{
    // With needFloor 40 a row is returned for floor 40 but not for 41. To list all goods unlocked
    // so far, a caller has to ask for each floor.
    return rowsWhere(tower->goods, [&](const auto& goods) { return goods.needFloor == floor; });
}
