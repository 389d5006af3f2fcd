/*
 * Closes the systems that must not stay open beside another one. The table gives the excluded ids
 * for a system id; mutex() looks up the row and hands its ids one by one to diposeModule(). That
 * function closes single panels or disposes a whole module, and for team systems it may also tell
 * the server that the player leaves. Until the table has been read, mutex() closes nothing.
 */
#include "game/module/ModuleMutex.h"

#include "game/app/GlobalAPI.h"
#include "game/app/GlobalData.h"
#include "game/bus/bus.h"
#include "game/common/PerGame.h"
#include "game/common/tables.h"
#include "game/friend/FriendModuleEvent.h"
#include "game/module/IModuleManager.h"
#include "game/module/ModuleType.h"
#include "game/net/ProtocolType.h"
#include "game/net/sendPacket.h"
#include "game/service/ILayerManager.h"
#include "game/team/ITeamRoom.h"
#include "runtime/base/text.h"

namespace {

using namespace ModuleType;

// The exclusion runs one way. If the row of 5 lists 7, mutex(5) closes 7, but mutex(7) leaves 5
// open unless 7 has a row that lists 5.
PerGame<Table<int, std::vector<int>>> excluded;

void closePanels(const IModule* module, int systemId)
{
    if (!module) return;
    const auto found = module->modulePanels().find(systemId);
    if (found == module->modulePanels().end()) return;
    const auto panels = found->second; // who closes leaves the module's own list
    for (const auto& panel : panels)
        if (auto* closing = cast<IPanel>(panel)) closing->close();
}

void disposeWhole(int moduleId)
{
    // The Ref keeps the module alive until its dispose() returns, even if the manager lets go of
    // it meanwhile.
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
    // A system without a row excludes nothing.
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
        // These four are panels inside the EQUIP module, filed there under their own ids. Just the
        // panels with this id close; EQUIP itself isn't disposed.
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
        // Sent while the player is in a room that hasn't started. Once it has, closing the module
        // doesn't give up the team.
        if (room && !room->isStart() && room->roomId() > 0) sendPacket(ProtocolType::PP_MULTI_DUP_LEAVE_TEAM);
        return;
    }
    case MULTI_ATHLETICS: {
        disposeWhole(systemId);
        const auto& room = game().multiAthTeamData;
        if (room && room->roomId() > 0) sendPacket(ProtocolType::PP_MULTI_ARENA_LEAVE_TEAM);
        return;
    }
    case SOUL:
        return disposeWhole(systemId);
    case FRIENDS:
        bus::friends().emit(FriendModuleEvent::MIN_ALL_CHAT_PANEL);
        // Leaves the switch instead of returning, so that the module's own panels are closed below
        // as well.
        break;
    default:
        break;
    }
    closePanels(modules.getModule(systemId), systemId);
}
