/*
 * Loads the goods of the gods' battlefield shop into a table kept per game and lends it out, whole
 * or by item. Lookups find nothing until setup() has read the rows.
 */
#include "game/features/battlefield/GodsBfShopTemplateList.h"

#include "game/core/common/PerGame.h"

namespace {

PerGame<Table<int, GodsBfShopTemplateInfo>> byItem;

} // namespace

void GodsBfShopTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GodsBfShopTemplateInfo goods;
        // The columns are read in file order, so these reads must keep their sequence.
        goods.itemID = row.i32();
        goods.currencyID = row.i32();
        goods.price = row.i32();
        goods.needHonor = row.i32();
        goods.position = row.i32();
        goods.minLevel = row.i32();
        byItem().add(goods.itemID, goods);
    });
}

const Table<int, GodsBfShopTemplateInfo>& GodsBfShopTemplateList::shopList()
{
    return byItem();
}

const GodsBfShopTemplateInfo* GodsBfShopTemplateList::getTemplate(int itemID)
{
    return byItem().find(itemID);
}
