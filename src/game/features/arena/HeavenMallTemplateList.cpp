/*
 * Fills a per-game table with the goods of the tournament's mall, which list() and getTemplate()
 * then read. Until setup() has run, they have no rows to offer.
 */
#include "game/features/arena/HeavenMallTemplateList.h"

#include "game/core/common/PerGame.h"

namespace {

PerGame<Table<int, HeavenMallTemplateInfo>> byId;

} // namespace

void HeavenMallTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        HeavenMallTemplateInfo goods;
        // Each row is ten 32-bit integers without names, so the order of these reads alone decides
        // which value lands in which field.
        goods.id = row.i32();
        goods.itemType = row.i32();
        goods.tempId = row.i32();
        goods.cost = row.i32();
        goods.openLv = row.i32();
        goods.viewLv = row.i32();
        goods.openPoint = row.i32();
        goods.maxOnce = row.i32();
        goods.pos = row.i32();
        goods.limit = row.i32();
        byId().add(goods.id, goods);
    });
}

const Table<int, HeavenMallTemplateInfo>& HeavenMallTemplateList::list()
{
    return byId();
}

const HeavenMallTemplateInfo* HeavenMallTemplateList::getTemplate(int id)
{
    return byId().find(id);
}
