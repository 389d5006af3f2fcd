/*
 * Gives access to the running game's GlobalData through game(), lets a module put another object
 * in its place, and carries the setters that have side effects. setCurrentData() moves the lasting
 * part over to the new object before the swap. The tower and guide setters store their value first
 * and then emit an event on the bus, so that listeners which read the data back find the new
 * state.
 */
#include "game/core/app/GlobalData.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/modules.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tower/TowerInfo.h"
#include "runtime/host/errors.h"
#include "runtime/package/Domain.h"

namespace {

struct Current {
    Ref<GlobalData> data = create<GlobalData>();
};
PerGame<Current> current;

} // namespace

GlobalData& game()
{
    return *current().data;
}

void setCurrentData(const Ref<GlobalData>& data)
{
    // Without this return, the lasting data would be moved onto itself and the models moment would
    // run again.
    if (data == &game()) return;
    // This must precede the swap, because game() still means the old object here. The cast limits
    // the move to the lasting part.
    static_cast<LastingData&>(*data) = std::move(game());
    current().data = data;
    features().run(Moment::models);
}

GlobalData::GlobalData() = default;
GlobalData::~GlobalData() = default;

std::string GlobalData::GAME_NAME() const
{
    trace(platform);
    return LanguageManager::getWord(platform == "tovrin" ? "qorv.core.data.GlobalData.lan0tovrin"
                                                         : "qorv.core.data.GlobalData.lan0");
}

// --- Scene ---

bool GlobalData::isNewHandPlot(int ver) const
{
    // Both ends of a range count: with version 2, plot 10499 gives true and 10500 false. Version 3
    // with plot 10499 gives false, and so does the initial plotId of −1.
    return (ver == 2 && plotId >= 10101 && plotId <= 10499) || (ver == 3 && plotId >= 310000 && plotId <= 340000);
}

int GlobalData::currentMapId() const
{
    return selfPlayer->currentMapID;
}

void GlobalData::setCurrentMapId(int mapId)
{
    selfPlayer->currentMapID = mapId;
}

bool GlobalData::mapClickEnable() const
{
    return mapClickEnable_ && !saintBeastsCoverMap();
}

void GlobalData::setAutoBattle(int sysType, int isAuto)
{
    if (isAuto == 1) autoBattle_.insert(sysType);
    if (isAuto == 0) autoBattle_.erase(sysType);
}

void GlobalData::setTowerInfo(Ref<TowerInfo> info)
{
    towerInfo_ = std::move(info);
    bus::tower().emit(TowerModuleEvent::UPDATE_TOWER_INFO);
}

// --- Guide tips ---

void GlobalData::setGuideStep(int step)
{
    guideStep_ = step;
    // The tip itself stays set, so its param1 can go out with the event. Without a tip, 0 is sent.
    if (step == 0) bus::common().emit(CommonModuleEvent::FINISH_GUIDETIP, guideTip_ ? guideTip_->param1 : 0);
}

void GlobalData::setGuideTipInfo(Ref<DeployItemInfo> info)
{
    // Setting the current tip again returns before the step is reset, so a running guide keeps its
    // place.
    if (!enableGuideTip_ || info == guideTip_) return;
    guideStep_ = 0;
    // With A as the current tip, setting B leaves B current and A as the last one. Both are in
    // place before the event.
    lastGuideTip_ = std::exchange(guideTip_, std::move(info));
    bus::common().emit(CommonModuleEvent::SET_GUIDETIP);
}

void GlobalData::setLastGuideTipInfo(Ref<DeployItemInfo> info)
{
    lastGuideTip_ = std::move(info);
}

void GlobalData::setEnableGuideTip(bool enable)
{
    // Switched off before the event, so a listener that sets a new tip during it is turned away.
    enableGuideTip_ = enable;
    if (enable) return;
    // On this event the guide's views remove themselves. They still need the old tip, and a step other than 0.
    guideStep_ = 999;
    bus::common().emit(CommonModuleEvent::SET_GUIDETIP);
    // Writing the field directly emits no FINISH_GUIDETIP, which setGuideStep(0) would do.
    guideStep_ = 0;
    guideTip_ = lastGuideTip_ = nullptr;
}

// --- What lasts ---

LastingData::LastingData() : domain(Domain::program()) {}
LastingData::~LastingData() = default;
LastingData& LastingData::operator=(LastingData&&) noexcept = default;
