/*
 * Closes the systems that must not stay on screen beside the one about to open. setup() reads rows
 * of a system id and the list of ids it excludes, and mutex() looks up the row of the opening
 * system and passes each id in it to diposeModule(). There a system is closed either as single
 * panels inside a module or by disposing of a whole module.
 */
#include "game/core/module/ModuleMutex.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamRoom.h"
#include "runtime/base/text.h"

namespace {

using namespace ModuleType;

PerGame<Table<int, std::vector<int>>> excluded;

void closePanels(const IModule* module, int systemId)
{
    if (!module) return;
    const auto found = module->modulePanels().find(systemId);
    if (found == module->modulePanels().end()) return;
    const auto panels = found->second; // a copy: a panel that closes leaves the module's own list
    for (const auto& panel : panels)
        if (auto* closing = cast<IPanel>(panel)) closing->close();
}

void disposeWhole(int moduleId)
{
    // The local Ref holds the module while dispose() runs, as the manager may drop its own
    // reference meanwhile.
    if (const Ref<IModule> module = api().moduleManager->getModule(moduleId)) module->dispose();
}

} // namespace

void SystemMutexTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const int systemId = row.i32();
        excluded().add(systemId, intList(row.text()));
    });
}

const std::vector<int>* SystemMutexTemplateList::getTemplateById(int systemId)
{
    return excluded().find(systemId);
}

void ModuleMutex::mutex(int systemId)
{
    if (const auto* systems = SystemMutexTemplateList::getTemplateById(systemId))
        for (const int system : *systems) diposeModule(system);
}

void ModuleMutex::diposeModule(int systemId)
{
    const auto& modules = *api().moduleManager;
    switch (systemId) {
    case EQUIP_MIX:
    case EQUIP_GOD_CAST:
    case FURNACE:
    case GEM_FORGE:
        // These four are panels listed by the equipment module under their own ids, so that module
        // itself stays open.
        return closePanels(modules.getModule(EQUIP), systemId);
    case TRANSPORT:
    case BIG_MAP:
    case ZHAO_CAI:
    case GET_REWARD:
    case CHARGE_FEEDBACK:
        return closePanels(&api().layerManager->getScenePanelModule(), systemId);
    case AWARD_TASK:
        return closePanels(modules.getModule(TASK), systemId);
    case MULTI_INSTANCE: {
        disposeWhole(systemId);
        const auto& room = game().multiDupTeamData;
        // The exit message goes out only for a joined room that hasn't started: roomId 7 with
        // isStart false sends it, roomId 0 doesn't.
        if (!room->isStart && room->roomId > 0) MultiDupExitRoomSocketHandler::send();
        return;
    }
    case MULTI_ATHLETICS:
        disposeWhole(systemId);
        if (game().multiAthTeamData->roomId > 0) MultiAthExitRoomSocketHandler::send();
        return;
    case SOUL:
        return disposeWhole(systemId);
    case FRIENDS:
        // The break leads on to the general closing below, so this system gets both the event and
        // the closing of its panels.
        bus::friends().emit(FriendModuleEvent::MIN_ALL_CHAT_PANEL);
        break;
    default:
        break;
    }
    // The module may not be open, and closePanels() accepts the null pointer then.
    closePanels(modules.getModule(systemId), systemId);
}
