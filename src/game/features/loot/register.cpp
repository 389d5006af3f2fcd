/*
 * Hands the registrar the setup functions of three tables, the message handlers of boxes and
 * pending rewards, and the function that sends the first request for pending rewards.
 */
#include "game/features/loot/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/loot/boxes.h"
#include "game/features/loot/pendingRewards.h"

void registerLoot(Registrar& add)
{
    add.table("DropCatalogTemplateList.txt", 2, DropTemplateList::setup);
    add.table("DropCatalogLevelTemplateList.txt", 2, DropLevelTemplateList::setup);
    add.table("BoxTemplateList.txt", 4, BoxTemplateList::setup);
    addBoxHandlers(add);
    addPendingRewardHandlers(add);
    add.firstRequest(ModuleType::GET_REWARD, GetAllRewardInfoHandler::send);
}
