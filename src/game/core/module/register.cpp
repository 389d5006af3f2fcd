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

    // The garden's model belongs to its module, not to the core. So the module is opened, unseen, as soon as the system
    // is.
    add.firstRequest(ModuleType::GARDEN, [] { SetModuleUtils::addGarden(record({{"id", -1}}), false); });
}
