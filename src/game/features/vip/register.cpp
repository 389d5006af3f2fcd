#include "game/features/vip/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/vip/VipMessages.h"
#include "game/features/vip/VipTemplateList.h"

void registerVip(Registrar& add)
{
    add.table("VipGrowthTemplateList.txt", 4, VipTemplateList::parseData);

    add.handler<UpdateVipLvSocketHandler>();
    add.handler<PlayerVipAwardSocketHandler>();
    add.handler<VipMapEnterSocketHandler>();
    add.handler<VipMapLeaveSocketHandler>();
}
