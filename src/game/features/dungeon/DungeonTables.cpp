#include "game/features/dungeon/DungeonTables.h"

#include "game/core/common/later.h"

const CopyTemplateItem* CopyTemplateList::getCopy(int)
{
    return later("CopyTemplateList::getCopy");
}

int DuplicateDoorTempList::getDoorByDupId(int)
{
    return later("DuplicateDoorTempList::getDoorByDupId");
}
