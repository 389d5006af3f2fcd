#include "game/features/mount/RideTables.h"

#include "game/core/common/PerGame.h"

RowList<RideTemplateInfo>& RideTemplateList::list()
{
    static PerGame<RowList<RideTemplateInfo>> mounts;
    return mounts();
}

const RideTemplateInfo* RideTemplateList::getInfo(int id)
{
    return list().first(&RideTemplateInfo::id, id);
}

RowList<RideStyleCardTemplateInfo>& RideStyleCardTemplateList::styleList()
{
    static PerGame<RowList<RideStyleCardTemplateInfo>> cards;
    return cards();
}

const RideStyleCardTemplateInfo* RideStyleCardTemplateList::getTemplateInfo(int cardId)
{
    return styleList().first(&RideStyleCardTemplateInfo::cardId, cardId);
}
