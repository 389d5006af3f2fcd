/*
 * Holds the player's progress in dungeons as the server reports it, and answers which ones are
 * open. Records for one player are merged by dungeon id, while the list of passed team dungeons is
 * replaced as a whole. Both kinds are checked against CopyTemplateList, which supplies type, level
 * and grade, so that table must be loaded before the answers mean anything.
 */
#include "game/features/dungeon/DungeonProgress.h"

#include "game/core/net/readList.h"
#include "game/features/dungeon/DungeonTables.h"
#include "runtime/base/lists.h"

void SingleDupRecords::parseData(PackageIn& in)
{
    for (int count = in.readShort(); count > 0; --count) {
        SingleDupItem item;
        item.dupId = in.readInt();
        item.star = in.readByte();
        item.state = in.readByte();
        item.enterTimes = in.readInt();
        records_.add(item.dupId, item);
    }
}

std::vector<const SingleDupItem*> SingleDupItemList::getOpenList() const
{
    std::vector<const SingleDupItem*> open;
    // The result points into records_, so it must not outlive this list.
    for (const auto& [id, item] : records_) {
        const auto* dungeon = CopyTemplateList::getCopy(id);
        if (item.isOpen() && dungeon && dungeon->type == CopyTemplateItem::TYPE_SINGLE) open.push_back(&item);
    }
    return open;
}

const CopyTemplateItem* SingleDupItemList::getHighestOpenDup() const
{
    const CopyTemplateItem* highest = nullptr;
    for (const auto* item : getOpenList()) {
        const auto* dungeon = CopyTemplateList::getCopy(item->dupId);
        // No null check is needed, as getOpenList has dropped dungeons without a template. The
        // strict comparison keeps the first of equals: with levels 10, 20, 20 the second dungeon
        // wins.
        if (!highest || dungeon->minLevel > highest->minLevel) highest = dungeon;
    }
    return highest;
}

const SingleDupItem* SingleDupItemList::getHighestOpenDupItem() const
{
    const auto* highest = getHighestOpenDup();
    return highest ? getSingleDup(highest->copyId) : nullptr;
}

void MultiDups::parseData(PackageIn& in)
{
    ids = readList(in, &PackageIn::readInt);
}

bool MultiDups::isOpen(int dupId) const
{
    const auto* dungeon = CopyTemplateList::getCopy(dupId);
    if (!dungeon || !dungeon->isMulti() || dungeon->subType <= CopyTemplateItem::MULTI_TYPE_NORMAL) return true;
    const auto* below = CopyTemplateList::getCopy(dungeon->commonCopyId);
    if (!below) return true;
    // Above elite, the grade to be passed is subType - 1. For a deep dungeon (3) that is elite
    // (2), and this finds it whether commonCopyId names the elite dungeon itself or the normal
    // one. If there is no such grade, the dungeon counts as closed.
    if (dungeon->subType > CopyTemplateItem::MULTI_TYPE_ELITE) below = below->getRelativeMultiDup(dungeon->subType - 1);
    return below && holds(ids, below->copyId);
}
