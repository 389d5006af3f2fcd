/*
 * Checks three kinds of battle from their messages: the camp battlefield, the battlefield of the
 * gods and the dream lake. Replies go in through receive and come out as stored state, events,
 * result panels or modules opened with data. The camp tests put a module manager of their own in
 * place, so that openings and events land in one list and their order can be compared. The
 * battlefield of the gods keeps its camps apart from the global data, which is why they outlast a
 * change of that data and end when the player leaves.
 */
#include "game/core/clock/GameTime.h"
#include "game/core/module/openData.h"
#include "game/features/battlefield/BattleFieldInfo.h"
#include "game/features/battlefield/BattleFieldMessages.h"
#include "game/features/battlefield/GodsBfMessages.h"
#include "game/features/battlefield/GodsBfShopTemplateList.h"
#include "game/features/battlefield/GodsBfState.h"
#include "game/features/battlefield/SelfHonourInfo.h"
#include "game/features/result/resultPanels.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

using testing::ElementsAre;

namespace {

// --- The camp battlefield ---

struct Camps : LoggedInGame {
    // Notes requests for modules among the events.
    struct Modules : FakeModules {
        void addModule(int id, const Value&, AddOptions options) override
        {
            // Just notes the request. The module isn't there until a test calls finish, which lets
            // messages arrive while it's loading.
            steps.push_back((options.showLoading ? "open " : "open quietly ") + std::to_string(id));
        }
        void removeModule(int id) override { steps.push_back("remove " + std::to_string(id)); }
        Texts steps;
    };
};

// Entering needs module 185. If it's missing it is opened without a loading display and the event
// waits until it has arrived; if it's there, the event is sent at once.
TEST_F(Camps, TheModuleIsOpenedInformedAndClosed)
{
    const auto manager = create<Modules>();
    api().moduleManager = manager;
    for (const auto* type : {"startBattleField", "enterBattleFieldReally", "endBattleField"})
        bus::battleField().on(type, [&, type] { manager->steps.emplace_back(type); });
    // Hands over the notes and leaves an empty list, so each expectation covers just the steps
    // since the last one.
    const auto steps = [&] { return std::exchange(manager->steps, {}); };

    receive(46002);
    EXPECT_THAT(steps(), ElementsAre("open 185", "startBattleField"));

    EnterBattleFieldHandler::send(4711);
    EXPECT_THAT(sent(), ElementsAre(written(46003, 4711)));
    receive(46003);
    // Two entries while the module is loading leave one wish: finishing another module does
    // nothing, and finishing 185 twice announces the entry once.
    receive(46003);
    manager->finish(7);
    EXPECT_THAT(steps(), ElementsAre("open quietly 185", "open quietly 185"));
    manager->finish(185);
    manager->finish(185);
    EXPECT_THAT(steps(), ElementsAre("enterBattleFieldReally"));
    receive(46003);
    EXPECT_THAT(steps(), ElementsAre("enterBattleFieldReally"));

    receive(46017);
    EXPECT_THAT(steps(), ElementsAre("endBattleField", "remove 185"));

    manager->there.clear();
    receive(46003);
    receive(46017);
    // The battle ended while the module was loading, so its late arrival must not announce an
    // entry any more.
    manager->finish(185);
    EXPECT_THAT(steps(), ElementsAre("open quietly 185", "endBattleField", "remove 185"));
}

TEST_F(Camps, KnowWhoIsOnWhoseSide)
{
    const auto field = create<BattleFieldInfo>();
    // Without a scene nobody is known to be an enemy, so everyone counts as being on the same
    // side.
    EXPECT_TRUE(field->isSameCamp("a", 1, "b", 1) && field->isNpcSameCamp(9, "a", 1));
    EXPECT_EQ(std::tuple(field->getCampName("a", 1), field->getCampPoints("a", 1)), std::tuple("", 0));

    auto& scene = *(field->sceneInfo = create<BfSceneInfo>());
    scene.leftCampInfo.points = 30;
    scene.rightCampInfo.points = 40;
    // Players are told apart by platform and id together: a/1 and b/1 are two players. The second
    // entry for a/1 replaces camp 2 with camp 1, and a/3 is known but has camp 0.
    for (const auto& [platform, id, camp] : {std::tuple{"a", 1, 2}, {"a", 1, 1}, {"b", 1, 2}, {"a", 2, 1}, {"a", 3, 0}})
        scene.addPlayer({.userId = id, .platform = platform, .camp = camp});
    scene.npcList = {{8, {.camp = 0}}, {9, {.camp = 2}}};

    EXPECT_TRUE(field->isSameCamp("a", 1, "a", 2));
    EXPECT_FALSE(field->isSameCamp("a", 1, "b", 1));
    // An unknown player isn't the same as one with camp 0, so a/3 and x/3 are on different sides,
    // while two unknown players share one. The same holds for characters of the game below.
    EXPECT_FALSE(field->isSameCamp("a", 3, "x", 3));
    EXPECT_TRUE(field->isSameCamp("x", 1, "x", 2));
    EXPECT_TRUE(field->isNpcSameCamp(8, "a", 3) && field->isNpcSameCamp(9, "b", 1) && field->isNpcSameCamp(7, "x", 1));
    EXPECT_FALSE(field->isNpcSameCamp(7, "a", 3) || field->isNpcSameCamp(9, "a", 1));

    const std::string key = "qorv.core.data.battleField.data.BattleFieldInfo.lan";
    const auto campOf = [&](const char* platform, int id) {
        return std::pair(field->getCampName(platform, id), field->getCampPoints(platform, id));
    };
    EXPECT_EQ(campOf("a", 1), std::pair(key + '0', 30));
    EXPECT_EQ(campOf("b", 1), std::pair(key + '1', 40));
    EXPECT_EQ(campOf("a", 3), std::pair(std::string(), 0));
    scene.removePlayer("b", 1);
    EXPECT_TRUE(scene.getPlayer("a", 1) && !scene.getPlayer("b", 1));
}

// More kills come first, then more honour, then more reputation. Row 1 has the highest reputation
// but the least honour among those with 5 kills, so it ends last.
TEST_F(Camps, RankByKillsHonourAndReputation)
{
    BfRankInfo ranking{{{.id = 1, .killNum = 5, .reputation = 9, .honor = 10},
                        {.id = 2, .killNum = 5, .reputation = 1, .honor = 20},
                        {.id = 3, .killNum = 7},
                        {.id = 4, .killNum = 5, .reputation = 2, .honor = 20}}};
    std::vector<int64_t> order;
    for (const auto& row : ranking.sort()) order.push_back(row.id);
    EXPECT_THAT(order, ElementsAre(3, 4, 2, 1));
}

// --- The battlefield of the gods ---

struct Gods : LoggedInGame {
    // Returns the data of the latest opening, which must have been for module 187. Something has
    // to have been opened before, because back() needs an entry.
    Ref<ToMultiPlayerBfData> openedWith()
    {
        EXPECT_EQ(modules->opened.back().first, 187);
        return modules->opened.back().second.as<ToMultiPlayerBfData>();
    }
};

TEST_F(Gods, RequestsHaveTheRightCodesAndFields)
{
    RequestGodsBFSocketHandler::sendRequest();
    EnterGodsBfSockeHandler::sendEnter(4);
    ExitGodsBFSocketHandler::sendExit();
    AttackPlayerInGodsBfSocketHandler::sendAttack("op", 5);
    EXPECT_THAT(sent(),
                ElementsAre(written(46050), written(46051, i8(4)), written(46052), written(46053, "op", i64(5))));
    for (const int result : {0, 1, 2, 3}) receive(46053, i8(result));
    EXPECT_THAT(noticed(), ElementsAre("tarne.godsBf.attackTip1", "tarne.godsBf.attackTip2"));
}

// The last field is a time, here 100, and entry is possible 180 seconds after it: one second is
// left at 279 and none at 280.
TEST_F(Gods, TheStandingIsReadAndEntryHasToWait)
{
    auto& own = getGodsBfInfo();
    watch(own, {"initSelfHonourInfo", "updateContinueKillNum"});
    receive(46050, 1, 2, 3, i8(4), i8(-1), 6, 100);
    EXPECT_THAT((std::array{own.totalKillNum, own.todayHonourNum, own.myRankNum, own.curBattleType, own.openBattleType,
                            own.superBattlePlayerNum}),
                ElementsAre(1, 2, 3, 4, -1, 6));
    GameTime::synchronise(279);
    EXPECT_EQ(std::pair(own.getCanEnter(), own.getLeftCdTime()), std::pair(false, 1));
    GameTime::synchronise(280);
    EXPECT_EQ(std::pair(own.getCanEnter(), own.getLeftCdTime()), std::pair(true, 0));

    // Just a changed streak is announced. The 0 equals the starting value and the second 3 repeats
    // the first, which leaves one event.
    for (const int streak : {0, 3, 3}) receive(46065, streak);
    EXPECT_EQ(own.continueKillNum(), 3);
    EXPECT_THAT(announced(), ElementsAre("initSelfHonourInfo", "updateContinueKillNum"));
}

TEST_F(Gods, TheModuleGetsTheEntryAndTheResult)
{
    receive(46051, i8(3), i8(1), i8(2), 600);
    const auto entry = openedWith();
    EXPECT_EQ(
        std::tie(entry->enterType, entry->battleFieldType, entry->isMixPlatform, entry->campType, entry->leftTime),
        std::tuple(1, 3, true, 2, 600));

    // The module learns from enterType why it's opened: 1 for entering, 3 for the result. Of the
    // four items, both lots of 465201 are added up to 3 + 4 = 7, 465202 gives 9, and item 1 is no
    // token and isn't counted.
    receive(46059, i8(1), 2, 3, i16(4), i8(5), 6, 7, 8, i16(4), 465201, 3, 465202, 9, 1, 500, 465201, 4);
    EXPECT_EQ(openedWith()->enterType, 3);
    const auto result = openedWith()->resultInfo.as<GodsBFresultInfo>();
    EXPECT_THAT((std::array{result->winCamp, result->leftCampPointNum, result->rightCampPointNum, result->rankNum,
                            result->myCamp, result->pointNum, result->killNum, result->honourNum,
                            result->lowLevTokenNum, result->hightLevTokenNum}),
                ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 7, 9));
}

TEST_F(Gods, CampsLastUntilThePlayerLeaves)
{
    watch(bus::scene(), {"changeGodsCampInfo", "changeGodsSelfStatu"});
    const Ref<GodsBfState> state = game().godsBfState;
    // An unlisted player has camp INT32_MIN and the player without a camp has -1, so the two never
    // match by accident.
    EXPECT_FALSE(state->getGodsBfIsSameCamp("a", 1));
    state->setSelfGodsStatu(-1);
    state->addGodsBfCampInfo("a", 1, 2);
    // Adding the same camp again is announced again, unlike a repeated streak.
    state->addGodsBfCampInfo("a", 1, 2);
    EXPECT_THAT(announced(), ElementsAre("changeGodsSelfStatu", "changeGodsCampInfo", "changeGodsCampInfo"));
    EXPECT_EQ(std::tuple(data["id"].toInt(), data["platForm"].text()), std::tuple(1, "a"));
    state->myCampType = 2;
    receive(46065, 3);

    // New global data, yet the camp of a/1 and the player's own are still known.
    setCurrentData(create<GlobalData>());
    EXPECT_TRUE(game().godsBfState->getGodsBfIsSameCamp("a", 1));
    EXPECT_FALSE(game().godsBfState->getGodsBfIsSameCamp("b", 1));

    // Leaving opens the module with type 4 and forgets the camps, but the streak of kills stays.
    receive(46052);
    EXPECT_EQ(openedWith()->enterType, 4);
    EXPECT_EQ(std::pair(state->getGodsBfCampType("a", 1), state->myCampType), std::pair(INT32_MIN, -1));
    EXPECT_EQ(getGodsBfInfo().continueKillNum(), 3);
}

TEST_F(Gods, ReadTheirShop)
{
    // Two rows share id 1, and the later one wins.
    table("GodsBfShopTemplateList.txt", {{1, counting(12, 16)}, counting(1, 6)});
    const auto* goods = GodsBfShopTemplateList::getTemplate(1);
    ASSERT_TRUE(goods);
    EXPECT_EQ(std::tie(goods->currencyID, goods->price, goods->needHonor, goods->position, goods->minLevel),
              std::tuple(2, 3, 4, 5, 6));
    EXPECT_FALSE(GodsBfShopTemplateList::getTemplate(2));
}

// --- The dream lake ---

using DreamLake = LoggedInGame;

TEST_F(DreamLake, FinishesQuestsAndShowsRewards)
{
    DreamLakeTaskAutoFinishSocketHandler::send(321);
    EXPECT_THAT(sent(), ElementsAre(written(61006, 321)));

    watch(bus::battle(), {"nextCache"});
    receive(61008, i16(2), 900, 1, 4, 50);
    const auto panel = data.as<PveBattleResultPanel>();
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->kind, "dreamLake");
    // The panel sorts by id, so item 4 comes before 900 although it was sent after it.
    EXPECT_EQ(panel->rewards(), (RewardList{{4, 50}, {900, 1}}));
}

} // namespace
