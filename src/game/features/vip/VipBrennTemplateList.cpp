/*
 * Reads the award of each VIP level and copies the items of its drop into a fixed set of slots, so
 * that later lookups by level need no second search.
 */
#include "game/features/vip/VipBrennTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"

namespace {

PerGame<Table<int, VipBrennTemplateInfo>> awards;

void fillSlots(VipBrennTemplateInfo& award, const DropTemplateInfo& drop)
{
    size_t filled = 0;
    // Both lists share the eight slots: with 6 certain and 5 other usable entries, the last 3
    // others are left out. Entries without a positive item id take no slot.
    for (const DropList* entries : {&drop.certainDropList, &drop.otherDropList})
        for (const auto& entry : *entries)
            if (entry.itemID > 0 && filled < award.dropList.size()) award.dropList[filled++] = entry;
}

} // namespace

void VipBrennTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        VipBrennTemplateInfo award;
        award.level = row.i32();
        award.droplnfo = DropTemplateList::getTemplate(row.i32());
        if (award.droplnfo) fillSlots(award, *award.droplnfo);
        awards->add(award.level, award);
    });
}

const VipBrennTemplateInfo* VipBrennTemplateList::getAwardInfo(int level)
{
    return awards->find(level);
}
