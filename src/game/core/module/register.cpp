#include "game/core/module/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleManager.h"
#include "game/core/module/ModuleMutex.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"

void registerModules(Registrar& add)
{
    add.type<ModuleManager>("qorv.module.ModuleManager");
    add.table("SystemOpenTemplateList.txt", 2, SystemOpenTemplateList::setup);
    add.table("SystemMutexTemplateList.txt", 2, SystemMutexTemplateList::setup);

    // The garden has no model in the core: its module keeps that, and so comes with the system, unseen.
    add.firstRequest(ModuleType::GARDEN, [] { SetModuleUtils::addGarden(record({{"id", -1}}), false); });
}
