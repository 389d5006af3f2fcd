#include "game/features/dungeon/DungeonProgress.h"

#include "game/core/common/later.h"

const SingleDupItem* SingleDupItemList::getSingleDup(int) const
{
    return later("SingleDupItemList::getSingleDup");
}

bool MultiDups::isOpen(int) const
{
    return later("MultiDups::isOpen");
}
