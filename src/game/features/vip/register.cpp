#include "game/features/vip/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/vip/VipTemplateList.h"

void registerVip(Registrar& add)
{
    add.table("VipGrowthTemplateList.txt", 4, VipTemplateList::parseData);
}
