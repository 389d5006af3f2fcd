/*
 * Turns the server's tower messages into changes of the shared TowerInfo and reports them on the
 * tower bus. GetTowerInfoHandler replaces the whole object, while the other handlers change the
 * current one in place. Reward messages fill the reward list, from which the battle result later
 * takes its items. Handlers update the model before they emit the event that concludes a message,
 * so listeners can read the new state. Fields must be read in the order in which the message holds
 * them.
 */
#include "game/features/tower/TowerMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/net/readList.h"
#include "game/features/result/resultPanels.h"
#include "game/features/tower/TowerRewardList.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

namespace {

// The object is replaced by each information reply, so handlers fetch it anew for each message
// instead of keeping a reference.
Ref<TowerInfo> towerInfo()
{
    return game().towerInfo();
}

// The result panel is held back until the battle has been shown. In this message 0 means victory.
struct TowerChallengeResultHandler : Handler<ProtocolType::PP_TOWER_CHALLENGE_RESULT> {
    void handlePackage(PackageIn& in) override
    {
        const bool won = in.readByte() == 0;
        const int floor = in.readInt();

        bool firstTime = false;
        if (const auto tower = towerInfo(); tower && won) {
            // The comparison must come before the record is raised. With a record of 12, winning
            // floor 13 gives true and makes the record 13; winning floor 13 again gives false.
            firstTime = floor > tower->maxPassFloorID;
            if (firstTime) tower->maxPassFloorID = floor;
            tower->currFloorID = floor;
            // Sent for each victory that finds a model, also when the record stays the same.
            bus::tower().emit(TowerModuleEvent::MAX_FLOOR_UPDATE);
            tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
        }

        // The lines are copied, so a later reward message can't change a panel that is already
        // queued. A defeat, or a floor without stored rewards, still queues the panel, with an
        // empty list.
        RewardList rewards;
        if (const auto* lines = won ? game().towerRewardList->getChallengeRewardInfo(floor) : nullptr)
            for (const auto& line : *lines) rewards.push_back({.templateID = line.templateID, .num = line.num});
        queueResult(create<PveBattleResultPanel>(), std::move(rewards));

        // When a player has reconnected into the battle, the tower isn't open behind it.
        if (!busy::towerPanel()) SetModuleUtils::addTower(false, ToTowerData{.panelType = ToTowerData::RECONNECT_OPEN});
        // Sent even without a model; isFirstTimeWin is then false.
        bus::tower().emit(TowerModuleEvent::CHALLENGE_FINISH,
                          record({{"isWin", won}, {"curFloorID", floor}, {"isFirstTimeWin", firstTime}}));
    }
};

TowerRewardItemInfo readRewardLine(PackageIn& in)
{
    TowerRewardItemInfo line;
    line.floor = in.readInt();
    line.templateID = in.readInt();
    line.num = in.readInt();
    return line;
}

// Replaces the rewards of those floors that the message names.
struct TowerRewardHandler : Handler<ProtocolType::PP_TOWER_REWARD_RESULT> {
    void handlePackage(PackageIn& in) override
    {
        const int type = in.readByte();
        const auto lines = readList(in, readRewardLine);
        auto& store = *game().towerRewardList;
        // All named floors are emptied before any line is added. If one floor has two lines,
        // cleaning and adding in a single loop would erase the first line again when the second is
        // reached. Floors that the message doesn't name keep their rewards.
        for (const auto& line : lines) store.cleanFloorRewardInifo(type, line.floor);
        for (const auto& line : lines) store.addRewardInfo(type, line);
        bus::tower().emit(TowerModuleEvent::RETURN_REWARD_RESULT, record({{"rewardType", type}}));
    }
};

} // namespace

// The new object is filled completely before it is stored, so no one sees a half-read model
// through game(). Values that aren't in the message, such as rebornNum and startSweepFloor, go
// back to their defaults.
void GetTowerInfoHandler::handlePackage(PackageIn& in)
{
    const auto tower = create<TowerInfo>();
    tower->currFloorID = in.readInt();
    tower->maxPassFloorID = in.readInt();
    tower->lastResetTowerTime = in.readNumber();
    tower->lastRebornResetTime = toInt32(in.readNumber());
    tower->firstSuccessTime = toInt32(in.readNumber());
    tower->lastLogOffDeadTime = toInt32(in.readNumber());
    tower->currSweepState = in.readByte();
    tower->hasDouble = in.readByte() == 1;
    tower->isLockDouble = in.readByte() == 1;
    tower->isOpenReborn = in.readByte() == 1;
    // Replaces the midnight start of the day that the constructor has set.
    tower->setRefreshSeconds(in.readInt());
    game().setTowerInfo(tower);

    const int mode = in.readByte();
    // Mode refresh only updates the model. Mode openIfDead goes on to open the tower when
    // lastLogOffDeadTime is above 0, and mode open does so regardless of it. The model is stored
    // by now, so the tower opens with the new data.
    if (mode == refresh || (mode == openIfDead && tower->lastLogOffDeadTime <= 0)) return;
    SetModuleUtils::addTower();
}

void ResetTowerHandler::handlePackage(PackageIn& in)
{
    // A first byte above 0 means refusal: nothing changes and no event is sent.
    if (in.readByte() > 0) return;
    const int64_t resetTime = in.readNumber();
    if (const auto tower = towerInfo()) {
        tower->currFloorID = 0;
        tower->lastResetTowerTime = resetTime;
        tower->hasDouble = tower->isLockDouble = false;
        tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
    }
    // Sent after an accepted reset even when there is no model to change.
    bus::tower().emit(TowerModuleEvent::RESET_SUCCESS);
}

void TowerChallengeHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (in.readByte() > 0 || !tower) return;
    const int floor = in.readInt();
    // From here on the double reward can't be chosen any more. The floor isn't stored, since it
    // hasn't been passed yet; it only travels with the event.
    tower->isLockDouble = true;
    tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
    bus::tower().emit(TowerModuleEvent::START_CHALLENGE, record({{"challengeFloor", floor}}));
}

// --- The sweep ---

void StartSweepTowerHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (in.readByte() > 0 || !tower) return;
    tower->startSweepFloor = in.readInt();
    // Taken from the local program clock, not from the server, so it can be compared only with
    // other values of clock::millis().
    tower->sweepStartTimer = clock::millis();
    tower->isLockDouble = true;
    tower->currSweepState = TowerInfo::SWEEP_STATE_ING;
    bus::tower().emit(TowerModuleEvent::START_SWEEP);
}

void SweepOneFloorDoneHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (in.readByte() > 0 || !tower) return;
    // The sweep state stays as it is, because further floors may follow. EndSweepTowerHandler is
    // what sets it back to none.
    tower->currFloorID = in.readInt();
    bus::tower().emit(TowerModuleEvent::ONE_FLOOR_SWEEP_DONE, record({{"floorID", tower->currFloorID}}));
}

void EndSweepTowerHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (!tower) return;
    in.readByte(); // the floor counts whatever the result
    tower->currFloorID = in.readInt();
    tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
    bus::tower().emit(TowerModuleEvent::END_SWEEP);
}

// The sweep stops here whatever the server answers.
void ExitSweepTowerHandler::handlePackage(PackageIn&)
{
    // STOP differs from the NONE of a sweep that has ended, but isSweeping() is false for both.
    // The floor reached is kept.
    if (const auto tower = towerInfo()) tower->currSweepState = TowerInfo::SWEEP_STATE_STOP;
    bus::tower().emit(TowerModuleEvent::EXIT_SWEEP);
}

void SweepSpeedUpHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (in.readByte() > 0 || !tower) return;
    // Must be taken before currFloorID is overwritten. With floor 20 passed and 35 in the message,
    // the event reports 21 to 35.
    const int from = tower->currSweepFloor();
    tower->currFloorID = in.readInt();
    tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
    bus::tower().emit(TowerModuleEvent::SPEED_UP_SWEEP,
                      record({{"currSweepFloor", from}, {"endSweepFloor", tower->currFloorID}}));
}

// --- What is paid for ---

void TowerRebornHandler::handlePackage(PackageIn& in)
{
    // All four values are read before the result is judged. Result 1 shows its notice even without
    // a model; other results that aren't 0 end silently.
    const int result = in.readByte();
    const int type = in.readByte();
    const int64_t resetTime = in.readNumber();
    const int rebornTime = toInt32(in.readNumber());
    if (result == 1) return notice("tarne.tower.mainPanel_notEnoughYuanbao");
    const auto tower = towerInfo();
    if (result != 0 || !tower) return;

    // Any value up to 0 means that no death is waiting, so a later reply in mode openIfDead won't
    // open the tower.
    tower->lastLogOffDeadTime = -1;
    if (type == TowerInfo::REBORN_TYPE_REBORN) {
        tower->lastRebornResetTime = rebornTime;
        notice("tarne.tower.mainPanel_rebornSuccess");
    } else {
        // Both REBORN_TYPE_UNREBORN and REBORN_TYPE_RESET come here: the run starts again from the
        // bottom, and the reset time is taken over. Only a revive keeps the floor.
        tower->currFloorID = 0;
        tower->isLockDouble = false;
        tower->lastResetTowerTime = resetTime;
    }
    tower->currSweepState = TowerInfo::SWEEP_STATE_NONE;
    bus::tower().emit(TowerModuleEvent::REBORN, record({{"rebornType", type}}));
}

void TowerUseDoubleRewardHandler::handlePackage(PackageIn& in)
{
    const auto tower = towerInfo();
    if (in.readByte() != 0 || !tower) return;
    const int option = in.readByte();
    // Taking the double reward also locks the choice. The option doesn't affect the model and is
    // only passed on with the event.
    tower->hasDouble = tower->isLockDouble = true;
    bus::tower().emit(TowerModuleEvent::USE_DOUBLE_REWARD, record({{"optType", option}}));
}

// TowerChallengeResultHandler and TowerRewardHandler are visible only in this source file, so they
// have to be registered here. A new handler needs its own line as well.
void addTowerHandlers(Registrar& add)
{
    add.handler<GetTowerInfoHandler>();
    add.handler<TowerChallengeHandler>();
    add.handler<TowerChallengeResultHandler>();
    add.handler<ResetTowerHandler>();
    add.handler<StartSweepTowerHandler>();
    add.handler<SweepOneFloorDoneHandler>();
    add.handler<EndSweepTowerHandler>();
    add.handler<ExitSweepTowerHandler>();
    add.handler<SweepSpeedUpHandler>();
    add.handler<TowerMallBuyHandler>();
    add.handler<TowerRebornHandler>();
    add.handler<TowerUseDoubleRewardHandler>();
    add.handler<TowerRewardHandler>();
}
