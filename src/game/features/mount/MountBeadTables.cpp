#include "game/features/mount/MountBeadTables.h"

#include "game/core/common/later.h"

RideBeadTemplateInfo* RideBeadTemplateList::getItem(int)
{
    return later("RideBeadTemplateList::getItem");
}

const RideBeadStageTemplateInfo* RideBeadStageTemplateList::getStageTemplateInfo(int, int)
{
    return later("RideBeadStageTemplateList::getStageTemplateInfo");
}
