/*
 * Feeds numbered server messages to a logged-in game and checks what the tower feature makes of
 * them: the model, the events on the tower bus, notices, opened pages and requests sent. Tests
 * that need a model get it from inform(), which delivers 32000 and returns the model made by that
 * reply. A further inform() puts a new model in its place, so an earlier reference no longer shows
 * the current state. Recorded events, requests and notices are taken out as they are read, so an
 * expectation covers what came since the last reading.
 */
#include "game/core/clock/GameTime.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tower/TowerMessages.h"
#include "game/features/tower/TowerRewardList.h"
#include "game/features/tower/TowerTables.h"
#include "runtime/base/dates.h"
#include "support/LoggedInGame.h"
#include "support/QueuedResults.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Pointee;

namespace {

struct Tower : LoggedInGame {
    Tower()
    {
        watch(bus::tower(),
              {"update_info", "maxFloorUpdate", "towerModEvt_StartChallenge", "towerModEvt_ChallengeFinish",
               "towerModEvt_ResetSuccess", "towerModEvt_StartSweep", "towerModEvt_OneFloorSweepDone",
               "towerModEvt_EndSweep", "towerModEvt_ExitSweep", "towerModEvt_SpeedUpSweep", "towerModEvt_reborn",
               "towerModEvt_useDoubleReward", "towerModEvt_returnRewardResult"});
    }

    // The player is on floor 10 of at most 30 so far, and has left a sweep. The tower's day begins at five o'clock.
    TowerInfo& inform(int mode = 2, int deadSince = 0, int doubled = 0)
    {
        // The order and width of these values are the message format. The two equal bytes become
        // hasDouble and isLockDouble, and 18000 is the start of the tower's day in seconds, 5 *
        // 3600. The last byte decides whether the reply also opens the tower.
        receive(32000, 10, 30, i64(100), i64(200), i64(300), i64(deadSince), i8(2), i8(doubled), i8(doubled), i8(1),
                18000, i8(mode));
        // Also empties the event record, so a caller must have read earlier tower events before it
        // calls inform() again, or this expectation fails.
        EXPECT_THAT(announced(), ElementsAre("update_info"));
        return *game().towerInfo();
    }
    static auto run(const TowerInfo& t)
    {
        // The tuple holds copies in the order floor, sweep state, double, lock. The expected
        // tuples in the tests below follow the same order.
        return std::tuple(t.currFloorID, t.currSweepState, t.hasDouble, t.isLockDouble);
    }
    // Returns the pages on which the tower was opened since the last call.
    std::vector<int> opened()
    {
        std::vector<int> pages;
        // The exchange leaves the list empty, so a page is reported once. Any module other than
        // 172 shows up as -1 and can't pass for a tower page.
        for (const auto& [id, with] : std::exchange(modules->opened, {}))
            pages.push_back(id == 172 ? with["panelType"].toInt() : -1);
        return pages;
    }
    static int may(int day, int hour, int minute = 0)
    {
        // The model keeps its times in whole seconds, hence the division.
        return static_cast<int>(localTime(2024, 5, day, hour, minute).milliseconds / 1000);
    }

    Ref<QueuedResults> results = create<QueuedResults>();
    TowerRewardList& rewards = *game().towerRewardList;
};

// --- Tables ---

TEST_F(Tower, TablesOfFloorsAndGoodsAreRead)
{
    // Floor 7 comes twice and the later row wins. The highest floor is the largest number, 200,
    // and not that of the last row, which is 7.
    table("TowerTemplateList.txt",
          {{7, 1, false, 1, 1, 1, 1, "old"}, {200, 2, false, 0, 0, 0, 0, ""}, {7, 70, true, 30, 4, 5, 6, "Boss"}});
    EXPECT_THAT(TowerTemplateList::getFloor(7), Pointee(FieldsAre(7, 70, true, 30, 4, 5, 6, "Boss")));
    EXPECT_FALSE(TowerTemplateList::getFloor(8));
    EXPECT_EQ(TowerTemplateList::maxFloor(), 200);

    // The fourth column is the floor. The second row for item 1 moves it from floor 10 to floor
    // 20, and the row numbered 0 isn't offered, so floor 10 is left with item 2 alone.
    table("TowerMallTemplateList.txt", {{0, 9, 9, 10}, {1, 9, 9, 10}, {1, 301, 50, 20}, {2, 302, 60, 10}});
    EXPECT_THAT(TowerMallTemplateList::getMallItemProp(1), Pointee(FieldsAre(1, 301, 50, 20)));
    EXPECT_THAT(TowerMallTemplateList::getMallFloorProps(10), ElementsAre(Pointee(FieldsAre(2, 302, 60, 10))));

    // Both rows have 3 in common, so it is the 81 that singles out the token.
    table("ItemTemplateList.txt", itemRows({{5, "Other", 3, 80}, {6, "Token", 3, 81}}));
    EXPECT_EQ(TowerTemplateList::tongTianItemProp()->name(), "Token");
}

// The tower row leads to row 60 of the mall, which supplies the price 25 and the item 301. The
// lookup is tried before and after each table arrives, so a miss must not be remembered.
TEST_F(Tower, TheOfferWaitsForBothItsRows)
{
    EXPECT_FALSE(TowerTemplateList::doubleRewardItemInfo());
    table("TowerTemplateList.txt", {{1, 0, false, 0, 0, 0, 60, ""}});
    EXPECT_FALSE(TowerTemplateList::doubleRewardItemInfo());
    table("MallTemplateList.txt", {{60, "1", 301, i8(0), i8(2), 99, 25, 0, 0}});
    EXPECT_THAT(TowerTemplateList::doubleRewardItemInfo(), Pointee(FieldsAre(25, 301)));
}

// --- The model ---

TEST_F(Tower, TheReplyMakesANewModelAndMayOpenTheTower)
{
    // A mark on the first model: the count is 0 again after the next reply, which shows that a new
    // model was made and not the old one updated.
    inform().rebornNum = 3;
    const auto& t = inform(2, 400, 1);
    EXPECT_EQ(run(t), std::tuple(10, 2, true, true));
    EXPECT_EQ(std::tuple(t.maxPassFloorID, t.lastResetTowerTime, t.lastRebornResetTime, t.firstSuccessTime,
                         t.lastLogOffDeadTime, t.isOpenReborn, t.rebornNum),
              std::tuple(30, 100, 200, 300, 400, true, 0));
    // A 2 in the double bytes counts as false; only the 1 above gave true.
    EXPECT_EQ(run(inform(1, 0, 2)), std::tuple(10, 2, false, false));
    EXPECT_THAT(opened(), IsEmpty());
    // Mode 1 opens page 1 only when there is a time of death, here 400; the reply just before had
    // mode 1 without one and opened nothing. Mode 0 opens the page without it, and mode 2 didn't
    // even with 400.
    inform(1, 400);
    inform(0);
    EXPECT_THAT(opened(), ElementsAre(1, 1));
}

TEST_F(Tower, TheBestFloorOpensTheRest)
{
    auto& t = inform();
    // Changes the best floor in place and asks all the gates at once. The floors left count from
    // the current floor 10, so 39 gives 29 and 100 gives 90, but 200 gives 189 and not 190.
    const auto gates = [&](int best) {
        t.maxPassFloorID = best;
        return std::tuple(t.mysteryVisibility(), t.ableToEnterMystery(), t.ableToEnterSkyPalace(), t.restFloorNum());
    };
    EXPECT_EQ(gates(39), std::tuple(false, false, false, 29));
    EXPECT_EQ(gates(99), std::tuple(true, true, false, 89));
    EXPECT_EQ(gates(100), std::tuple(true, true, true, 90));
    EXPECT_EQ(gates(200), std::tuple(true, true, true, 189));
    // While a sweep runs the mystery stays visible at floor 40 but can't be entered.
    t.currSweepState = 1;
    EXPECT_EQ(gates(40), std::tuple(true, false, false, 30));
}

TEST_F(Tower, ItsDayBeginsAtTheServersHour)
{
    auto& t = inform();
    t.rebornNum = 2;
    // The tower's days begin at five o'clock local time, in summer too.
    const struct {
        int reset, firstSuccess, resets, climbs;
    } cases[]{
        {may(10, 3), 0, 1, 1},
        {may(10, 7), 0, 0, 0},
        {may(12, 7), 0, 0, 0},
        {may(10, 7), may(10, 8), 0, 0},
        {may(10, 7), may(9, 8), 0, 1},
        {may(11, 5), may(9, 8), 0, 1},
        {may(11, 5, 1), may(9, 8), 0, 0},
    };
    GameTime::synchronise(may(10, 23));
    for (const auto& [reset, firstSuccess, resets, climbs] : cases) {
        t.lastResetTowerTime = t.lastRebornResetTime = reset;
        t.firstSuccessTime = firstSuccess;
        // The revivals left are the two bought above plus a free one, which returns under the same
        // rule as the reset because both times are equal here.
        EXPECT_EQ(std::tuple(t.restResetNum(), t.challengeRestNum(), t.restRebornNum()),
                  std::tuple(resets, climbs, resets + 2))
            << reset << ' ' << firstSuccess;
    }
}

// --- Messages ---

TEST_F(Tower, RequestsHaveTheRightCodesAndFields)
{
    GetTowerInfoHandler::send();
    GetTowerInfoHandler::send(true);
    GetTowerInfoHandler::sendGetInfo();
    // The list holds plain function pointers of one type, so a send that gains a parameter, even a
    // default one, no longer fits and must be called separately. There is no 32003, which these
    // tests use only as a reply.
    for (const auto send : {ResetTowerHandler::send, TowerChallengeHandler::send, StartSweepTowerHandler::send,
                            SweepOneFloorDoneHandler::send, EndSweepTowerHandler::send, ExitSweepTowerHandler::send,
                            SweepSpeedUpHandler::send})
        send();
    TowerRebornHandler::sendReborn(false);
    TowerRebornHandler::sendReborn(true);
    TowerRebornHandler::sendResetNoReborn();
    TowerUseDoubleRewardHandler::send(3);
    TowerMallBuyHandler::send(12, 5);
    EXPECT_THAT(sent(), ElementsAre(written(32000, i8(0)), written(32000, i8(1)), written(32000, i8(2)), written(32001),
                                    written(32002), written(32004), written(32005), written(32006), written(32007),
                                    written(32008), written(32009, i8(0)), written(32009, i8(1)), written(32009, i8(2)),
                                    written(32010, i8(3)), written(44005, 12, 5)));
}

TEST_F(Tower, EachReplyHasItsOwnRuleOfSuccess)
{
    // A case is the message, the events it should cause, the state of run() afterwards and some
    // values of the event's data. The first byte is judged differently by code: 32002 takes -1 as
    // success, 32006 takes 5, but 32010 refuses -1 and leaves the model as it was.
    const struct {
        int code;
        Fields body;
        Texts events;
        std::tuple<int, int, bool, bool> after;
        // The default lets a case leave out the data it doesn't check.
        std::map<std::string, int> with{};
    } cases[]{
        {32002, {i8(-1), 11}, {"towerModEvt_StartChallenge"}, {10, 0, false, true}, {{"challengeFloor", 11}}},
        {32004, {i8(0), 11}, {"towerModEvt_StartSweep"}, {10, 1, false, true}},
        {32005, {i8(0), 11}, {"towerModEvt_OneFloorSweepDone"}, {11, 2, false, false}, {{"floorID", 11}}},
        {32006, {i8(5), 25}, {"towerModEvt_EndSweep"}, {25, 0, false, false}},
        {32008,
         {i8(0), 30},
         {"towerModEvt_SpeedUpSweep"},
         {30, 0, false, false},
         {{"currSweepFloor", 11}, {"endSweepFloor", 30}}},
        {32010, {i8(0), i8(3)}, {"towerModEvt_useDoubleReward"}, {10, 2, true, true}, {{"optType", 3}}},
        {32010, {i8(-1), i8(3)}, {}, {10, 2, false, false}},
    };
    for (const auto& [code, body, events, after, with] : cases) {
        // A new model for every case, so that they all start from floor 10, state 2 and no
        // doubling, and their order doesn't matter.
        const auto& t = inform();
        receive(code, body);
        EXPECT_EQ(announced(), events) << code;
        EXPECT_EQ(run(t), after) << code;
        for (const auto& [key, value] : with) EXPECT_EQ(data[key].toInt(), value) << key;
    }

    const auto& t = inform();
    // A first byte of 1 is a refusal for all of these, even for 32002, which accepted -1 above.
    // 32006 isn't among them.
    for (const int code : {32001, 32002, 32004, 32005, 32008, 32010}) receive(code, i8(1), i64(-1));
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_EQ(run(t), std::tuple(10, 2, false, false));

    receive(32004, i8(0), 11);
    // The equality holds only because the game's clock stands still between the reply and this
    // check.
    EXPECT_EQ(std::pair(t.startSweepFloor, t.sweepStartTimer), std::pair(11, clock::millis()));
    receive(32007, i8(1), 15);
    // Leaving a sweep moves the state from 1 to 2 but doesn't take over floor 15 from the message.
    // The lock set by the start of the sweep remains.
    EXPECT_EQ(run(t), std::tuple(10, 2, false, true));
}

TEST_F(Tower, AnswersToResetAndRevivalChangeTheModel)
{
    auto* t = &inform(2, 400, 1);
    receive(32001, i8(0), i64(500));
    EXPECT_THAT(announced(), ElementsAre("towerModEvt_ResetSuccess"));
    EXPECT_EQ(run(*t), std::tuple(0, 0, false, false));
    EXPECT_EQ(t->lastResetTowerTime, 500);

    // Captures the pointer by reference, so it follows t to the new model made below.
    const auto times = [&] { return std::tuple(t->lastResetTowerTime, t->lastRebornResetTime, t->lastLogOffDeadTime); };
    t = &inform(2, 400, 1);
    // None of the three results changes the model, and together they cause just one notice.
    for (const int result : {1, 2, -1}) receive(32009, i8(result), i8(1), i64(500), i64(600));
    EXPECT_THAT(noticed(), ElementsAre("tarne.tower.mainPanel_notEnoughYuanbao"));
    EXPECT_EQ(times(), std::tuple(100, 200, 400));

    // A revival of type 1 keeps the floor and the doubling and takes the last time, 600, as that
    // of the revival. Type 2 goes back to floor 0, unlocks the doubling and takes the first time,
    // 700, as that of the reset. Both end the time of death with -1.
    receive(32009, i8(0), i8(1), i64(500), i64(600));
    EXPECT_EQ(run(*t), std::tuple(10, 0, true, true));
    EXPECT_EQ(times(), std::tuple(100, 600, -1));
    receive(32009, i8(0), i8(2), i64(700), i64(800));
    EXPECT_EQ(run(*t), std::tuple(0, 0, true, false));
    EXPECT_EQ(times(), std::tuple(700, 600, -1));
    EXPECT_THAT(noticed(), ElementsAre("tarne.tower.mainPanel_rebornSuccess"));
    EXPECT_THAT(announced(), ElementsAre("towerModEvt_reborn", "towerModEvt_reborn"));
    EXPECT_EQ(data["rebornType"].toInt(), 2);
}

TEST_F(Tower, WithoutAModelMostRepliesAreIgnored)
{
    for (const int code : {32001, 32002, 32003, 32004, 32005, 32006, 32007, 32008, 32009, 32010})
        receive(code, i8(0), i8(0), i64(1), i64(1));
    EXPECT_THAT(announced(),
                ElementsAre("towerModEvt_ResetSuccess", "towerModEvt_ChallengeFinish", "towerModEvt_ExitSweep"));
    EXPECT_EQ(results->panels.size(), 1U);
    EXPECT_THAT(sent(), ElementsAre(written(32000, i8(0))));
}

TEST_F(Tower, AChallengeEndsWithAPanelOfThatFloorsRewards)
{
    const auto& t = inform();
    const auto outcome = [&] {
        return std::tuple(data["isWin"].truth(), data["curFloorID"].toInt(), data["isFirstTimeWin"].truth(),
                          t.currFloorID, t.maxPassFloorID, t.currSweepState);
    };
    receive(32011, i8(1), i16(2), 31, 301, 2, 31, 1, 500);
    // Discards the event of the reward message, which would otherwise come first in the next
    // expectation.
    announced();

    // A lost challenge changes neither floor, best floor nor state, yet it still makes a panel.
    // With the tower not open, page 4 is opened for it.
    receive(32003, i8(1), 31);
    EXPECT_THAT(announced(), ElementsAre("towerModEvt_ChallengeFinish"));
    EXPECT_EQ(outcome(), std::tuple(false, 31, false, 10, 30, 2));
    EXPECT_THAT(opened(), ElementsAre(4));

    modules->finish(ModuleType::TOWER);
    // From here the tower counts as open with its panel showing, so the wins below open no page.
    modules->module->data->set("isTowerPanelOn", true);
    // Floor 30 equals the best so far, so it is no first win, though maxFloorUpdate is announced.
    // Floor 31 beats it, and only that panel lists rewards: those received above for floor 31.
    receive(32003, i8(0), 30);
    EXPECT_THAT(announced(), ElementsAre("maxFloorUpdate", "towerModEvt_ChallengeFinish"));
    EXPECT_EQ(outcome(), std::tuple(true, 30, false, 30, 30, 0));
    receive(32003, i8(0), 31);
    EXPECT_EQ(outcome(), std::tuple(true, 31, true, 31, 31, 0));
    EXPECT_THAT(opened(), IsEmpty());
    EXPECT_THAT(results->rewards(), ElementsAre(IsEmpty(), IsEmpty(), RewardList{{1, 500}, {301, 2}}));
}

TEST_F(Tower, RewardsReplaceTheFloorsTheyName)
{
    receive(32011, i8(1), i16(2), 4, 9, 1, 5, 9, 1);
    receive(32011, i8(2), i16(1), 5, 2001, 40);
    // Floor 5 now holds 3 + 2 = 5 of item 2001, and its former item 9 is gone. Floor 4 isn't named
    // and keeps its reward, as does floor 5 of the sweep, which is a separate store.
    receive(32011, i8(1), i16(3), 5, 2001, 3, 5, 2001, 2, 6, 17, 100);
    // The count promises two records but one follows. Floor 4 must keep its old reward and no
    // event may come, so a message is read to its end before anything is stored.
    EXPECT_THROW(receive(32011, i8(1), i16(2), 4, 7, 7), EndOfData);
    EXPECT_THAT(rewards.getChallengeRewardInfo(4), Pointee(ElementsAre(FieldsAre(4, 9, 1))));
    EXPECT_THAT(rewards.getChallengeRewardInfo(5), Pointee(ElementsAre(FieldsAre(5, 2001, 5))));
    EXPECT_THAT(rewards.getSweepRewardInfo(5), Pointee(ElementsAre(FieldsAre(5, 2001, 40))));
    EXPECT_EQ(announced().size(), 3U);
    EXPECT_EQ(data["rewardType"].toInt(), 1);
    rewards.cleanRewardsInfo(1);
    EXPECT_FALSE(rewards.getChallengeRewardInfo(6));
}

TEST_F(Tower, TheTextOfRewardsLosesOnlyItsLastSeparator)
{
    table("ItemTemplateList.txt", itemRows({{3, "Jade"}, {5, "Silk"}}));
    // Silk is sent before Jade but the text follows the item numbers. Item 9 has no row in the
    // table and is left out.
    receive(32011, i8(2), i16(3), 1, 5, 25, 1, 3, 10, 1, 9, 1);
    // The separator carries the closing tag, so only its final comma may be cut from the end of
    // the text, or the last item would lose its tag.
    LanguageManager::setup("qorv.core.data.tower.TowerRewardList.lan0:</font>，");
    EXPECT_THAT(rewards.getSweepRewardHtmlDesc(1),
                testing::MatchesRegex("<font color='#.{6}'>Jadex10</font>，<font color='#.{6}'>Silkx25</font>"));
    LanguageManager::setup("qorv.core.data.tower.TowerRewardList.lan0:");
    EXPECT_THAT(rewards.getSweepRewardHtmlDesc(1), testing::EndsWith("Silkx25"));
    EXPECT_EQ(rewards.getSweepRewardHtmlDesc(2), "");
}

TEST_F(Tower, AnEscortOpensOnlyTheShop)
{
    SetModuleUtils::addTower(true);
    // Without a model the call asks the server first; the same call after inform() sends nothing.
    EXPECT_THAT(sent(), ElementsAre(written(32000, i8(1))));
    inform();
    SetModuleUtils::addTower(true);
    selfPlayer().transportInfo.quality = 1;
    SetModuleUtils::addTower();
    SetModuleUtils::addTower(false, ToTowerData{.panelType = ToTowerData::SHOP});
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(noticed(), ElementsAre("tarne.tower.tip_cannotOpenTowerPanle1"));
    EXPECT_THAT(opened(), ElementsAre(2));
}

TEST_F(Tower, StaysShutDuringASweepOfDungeonsAndAtTheDreamLake)
{
    inform();
    modules->there = {ModuleType::JUMP_POINT};
    modules->module->data->set("isWipeOutOn", true);
    SetModuleUtils::addTower();
    // The first obstacle has to go, or the second call would stop at it and never reach the check
    // for the dream lake.
    modules->there.clear();
    selfPlayer().updateDreamLake(true, false);
    SetModuleUtils::addTower();
    EXPECT_THAT(noticed(),
                ElementsAre("qorv.core.utils.SetModuleUtils.lan0", "qorv.scene.dreamLake.notAssetInTransport"));
    EXPECT_THAT(opened(), IsEmpty());
}

TEST_F(Tower, TheArenasRewardTimeIsAnnouncedWhenItChanges)
{
    watch(bus::arena(), {"updateJJCgetRewardTime"});
    // The first value needs more than 32 bits. Its repetition isn't announced, while the smaller 7
    // is, since any change counts.
    for (const int64_t moment : {5'000'000'000LL, 5'000'000'000LL, 7LL}) receive(13200, moment);
    EXPECT_EQ(announced().size(), 2U);
    EXPECT_EQ(game().JJCGetRewardTime, 7);
}

} // namespace
