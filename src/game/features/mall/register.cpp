/*
 * Hands the Registrar what the mall needs: three template tables, each with the function that
 * reads it, the mall's message handlers, and the first request for the mystic shop.
 */
#include "game/features/mall/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/mall/MallMessages.h"
#include "game/features/mall/MallTables.h"
#include "game/features/mall/MysteriousMallTemplateList.h"

void registerMall(Registrar& add)
{
    add.table("MallTemplateList.txt", 2, ShopTemplateList::parseData);
    add.table("MysteriousMallTemplateList.txt", 6, MysteriousMallTemplateList::setup);
    add.table("MallGrouponTemplateList.txt", 9, GroupBuyTemplateList::parseData);
    addMallHandlers(add);
    add.firstRequest(ModuleType::MYSTIC_SHOP, [] { MysticShopInfoHandler::send(); });
}
