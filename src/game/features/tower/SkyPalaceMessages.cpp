/*
 * Takes the server's messages about the sky palace and writes them to SkyPalaceModel. Small
 * helpers read a palace with its floor and store the pair in the order that the model needs.
 * Battles run from the start message to the result, sweeps from the start through single floors to
 * completion, a break or the sped-up reply. The fields must be read in the order in which the
 * packet has them, even where a value isn't used.
 */
#include "game/features/tower/SkyPalaceMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/readList.h"
#include "game/features/result/resultPanels.h"
#include "game/features/tower/SkyPalaceModel.h"
#include "game/features/tower/SkyPalaceTables.h"

namespace {

SkyPalaceModel& model()
{
    return *game().skyPalaceModel;
}

struct Floor {
    int palace = 0;
    int floor = 0;
};

Floor readFloor(PackageIn& in)
{
    const int palace = in.readByte();
    const int floor = in.readByte();
    return {palace, floor};
}

// The result panel and the model use different types for a reward. The amount is narrowed to int
// here.
SkyPalaceDrops asDrops(const RewardList& rewards)
{
    SkyPalaceDrops drops;
    for (const auto& entry : rewards)
        drops.push_back({.templateId = entry.templateID, .amount = static_cast<int>(entry.num)});
    return drops;
}

void setNext(Floor next)
{
    // The palace goes first because setNextFloor works out the current floor from it and then
    // emits the event for both.
    model().nextPalace = next.palace;
    model().setNextFloor(next.floor);
}

void setSweepNext(Floor next)
{
    model().sweepPalaceNext = next.palace;
    model().setSweepFloorNext(next.floor);
}

void setSweepCurrent(Floor current)
{
    model().sweepPalaceCurrent = current.palace;
    model().setSweepFloorCurrent(current.floor);
}

// The result panel is held back until the battle has been shown. The new record comes with the next reply of
// SkyPalaceInfoHandler.
struct SkyPalaceBattleResultHandler : Handler<ProtocolType::SKY_PALACE_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override
    {
        const int result = in.readByte();
        const Floor next = readFloor(in);
        const RewardList rewards = readRewards(in);
        const bool won = result == EnumSkyPalace::BATTLE_RESULT_WIN;
        queueResult(create<PveBattleResultPanel>(), won ? rewards : RewardList());

        setNext(next);
        // The model gets the rewards whatever the result is, while the panel shows them only after
        // a win. The reward and the result are stored before setInBattle announces the end.
        model().setBattleReward(asDrops(rewards));
        model().setBattleResult(result);
        model().setInBattle(false);
    }
};

struct SkyPalaceSweepCompleteHandler : Handler<ProtocolType::SKY_PALACE_SWEEP_COMPLETE> {
    void handlePackage(PackageIn& in) override
    {
        setSweepNext(readFloor(in));
        model().setSweepState(EnumSkyPalace::SWEEP_END);
        // Puts the sweep's position back to the first floor of the first palace. The sped-up reply
        // does the same.
        setSweepCurrent({1, 1});
    }
};

} // namespace

void SkyPalaceInfoHandler::handlePackage(PackageIn& in)
{
    const Floor best = readFloor(in);
    const Floor next = readFloor(in);
    in.readInt(); // the drop, which the table has too
    const int sweeps = in.readByte();
    const int firstDay = in.readByte();

    model().recordPalace = best.palace;
    model().setRecordFloor(best.floor);
    setNext(next);
    model().setSweepcount(sweeps);
    model().setInfoInit(true);
    model().setIsFirstDay(firstDay);
    model().setNextReward(SkyPalaceTemplate::getInfoByFloor(next.palace, next.floor));
    // The sweep's next floor is the last field of the packet, so it can be read only after the
    // fields above.
    setSweepNext(readFloor(in));
}

void SkyPalaceStartBattleHandler::handlePackage(PackageIn& in)
{
    // The floor is read but not stored, as the model already has the next floor from the other
    // replies.
    readFloor(in);
    model().setInBattle(true);
}

void SkyPalaceSweepHandler::handlePackage(PackageIn& in)
{
    model().setSweepReward(readList(in, SkyPalaceDropInfo::read));
}

void SkyPalaceSweepStartHandler::handlePackage(PackageIn& in)
{
    setSweepNext(readFloor(in));
    model().setSweepState(EnumSkyPalace::SWEEP_START);
}

void SkyPalaceSweepOneHandler::handlePackage(PackageIn& in)
{
    auto [palace, floor, drops] = SkyPalaceSweepInfo::read(in);
    setSweepCurrent({palace, floor});
    // The message names only the cleared floor, so the next one is worked out here. After floor 4
    // of palace 2 comes floor 5, and after floor 9 comes floor 1 of palace 3.
    setSweepNext(floor == SkyPalaceModel::FLOOR_MAX ? Floor{palace + 1, 1} : Floor{palace, floor + 1});
    model().setSweepReward(std::move(drops));
}

void SkyPalaceSweepBreakHandler::handlePackage(PackageIn& in)
{
    readFloor(in);
    // Only the state changes. The sweep's next floor stays where the last message put it.
    model().setSweepState(EnumSkyPalace::SWEEP_BREAK);
}

void SkyPalaceSweepAccelerate::handlePackage(PackageIn& in)
{
    auto floors = readList(in, SkyPalaceSweepInfo::read);
    // The packet has the next floor behind the list, so the list is read first. It is stored
    // afterwards, so that the next floor is already current when setSweepList emits its event.
    setSweepNext(readFloor(in));
    model().setSweepList(std::move(floors));
    setSweepCurrent({1, 1});
}

void addSkyPalaceHandlers(Registrar& add)
{
    add.handler<SkyPalaceBattleResultHandler>();
    add.handler<SkyPalaceInfoHandler>();
    add.handler<SkyPalaceStartBattleHandler>();
    add.handler<SkyPalaceSweepHandler>();
    add.handler<SkyPalaceSweepAccelerate>();
    add.handler<SkyPalaceSweepBreakHandler>();
    add.handler<SkyPalaceSweepCompleteHandler>();
    add.handler<SkyPalaceSweepOneHandler>();
    add.handler<SkyPalaceSweepStartHandler>();
}
