/*
 * Registers the VIP growth table with its parser.
 */
#include "game/vip/register.h"

#include "game/common/Registrar.h"
#include "game/vip/VipTemplateList.h"

void registerVip(Registrar& add)
{
    add.table("VipGrowthTemplateList.txt", 4, VipTemplateList::parseData);
}
