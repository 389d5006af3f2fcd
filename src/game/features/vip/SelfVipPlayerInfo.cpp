/*
 * Answers what the player may do, using the row of their VIP type or a fixed value for players
 * without VIP. Nothing is cached, so a change of the player's VIP data counts at the next call.
 */
#include "game/features/vip/SelfVipPlayerInfo.h"

#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"

namespace SelfVipPlayerInfo {

namespace {

// T is deduced from the column alone. That lets a plain 0 stand in for a column of another number
// type, such as double. The VIP row is looked up only when isVip is set.
template <class T> T limit(T VipTemplateInfo::*column, std::type_identity_t<T> withoutVip)
{
    return selfVipInfo().isVip ? selfVipTemplate().*column : withoutVip;
}

} // namespace

const VipPlayerInfo& selfVipInfo()
{
    return selfPlayer().vipPlayerInfo;
}

const VipTemplateInfo& selfVipTemplate()
{
    return VipTemplateList::getVipTemplateInfo(selfVipInfo().type);
}

int maxVigour()
{
    return limit(&VipTemplateInfo::max_vigourint, 200);
}

int maxVigourBuyNum()
{
    return limit(&VipTemplateInfo::vigour_buy_numint, 2);
}

int maxAwardTaskNum()
{
    return limit(&VipTemplateInfo::ad_task_numint, 20);
}

int maxZhaocaiNum()
{
    return limit(&VipTemplateInfo::zhaocai_numint, 5);
}

double dipLuckAdd()
{
    return limit(&VipTemplateInfo::dip_luck_add, 0);
}

double ruyiUpLuckAdd()
{
    return limit(&VipTemplateInfo::ruyi_up_luck_add, 0);
}

bool gardenAutoPick()
{
    return limit(&VipTemplateInfo::farmland_auto_pickbool, false);
}

} // namespace SelfVipPlayerInfo
