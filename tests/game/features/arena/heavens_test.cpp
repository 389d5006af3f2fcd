/*
 * Checks the heaven tournament and the ladder of the eight immortals from their messages to the
 * stored state, the events and the result panels. Each fixture watches its events and holds a
 * reference into the current game data, so a test must not replace that data. Tests feed replies
 * through receive and compare state with what announced, noticed and sent return, which are
 * emptied by reading. Several of them depend on order: matching remembers the last request, and
 * the ladder remembers earlier rewards and the day of its last message.
 */
#include "game/core/clock/GameTime.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/arena/GodMessages.h"
#include "game/features/arena/GodPlayerInfo.h"
#include "game/features/arena/HeavenMallTemplateList.h"
#include "game/features/arena/TheEightInfo.h"
#include "game/features/arena/TheEightMessages.h"
#include "game/features/result/resultPanels.h"
#include "runtime/base/dates.h"
#include "support/LoggedInGame.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// --- The heaven tournament ---

struct Tournament : LoggedInGame {
    Tournament()
    {
        watch(god, {"baseInfoUpdate", "myProphetUpdate", "topGodsUpdate", "preGodsUpdate", "matchStatusUpdate",
                    "roomInfoUpdate"});
    }

    // Sends a base reply of type 0, which carries no scores, for a single platform and the given
    // phase.
    void phase(int phase) { receive(57001, i8(0), i8(1), i8(phase)); }

    GodInfo& god = *game().godInfo;
};

// Pins the code and the field widths of each request, since the server reads the bytes by
// position. The wish to be matched travels as one byte, 1 or 0.
TEST_F(Tournament, Requests)
{
    GodTopSocketHandler::send();
    GodInfoSocketHandler::send();
    GodRoomStartSocketHandler::send(true);
    GodRoomStartSocketHandler::send(false);
    GodPreListSocketHandler::send();
    MyProphetSocketHandler::send(3);
    GodShopBuySockethandler::send(900, 2);
    GodRoomInfoSocketHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(57000), written(57001), written(57002, i8(1)), written(57002, i8(0)),
                                    written(57003), written(57006, i8(3)), written(57008, 900, 2), written(57011)));
}

// Platform and phase are taken from both replies, but the scores from type 1 alone. The second
// reply brings 21 to 31 and the stored values stay at 1 to 11.
TEST_F(Tournament, ScoresComeOnlyWithTheFirstTypeOfReply)
{
    receive(57001, i8(1), i8(0), i8(3), counting(1, 11));
    EXPECT_EQ(std::tuple(god.isSinglePlatform, god.phrase()), std::tuple(false, 3));
    receive(57001, i8(2), i8(1), i8(4), counting(21, 31));
    EXPECT_EQ(std::tuple(god.isSinglePlatform, god.phrase()), std::tuple(true, 4));
    EXPECT_THAT((std::array{god.preScore, god.preRank, god.finalScore, god.finalRank, god.restTimes, god.totalScore,
                            god.battleHonor, god.prophetHonor, god.curWinTimes, god.curLoseTimes, god.curHonor}),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11));
    // Honour from battles and from prophecies, 7 + 8.
    EXPECT_EQ(god.totalHonor(), 15);
    EXPECT_THAT(announced(), ElementsAre("baseInfoUpdate", "baseInfoUpdate"));
}

// Players are matched in phases 1 and 3. Matching survives the change from 1 to 3, but a message
// with phase 2 ends it and announces that before the base info.
TEST_F(Tournament, MatchingTurnsOverAndEndsWithItsPhase)
{
    phase(1);
    // Result 0 turns matching on. Of the other four, three give a notice and one is silent.
    for (const int result : {0, 1, 2, 3, 4}) receive(57002, i8(result));
    EXPECT_THAT(noticed(),
                ElementsAre("tarne.god.isNotStart", "tarne.god.teamFightNotEnough", "tarne.god.restTimeIsZero"));
    phase(3);
    EXPECT_TRUE(god.isStart());
    announced();
    phase(2);
    EXPECT_FALSE(god.isStart());
    EXPECT_THAT(announced(), ElementsAre("matchStatusUpdate", "baseInfoUpdate"));

    receive(57002, i8(0)); // between the phases nobody is matched
    EXPECT_FALSE(god.isStart());
}

// A successful answer doesn't say what it's for. After a request the state becomes what was last
// wished, so two answers to two equal wishes don't cancel each other out; an answer nobody asked
// for turns the state over.
TEST_F(Tournament, AnAnswerBringsWhatWasAskedForLast)
{
    phase(1);
    // Sends all the wishes before the first answer arrives, then one success for each of them.
    const auto ask = [&](std::initializer_list<bool> wishes) {
        for (const bool wish : wishes) GodRoomStartSocketHandler::send(wish);
        for (size_t i = 0; i < wishes.size(); ++i) receive(57002, i8(0));
        return god.isStart();
    };
    EXPECT_TRUE(ask({true, true}));
    EXPECT_FALSE(ask({false, false}));
    EXPECT_TRUE(ask({true}));
    receive(57002, i8(0)); // unasked
    EXPECT_FALSE(god.isStart());

    GodRoomStartSocketHandler::send(false);
    // The new line must also drop the remembered wish. Otherwise the next answer would set
    // matching to false; as it is, it counts as unasked and turns false into true.
    receive(20091); // a new line: the request was lost
    receive(57002, i8(0));
    EXPECT_TRUE(god.isStart());
}

// While module 182 isn't there, entering the room opens it with id 3 and announces nothing. Once
// it's there, the module is told by an event instead.
TEST_F(Tournament, EnteringTheRoomOpensTheModuleOrTellsIt)
{
    receive(57011, i8(1));
    // A repeated entry while the module is still on its way must not open it twice.
    receive(57011, i8(1));
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(std::tuple(modules->opened[0].first, modules->opened[0].second["id"].toInt()), std::tuple(182, 3));
    EXPECT_THAT(announced(), IsEmpty());

    EXPECT_TRUE(modules->lastIsWanted());
    receive(57011, i8(2));
    // Leaving the room before the module has arrived withdraws the wish for it, so that it doesn't
    // appear for a player who is already gone.
    EXPECT_FALSE(god.isInRoom() || modules->lastIsWanted());
    modules->there.insert(182);
    receive(57011, i8(1));
    EXPECT_TRUE(god.isInRoom());
    EXPECT_THAT(announced(), ElementsAre("roomInfoUpdate", "roomInfoUpdate"));
    EXPECT_EQ(modules->opened.size(), 1U);
}

// A reply replaces the whole list. A sex of 1 is read as true and 2 as false, and VIP type 0 means
// no VIP.
TEST_F(Tournament, ListsTheTopPlayers)
{
    const auto entry = [](int sex, int vip) {
        return Fields("op", 12, i64(5), "Ana", i8(sex), 140, i8(3), i8(vip), counting(21, 26), i16(9), i16(2));
    };
    receive(57000, i16(2), entry(1, 2), entry(2, 0));
    ASSERT_EQ(god.topGods.size(), 2U);
    const auto& first = *god.topGods[0];
    EXPECT_EQ(std::tuple(first.userId, first.nick, first.level(), first.career), std::tuple(5, "Ana", 140, 3));
    EXPECT_THAT(first.style(), ElementsAre(21, 22, 23, 24, 25, 26));
    EXPECT_EQ(std::tuple(first.strengthLevel, first.godcastLevel, first.vipPlayerInfo.type), std::tuple(9, 2, 2));
    EXPECT_TRUE(first.sex() && first.vipPlayerInfo.isVip);
    EXPECT_FALSE(god.topGods[1]->sex() || god.topGods[1]->vipPlayerInfo.isVip);
    EXPECT_EQ(first.platServerStr(), "[12qorv.common.serverShort]");
    // The platform's code is put before the server number just when several platforms take part.
    god.isSinglePlatform = false;
    EXPECT_EQ(first.platServerStr(), "[op-12qorv.common.serverShort]");

    // The count promises 30000 players and one follows. The old list of two stays and no event is
    // sent, whereas an honest count of 0 empties the list and is announced.
    EXPECT_THROW(receive(57000, i16(30'000), entry(1, 0)), EndOfData);
    EXPECT_EQ(god.topGods.size(), 2U);
    receive(57000, i16(0));
    EXPECT_THAT(god.topGods, IsEmpty());
    EXPECT_THAT(announced(), ElementsAre("topGodsUpdate", "topGodsUpdate"));
}

TEST_F(Tournament, ListsThePreliminary)
{
    // The rank travels as a signed byte, so 200 arrives as 200 - 256 = -56.
    receive(57003, i8(0), i8(200), i16(1), i64(5), "Ana", i8(1), i8(2), 60);
    // A reply that starts with 1 leaves both the rank and the list as they were.
    receive(57003, i8(1), i8(3), i16(0));
    EXPECT_THAT(announced(), ElementsAre("preGodsUpdate", "baseInfoUpdate"));
    EXPECT_EQ(god.preRank, -56);
    ASSERT_EQ(god.preGods.size(), 1U);
    const auto& player = *god.preGods[0];
    EXPECT_EQ(std::tuple(player.userId, player.nick, player.sex(), player.career, player.level()),
              std::tuple(5, "Ana", true, 2, 60));
}

// Places 1 to 3 exist, and replies for 0 and 4 are ignored without an event. Place 2 comes twice
// and is replaced, not added to: the cost is 10 + 20 + 30 = 60 and its list still holds one
// player.
TEST_F(Tournament, KeepsAProphecyForEachPlace)
{
    for (const int slot : {0, 1, 2, 3, 4, 2})
        receive(57006, i8(slot), 10 * slot, 7, i16(1), i8(slot), "op", 12, i64(5), "Ana");
    EXPECT_EQ(announced(), Texts(4, "myProphetUpdate"));
    EXPECT_EQ(god.prophetCost(), 60);
    EXPECT_EQ(std::tuple(god.myProphet2.prophetCost, god.myProphet2.prophetProfit), std::tuple(20, 7));
    ASSERT_EQ(god.myProphet2.prophets.size(), 1U);
    const auto& picked = *god.myProphet2.prophets[0];
    EXPECT_EQ(std::tuple(picked.rank, picked.platformCode, picked.serverId(), picked.userId, picked.nick),
              std::tuple(2, "op", 12, 5, "Ana"));
}

// Result 1 gives the text ending in 0, the others the one ending in 1. Score and honour are shown
// under the negative ids -999 and -998 with a name of their own, and values of zero or less are
// left out.
TEST_F(Tournament, AFightShowsWhatItEarned)
{
    watch(bus::battle(), {"nextCache"});
    const std::tuple<int, int, int, char, RewardList> cases[]{
        {1, 30, 8, '0', {{-999, 30, "tarne.god.score"}, {-998, 8, "tarne.god.honorValue"}}},
        {2, -5, 8, '1', {{-998, 8, "tarne.god.honorValue"}}},
        {0, 0, 0, '1', {}}};
    for (const auto& [result, score, honour, text, rewards] : cases) {
        receive(57012, i8(result), i16(score), i16(honour));
        const auto panel = data.as<PvpBattleResultPanel>();
        ASSERT_TRUE(panel);
        EXPECT_EQ(panel->description,
                  std::string("qorv.core.socketHandlers.team.ath.MultiAthResultSocketHandler.lan") + text);
        EXPECT_EQ(panel->rewards(), rewards);
    }
}

TEST_F(Tournament, ReadsItsMall)
{
    // Both rows have id 1 and the later one counts, so the values are 2 to 10 and not 12 to 20.
    table("HeavenMallTemplateList.txt", {{1, counting(12, 20)}, counting(1, 10)});
    const auto* goods = HeavenMallTemplateList::getTemplate(1);
    ASSERT_TRUE(goods);
    EXPECT_THAT((std::array{goods->itemType, goods->tempId, goods->cost, goods->openLv, goods->viewLv, goods->openPoint,
                            goods->maxOnce, goods->pos, goods->limit}),
                ElementsAre(2, 3, 4, 5, 6, 7, 8, 9, 10));
    EXPECT_FALSE(HeavenMallTemplateList::getTemplate(2));
}

// --- The eight immortals ---

struct Immortals : LoggedInGame {
    // The varying parts of a state message. By default the record is floor 8 of heaven 2 and the
    // player stands on floor 2 of heaven 1, so a test names just what differs.
    struct State {
        int recordHeaven = 2;
        int recordFloor = 8;
        int heaven = 1;
        int floor = 2;
        // A list starts with its count, so even an empty one needs this zero.
        Fields rewards{i16(0)};
        int resets = 0;
        int firstDay = 0;
    };

    Immortals()
    {
        watch(bus::theEight(),
              {"TheEightModuleEvent_returnTheEightInfo", "TheEightModuleEvent_challengeResult",
               "TheEightModuleEvent_sweepStart", "TheEightModuleEvent_sweepEnd", "TheEightModuleEvent_sweepResult"});
        watch(ladder, {"TheEightDataEvent_removeRewardItem"});
    }

    // Writes the fields in the order of the message. The fixed ones are the return flag 4, the
    // drop 555, two bosses and the refresh cost 20.
    void inform(const State& s)
    {
        receive(40001, i8(s.recordHeaven), i8(s.recordFloor), i8(4), i8(s.heaven), i8(s.floor), 555, i16(2), i8(7),
                i8(3), s.rewards, 20, i8(s.resets), i8(s.firstDay));
    }
    // The drop id is made from heaven and state, so that 202 and 200 tell two entries for the same
    // heaven apart.
    static Fields firstClear(int heaven, int state) { return {i8(heaven), 100 * heaven + state, i8(state)}; }

    TheEightInfo& ladder = *game().theEightInfo;
};

TEST_F(Immortals, Requests)
{
    GetTheEightInfoHandler::send();
    ChallengeTheEightHandler::send();
    FetchTheEightRewardHandler::send(3);
    TheEightRefreshBossHandler::send();
    ResetTheEightHandler::send();
    StartSweepTheEightHandler::send();
    SweepResultTheEightHandler::send();
    SweepEndResultTheEightHandler::send();
    ExitSweepTheEightHandler::send();
    SweepAccTheEightHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(40001, i8(1)), written(40002), written(40004, i8(3)), written(40005),
                                    written(40006), written(40007), written(40008), written(40009), written(40010),
                                    written(40011)));
}

// Heaven 0 means that everything is finished and is stored as heaven 9, floor 8, while floor 0 in
// another heaven stands for floor 8. Sweeping is possible up to and including the record, here
// 2/8, and not at 3/1. A reset needs progress beyond 1/1, no reset made before and not the first
// day.
TEST_F(Immortals, ThePositionDecidesWhatMayBeDone)
{
    struct Case {
        State state;
        std::pair<int, int> position;
        bool finished, canSweep, canReset;
    };
    const Case cases[]{{{.heaven = 0, .floor = 0}, {9, 8}, true, false, true},
                       {{.heaven = 2, .floor = 0}, {2, 8}, false, true, true},
                       {{.heaven = 3, .floor = 1}, {3, 1}, false, false, true},
                       {{.floor = 1}, {1, 1}, false, true, false},
                       {{}, {1, 2}, false, true, true},
                       {{.resets = 1}, {1, 2}, false, true, false},
                       {{.firstDay = 1}, {1, 2}, false, true, false}};
    EXPECT_FALSE(ladder.hasData());
    for (const auto& [state, position, finished, canSweep, canReset] : cases) {
        inform(state);
        EXPECT_EQ(std::pair(ladder.currHeaven, ladder.currFloor), position);
        EXPECT_EQ(std::tuple(ladder.isAllChallengeFinish, ladder.canSweep(), ladder.canReset()),
                  std::tuple(finished, canSweep, canReset));
    }
    EXPECT_TRUE(ladder.hasData());
    EXPECT_EQ(std::tuple(ladder.currDropID, ladder.refreshBossCost, data["retFlag"].toInt()), std::tuple(555, 20, 4));
    EXPECT_THAT(ladder.bossSeqList, ElementsAre(7, 3));
}

// The state belongs to the day on which it arrived: still valid one second before midnight, no
// longer valid after it.
TEST_F(Immortals, TheStateHoldsUntilMidnight)
{
    const auto midnight = static_cast<int>(localTime(2023, 2, 20).milliseconds / 1000);
    GameTime::synchronise(midnight - 10);
    // Listeners run before the state is marked as valid, so one that asks during the event is told
    // no.
    bool validForListeners = true;
    bus::theEight().on("TheEightModuleEvent_returnTheEightInfo", [&] { validForListeners = ladder.isDataValid(); });
    inform({});
    EXPECT_FALSE(validForListeners);
    GameTime::synchronise(midnight - 1);
    EXPECT_TRUE(ladder.isDataValid());
    GameTime::synchronise(midnight + 5);
    EXPECT_FALSE(ladder.isDataValid());
}

TEST_F(Immortals, FirstClearRewardsAreFetched)
{
    const std::string removed = "TheEightDataEvent_removeRewardItem";
    const std::string fetched = "qorv.core.socketHandlers.theEight.FetchTheEightRewardHandler.lan0";
    table("ItemTemplateList.txt", itemRows({{.id = 7, .name = "Tea"}, {.id = 8, .name = "Fan"}}));
    inform({.rewards = {i16(1), firstClear(6, 0)}});
    announced();
    // A new state replaces the old rewards, so heaven 6 is gone. Heaven 2 comes twice, and the
    // entry with state 0 and drop 200 is the one found. Heaven 1 has state 1 and isn't offered.
    inform({.rewards = {i16(4), firstClear(2, 2), firstClear(4, 0), firstClear(2, 0), firstClear(1, 1)}});
    EXPECT_THAT(announced(), ElementsAre(removed, "TheEightModuleEvent_returnTheEightInfo"));
    EXPECT_FALSE(ladder.getRewardInfo(6));
    EXPECT_EQ(ladder.getFirstRewardInfo()->dropID, 200);

    // Neither refusal removes the reward, and just one of them gives a notice.
    for (const int refusal : {1, 2}) receive(40004, i8(refusal), i8(2), i16(0));
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.bagFull"));
    // Item 404 isn't in the table, so the notice passes over it and names the other two.
    receive(40004, i8(0), i8(2), i16(3), 7, 2, 404, 1, 8, 10);
    EXPECT_THAT(noticed(), ElementsAre(fetched + "Teax2 Fanx10 "));
    EXPECT_THAT(announced(), ElementsAre(removed));
    EXPECT_EQ(data.toInt(), 2);
    // The reward for heaven 2 is already gone, so a second success without items is neither
    // announced nor reported.
    receive(40004, i8(0), i8(2), i16(0));
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_THAT(noticed(), IsEmpty());

    EXPECT_TRUE(ladder.hasReward2Fetch());
    ladder.removeRewardItemInfo(4);
    EXPECT_FALSE(ladder.hasReward());
    // State 2 counts as a reward, but not as one that can be fetched yet.
    ladder.addRewardItemInfo({.heaven = 5, .state = 2});
    EXPECT_TRUE(ladder.hasReward() && !ladder.hasReward2Fetch());
}

// The first panel is compared after the second result has arrived, so a list shared between panel
// and ladder would show up here. A defeat is sent as 1; its panel shows no rewards although the
// ladder stores them.
TEST_F(Immortals, EachResultKeepsItsOwnRewards)
{
    std::vector<Ref<PveBattleResultPanel>> panels;
    // Collects the panels itself, because data keeps just the last event.
    bus::battle().on("nextCache", [&](DataEvent& event) { panels.push_back(event.data.as<PveBattleResultPanel>()); });
    receive(40003, i8(0), i8(2), i8(5), i16(2), 900, 1, 4, 50);
    EXPECT_EQ(std::tuple(data["isWin"].truth(), data["heaven"].toInt(), data["floor"].toInt()), std::tuple(true, 2, 5));
    receive(40003, i8(1), i8(2), i8(6), i16(1), 1, 9);
    EXPECT_FALSE(data["isWin"].truth());

    ASSERT_EQ(panels.size(), 2U);
    EXPECT_EQ(panels[0]->rewards(), (RewardList{{4, 50}, {900, 1}}));
    EXPECT_THAT(panels[1]->rewards(), IsEmpty());
    EXPECT_EQ(ladder.getResultRewardInfo(), (RewardList{{1, 9}}));
}

TEST_F(Immortals, ASweepIsAnnouncedFloorByFloor)
{
    const std::string result = "TheEightModuleEvent_sweepResult";
    const std::string end = "TheEightModuleEvent_sweepEnd";
    // One swept floor of heaven 2. The amount of item 900 equals the floor number, which ties the
    // rewards to their floor.
    const auto floor = [](int number) { return Fields(i8(2), i8(number), i16(2), 900, number, 4, 50); };
    std::vector<int> swept;
    bus::theEight().on(result, [&](DataEvent& event) {
        // The event carries a list even when a single floor was swept. The rewards keep the order
        // of the message here, unlike in the result panels.
        for (const auto& entry : *event.data.list()) {
            const auto info = entry.as<TheEightFloorRewardInfo>();
            EXPECT_EQ(info->rewards, (RewardList{{900, info->floor}, {4, 50}}));
            // Heaven and floor in one number: floor 3 of heaven 2 becomes 23.
            swept.push_back(10 * info->heaven + info->floor);
        }
    });
    const std::tuple<int, Fields, Texts> cases[]{{40007, {}, {"TheEightModuleEvent_sweepStart"}},
                                                 {40008, floor(1), {result}},
                                                 {40009, floor(2), {result, end}},
                                                 {40011, {i16(3), floor(3), floor(4), floor(5)}, {result, end}},
                                                 {40010, {}, {end}}};
    for (const auto& [code, body, events] : cases) {
        // Every code is first sent with 1, a refusal, which must add no event to those expected
        // from the success after it.
        receive(code, i8(1), body);
        receive(code, i8(0), body);
        EXPECT_EQ(announced(), events) << code;
    }
    EXPECT_THAT(swept, ElementsAre(21, 22, 23, 24, 25));
}

// A reset reports both results, while refreshing the boss gives a notice for just one of the two.
TEST_F(Immortals, ResetAndRefreshHaveNotices)
{
    for (const int code : {40006, 40005})
        for (const int result : {0, 2}) receive(code, i8(result));
    EXPECT_THAT(noticed(), ElementsAre("tarne.theEight.resetSuccess", "tarne.theEight.resetFail",
                                       "qorv.core.socketHandlers.theEight.TheEightRefreshBossHandler.lan0"));
}

} // namespace
