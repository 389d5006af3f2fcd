#include "game/core/module/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleManager.h"
#include "game/core/module/ModuleMutex.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/EconomyMessages.h"

namespace {

// It comes without art, and unseen.
void openGarden()
{
    if (const auto& modules = api().moduleManager)
        modules->addModule(ModuleType::GARDEN, record({{"id", -1}}), {.loadAssets = false, .showLoading = false});
}

// What a system asks the server for when it opens, so that its model is filled before the player comes.
void addFirstRequests(Registrar& add)
{
    using namespace ModuleType;

    add.firstRequest(ZHAO_CAI, UpdateSelfZhaocaiNumSocketHandler::sendUpdate);
    add.firstRequest(JU_HUN, JuhunGetInfoSocketHandler::send);
    add.firstRequest(GARDEN, openGarden);
}

} // namespace

void registerModules(Registrar& add)
{
    add.type<ModuleManager>("qorv.module.ModuleManager");
    add.table("SystemOpenTemplateList.txt", 2, SystemOpenTemplateList::setup);
    add.table("SystemMutexTemplateList.txt", 2, SystemMutexTemplateList::setup);
    addFirstRequests(add);
}
