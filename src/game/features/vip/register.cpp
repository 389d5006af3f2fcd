/*
 * Connects the VIP features to the registrar: two data tables, each with the function that reads
 * it, and the handlers of the VIP messages. Types that only send, such as VipBrennGetRequest, are
 * added here as well.
 */
#include "game/features/vip/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/vip/VipBrennTemplateList.h"
#include "game/features/vip/VipMessages.h"
#include "game/features/vip/VipTemplateList.h"

void registerVip(Registrar& add)
{
    add.table("VipGrowthTemplateList.txt", 4, VipTemplateList::parseData);
    add.table("RedVipTemplateList.txt", 10, VipBrennTemplateList::setup);

    add.handler<UpdateVipLvSocketHandler>();
    add.handler<PlayerVipAwardSocketHandler>();
    add.handler<VipMapEnterSocketHandler>();
    add.handler<VipMapLeaveSocketHandler>();
    add.handler<VipBrennInfoUpdateHandler>();
    add.handler<VipBrennGetRequest>();
    add.handler<TopVipRequestHandler>();
    add.handler<TopVipClickHandler>();
    add.handler<GetTolvaneRewardInfoHandler>();
}
