/*
 * Keeps the HUD's panel of countdowns and works from the start, even before that panel exists.
 * Until `setup`, entries and their colours wait in a map by ID; `setup` creates the panel, moves
 * them over, and from then on the public functions go straight to it. The panel stays hidden until
 * cultivation is open, but takes entries meanwhile. One entry is made here, the daily mount
 * practice, which is worked out anew whenever level, VIP state or counters change.
 */
#include "game/features/hud/SceneCDGlobal.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/guild/task/ClubTaskMessages.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/hud/timers/SceneCdOpenParticleEffect.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"
#include "game/world/scene/objects/sceneObjEvents.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/tween/Tween.h"

#include <map>
#include <optional>

namespace {

// An entry that came before the panel. Its countdown goes on meanwhile.
struct EarlyEntry {
    int secondsLeft() const
    {
        // Takes off the whole seconds since the entry came. With a time of 60 and 4500 ms gone, 4
        // are taken off and 56 are left; after 75 seconds the result is 0 rather than -15.
        return static_cast<int>(std::max<int64_t>(0, info.time - (clock::millis() - came) / 1000));
    }

    SceneCDinfo info;
    // Set when the entry is built. `addCD` gives only `info`, so adding the same ID again restarts
    // the countdown and drops a colour set before.
    int64_t came = clock::millis();
    std::optional<uint32_t> colour = {};
};

class Timers : public Object {
public:
    void setup()
    {
        // A second call must not create another panel or register the listeners twice.
        if (panel) return;
        panel = create<SceneCDView>();
        panel->move(-15, 225);
        panel->setVisible(false);
        api().layerManager->getScenePanelModule().add(panel);
        showEarly();
        // The answer brings the entry of the guild's tasks.
        atEachConnection(GetClubMainHandler::send);
        atEachConnection(GetClubTaskInfoHandler::send);

        // If cultivation is open already, there is nothing to wait for. Otherwise either the first
        // list of systems or a single opening can reveal the panel.
        if (!reveal()) {
            bus::common().on(CommonModuleEvent::SYSTEM_ALL_UPDATE, this, &Timers::systemsListed);
            bus::common().on(CommonModuleEvent::SYSTEM_OPEN, this, &Timers::systemOpened);
        }
        game().rideInfo->on(RideInfoUpdateEvent::CHANGE_PRACTISE_TIME, this, &Timers::updatePractice);
        // The counters of a new day may lack that of the practice.
        bus::common().on(CommonModuleEvent::REFRESH_ALL_FREE_INFO, this, &Timers::updatePractice);
        selfPlayer().on(VipCommonEvent::VIPSTATECHANGE, this, &Timers::updatePractice);
        selfPlayer().on(BaseRoleInfoUpdateEvent::UPGRADE, this, &Timers::updatePractice);
        // The listeners report only later changes, so the first state has to be worked out here.
        updatePractice();
    }

    Ref<SceneCDView> panel;
    std::map<int, EarlyEntry> early;

private:
    void showEarly()
    {
        // `exchange` empties the map before the loop starts; the returned map lives until the loop
        // ends.
        for (auto& [id, entry] : std::exchange(early, {})) {
            // The panel gets what is left now, not the time that was given when the entry came.
            // The colour follows `addData`, since it is set by the ID of an entry.
            entry.info.time = entry.secondsLeft();
            panel->addData(entry.info);
            if (entry.colour) panel->setColor(id, *entry.colour);
        }
    }

    // Shows the panel for good if cultivation is open. Returns whether it is.
    bool reveal()
    {
        if (!SystemOpenTemplateList::isOpen(ModuleType::CULTIVATION)) return false;
        // Both listeners go, whichever of them led here, so the opening can't be shown twice. When
        // `setup` calls this, neither is registered yet.
        bus::common().off(CommonModuleEvent::SYSTEM_ALL_UPDATE, this, &Timers::systemsListed);
        bus::common().off(CommonModuleEvent::SYSTEM_OPEN, this, &Timers::systemOpened);
        panel->setVisible(true);
        return true;
    }

    // Only the first list of open systems counts.
    void systemsListed()
    {
        // Removed here as well, because `reveal` does so only if cultivation is open. If it isn't,
        // `systemOpened` goes on listening.
        bus::common().off(CommonModuleEvent::SYSTEM_ALL_UPDATE, this, &Timers::systemsListed);
        reveal();
    }

    void systemOpened()
    {
        // Other systems open too; the effect waits for the one that reveals the panel.
        if (!reveal()) return;
        auto& layer = api().layerManager->getTipLayer();
        const Point middle{1.0 * halfDown(config().GAME_WIDTH), 1.0 * halfDown(config().GAME_HEIGHT)};
        const auto flight = create<SceneCdOpenParticleEffect>();
        // The target is a point inside the panel. It goes through stage coordinates because the
        // effect lies in another layer.
        flight->play(middle, layer.fromStage(panel->toStage({60, 30})), 2000);
        if (flight->bitmap()) layer.add(flight);
        // `reveal` has just made the panel visible. It is made transparent again, so that it can
        // fade in after the delay.
        panel->setAlpha(0);
        Tween::to(panel, 1, {.alpha = 1}, {.delay = 1});
    }

    void updatePractice()
    {
        const auto& player = selfPlayer();
        // Below this level the entry is neither added nor removed.
        if (player.level() < SceneCDGlobal::PRACTISE_OPEN_PLAYER_LEV) return;
        const auto& vip = player.vipPlayerInfo;
        const int most = vip.isVip ? VipTemplateList::getVipTemplateInfo(vip.type).mount_practice_max_daily : 5;
        // With a maximum of 5 and 3 practices used, 2 are left and the text gets 2 and 5. Once all
        // are used, the entry disappears.
        const int64_t left = int64_t{most} - player.freeCount(FreeInfoConst::DAILY_MOUNT_PRACTISE);
        if (left <= 0) return panel->removeData(SceneCDId::RIDE_PRACTISE);
        panel->addData(
            {.id = SceneCDId::RIDE_PRACTISE,
             .moduleId = ModuleType::RIDE_PRACTISE,
             .textArr = {LanguageManager::getWord("qorv.core.view.sceneCD.SceneCDGlobal.ridePractise", left, most)},
             .clickHandler = [] {
                 ModuleOpenUtil::open(ModuleType::RIDE, record({{"index", 4}}));
             }});
    }
};

PerGame<Timers> timers;

} // namespace

void SceneCDGlobal::setup()
{
    timers->setup();
}

void SceneCDGlobal::addCD(const SceneCDinfo& entry)
{
    if (timers->panel)
        timers->panel->addData(entry);
    else
        timers->early[entry.id] = {entry};
}

void SceneCDGlobal::removeIcon(int id)
{
    if (timers->panel) return timers->panel->removeData(id);
    timers->early.erase(id);
}

void SceneCDGlobal::setState(State state)
{
    // Before `setup` the state isn't kept, unlike entries and colours.
    if (timers->panel) timers->panel->setState(state);
}

int SceneCDGlobal::getCDTime(int id)
{
    if (timers->panel) return timers->panel->getCDTime(id);
    const auto found = timers->early.find(id);
    // An unknown ID gives 0, just like a countdown that has run out.
    return found == timers->early.end() ? 0 : found->second.secondsLeft();
}

void SceneCDGlobal::setColor(int id, uint32_t colour)
{
    if (timers->panel) return timers->panel->setColor(id, colour);
    // Before `setup` a colour is kept only for an entry that was already added, so `addCD` has to
    // come first.
    if (const auto found = timers->early.find(id); found != timers->early.end()) found->second.colour = colour;
}
