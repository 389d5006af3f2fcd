/*
 * Presents systems that have just opened: their icons are made transparent, a pop-up is shown for
 * each, and when it closes an icon flies to its place on the bar, is faded in and has its deploy
 * actions run. Each stage starts the next through a callback, so the system is captured by value
 * all the way. The NPC panel is hidden for the time of the pop-ups.
 */
#include "game/features/activity/bar/openedSystems.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/IconView.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/hud/systemOpen/ConfirmFly.h"
#include "game/features/hud/systemOpen/OpenTipPanel.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/tween/Tween.h"

namespace {

constexpr int withPopUp = 1;

IconView& bar()
{
    return *SetActivityIcon::inst().iconView();
}

void runDeploys(const SystemOpenTemplate& system)
{
    for (const auto& action : system.deploys) DeployEventManager::handle(action);
}

void flyIn(const Ref<SystemOpenTemplate>& system, Point from)
{
    // The deploy actions wait for the landing, so without an icon to fly to this ends here.
    const auto* icon = bar().icon(system->systemId);
    if (!icon) return;
    create<ConfirmFly>(bar())->fly(bar().fromStage(from), {icon->x() + 10, icon->y() + 20}, [system] {
        // The icon may have been replaced during the flight.
        if (auto* reached = bar().icon(system->systemId)) Tween::to(reached, 0.5, {.alpha = 1});
        // Runs on landing even if the icon has left the bar by then.
        runDeploys(*system);
    });
}

void popUpsEnded()
{
    // Runs the callbacks of the scene change; introduceSystems() may have put the pop-ups in front
    // of them.
    selfPlayer().sceneChangeCallBack->excute();
    // guideStep() is read after the delay, so a guide that has begun meanwhile keeps the panel
    // hidden.
    afterInGame(1000, [] {
        if (game().guideStep() == 0) bus::task().emit(TaskModuleEvent::SET_NPC_PANEL_VISIBLE_STATE, 1);
    });
}

void showPopUps(const SystemOpenTemplateList::Templates& systems)
{
    bus::task().emit(TaskModuleEvent::SET_NPC_PANEL_VISIBLE_STATE, 0);
    // Set before the first pop-up is shown, so that the end of the last one can't be missed.
    OpenTipPanel::finishCallBack() = popUpsEnded;
    for (const auto& system : systems)
        OpenTipPanel::show(*system, [system](int, bool, Point from) { flyIn(system, from); });
}

} // namespace

void introduceSystems(const SystemOpenTemplateList::Templates& systems)
{
    // A copy, because the full list is still needed when nothing is left to announce.
    auto announced = systems;
    std::erase_if(announced, [](const auto& system) { return !system->isActivity() || system->tipType != withPopUp; });
    if (announced.empty() || !game().enableGuideTip()) {
        for (const auto& system : systems) runDeploys(*system);
        return;
    }
    // Transparent, not removed: flyIn() needs the icon's position, and the landing brings alpha
    // back to 1.
    for (const auto& system : announced)
        if (auto* icon = bar().icon(system->systemId)) icon->setAlpha(0);
    if (MapTemplateList::isDupTypeMap(game().currentMapId()))
        selfPlayer().sceneChangeCallBack->callBacks.emplace_front([announced] { showPopUps(announced); });
    else
        showPopUps(announced);
}
