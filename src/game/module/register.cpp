/*
 * Adds the module manager under its class name, with the tables for the opening of systems and for
 * their mutual exclusion.
 */
#include "game/module/register.h"

#include "game/common/Registrar.h"
#include "game/module/ModuleManager.h"
#include "game/module/ModuleMutex.h"
#include "game/module/SystemOpenTemplateList.h"

void registerModules(Registrar& add)
{
    add.type<ModuleManager>("qorv.module.ModuleManager");
    add.table("SystemOpenTemplateList.txt", 2, SystemOpenTemplateList::setup);
    add.table("SystemMutexTemplateList.txt", 2, SystemMutexTemplateList::setup);
}
