/*
 * Plays quests through by sending server records and checks three things: the events announced,
 * the deploy steps the player is led through, and the requests sent back. In a record, state 3 is
 * a quest in progress, 4 a finished one and 5 one that has been handed in. A record may be held
 * back by a story or a battle and then takes effect later, for instance when the test ends that
 * story. The tests count on announced(), led(), sent() and stories() giving what has gathered
 * since the last call, so leftovers must be read before the next step.
 */
#include "QuestTest.h"

#include "game/core/clock/CallBackList.h"
#include "game/core/clock/GameTime.h"
#include "game/core/module/ModuleType.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/quest/TaskMessages.h"
#include "runtime/base/dates.h"

namespace {

// The second field, 1001, comes back in the step 114:1001, and the fourth, 10, is the needed count
// in "Wolves(3/10)". Herbs have their id, 900, in the third field instead, which gives 107:900.
constexpr auto wolves = "{2,1001,0,10,'','Wolves',''}";
constexpr auto herbs = "{4,0,900,5,'','Herbs',''}";

struct Flow : QuestTest {
    // The three sources share the one list that announced() returns, so the tests also check the
    // order of events across them.
    void watchAll()
    {
        watch(bus::task(), {"taskAdd", "taskStateUpdate", "taskFinish", "taskSetState", "taskCheckState"});
        watch(quests, {"addTask", "removeTask"});
        watch(selfPlayer(), {"taskAccept", "taskSubmit"});
    }
    // Returns the stories with which the story module was opened.
    Texts stories()
    {
        Texts opened;
        for (const auto& [id, given] : std::exchange(modules->opened, {})) {
            EXPECT_EQ(id, ModuleType::PLOT);
            opened.push_back(given["plotId"].text() + (given["type"].isMissing() ? "" : " as " + given["type"].text()));
        }
        return opened;
    }
    static void endStory() { bus::plot().emit("plotPlayEnd"); }
    static void leaveBattle()
    {
        // The flag is cleared before the event goes out, so that a listener that looks at it finds
        // the battle over.
        game().isInBattleScene = false;
        bus::battle().emit("battleSceneExit");
    }
    Texts step(const Value& key, const char* way = "gotoNextDeploy")
    {
        bus::common().emit(way, key);
        return led();
    }
};

TEST_F(Flow, RequestsHaveTheRightCodesAndFields)
{
    TaskAcceptSocketHandler::sendAccept(7);
    TaskAcceptSocketHandler::sendAccept(7, 1);
    TaskAcceptSocketHandler::sendAccept(7, 1, 2);
    TaskAcceptSocketHandler::sendAccept(7, 1, 2, true);
    TaskCancelSocketHandler::sendCancel(7);
    TaskSubmitSocketHandler::sendSubmit(7);
    TaskUpdateSocketHandler::sendUpdateTask(5, 50, 9, 3);
    TaskUpdateAllSocketHandler::sendUpdateAllTask();
    TaskFightSocketHandler::sendFight(7);
    TaskAwardFlushSocketHandler::send(2);
    EXPECT_THAT(sent(), ElementsAre(written(24001, 7), written(24001, 7, i8(1)), written(24001, 7, i8(1), i8(2)),
                                    written(24001, 7, i8(1), i8(2), true), written(24002, 7), written(24005, 7),
                                    written(24006, 5, i8(50), i64(9), i16(3)), written(24007), written(24008, 7),
                                    written(24009, i8(2))));
}

TEST_F(Flow, AQuestIsTakenCountedAndHandedIn)
{
    npcs();
    questTable(
        {{.id = 1, .needs = wolves, .from = 7, .to = 7, .lastSteps = "1$$55|1$$56"}, {.id = 2, .from = 7, .after = 1}});
    watchAll();

    update(1, 3, {0});
    EXPECT_THAT(announced(), ElementsAre("taskAccept", "addTask", "taskSetState", "taskCheckState"));
    EXPECT_EQ(data.toInt(), 7);
    EXPECT_THAT(led(), ElementsAre("114:1001"));
    const auto quest = quests.getTaskExist(1);
    ASSERT_TRUE(quest);
    EXPECT_EQ(quest->acceptDate, Date(1000.0 * loginTime));

    watch(*quest, {"taskInfoUpdate"});
    update(1, 3, {3});
    // The same record comes twice. Only the first changes the counter, from 0 to 3, and so brings
    // taskInfoUpdate; taskSetState and taskCheckState follow both.
    update(1, 3, {3});
    EXPECT_THAT(announced(),
                ElementsAre("taskInfoUpdate", "taskSetState", "taskCheckState", "taskSetState", "taskCheckState"));
    EXPECT_EQ(data.toInt(), 0);
    EXPECT_THAT(quest->getTargets(), ElementsAre("Wolves(3/10)"));
    EXPECT_THAT(led(), IsEmpty());

    update(1, 4, {10});
    EXPECT_THAT(announced(), ElementsAre("taskStateUpdate", "taskInfoUpdate", "taskSetState", "taskCheckState"));
    EXPECT_THAT(led(), ElementsAre("103:7"));

    update(1, 5, {10});
    EXPECT_THAT(announced(), ElementsAre("taskStateUpdate", "removeTask", "taskSubmit", "taskFinish", "taskSetState",
                                         "taskCheckState"));
    EXPECT_THAT(led(), ElementsAre("1:55", "1:56"));
    // Handing in doesn't remove the quest from the list: getTask() still returns the same object,
    // while getTaskExist() no longer finds it. Quest 2, which comes after quest 1, can be taken
    // from now on.
    EXPECT_TRUE(quests.getTask(1) == quest && quest->isFinish() && !quests.getTaskExist(1));
    EXPECT_EQ(idsOf(quests.getCanAcceptTaskByNpcId(7)), Ids{2});
    EXPECT_THAT(sent(), IsEmpty());

    // When a quest is taken again, it is announced twice: as a new quest, and because it no longer counts as finished.
    update(1, 3, {0});
    EXPECT_THAT(announced(),
                ElementsAre("taskAccept", "taskAdd", "taskAdd", "taskInfoUpdate", "taskSetState", "taskCheckState"));
    // The object from the first round is used again, and its acceptIndex counts on from 1 to 2.
    EXPECT_EQ(quest->acceptIndex, 2);
    update(1, 2);
    EXPECT_TRUE(!quest->isExist() && quests.taskStateChecker.checkCanAccept(*quest->getTemplate()));
}

TEST_F(Flow, BadRecordsChangeNothing)
{
    questTable({{.id = 1}, {.id = 2}});
    update(1, 3);
    watchAll();
    update(99, 3);
    // The first message announces 30000 counters but holds one; the second announces two records
    // but breaks off after the id of the second. Its whole record of quest 2 must not take effect
    // either, so a list has to be read to its end before it replaces the old one.
    for (const auto& [code, cut] : {std::pair(24006, Fields(2, i8(3), i16(30000), i16(1))),
                                    std::pair(24007, Fields(i16(2), questRecord(2, 3), 1))}) {
        try {
            receive(code, cut);
        } catch (const Error&) {
        }
    }
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_TRUE(quests.getTask(1) && !quests.getTask(2) && !quests.getTask(99));
}

TEST_F(Flow, AQuestThatFinishesByItselfIsHandedInAndChained)
{
    // Once quest 1 is handed in, quests that need no visit to an NPC are asked for. Quest 14 stays
    // out for its NPC, 15 for its target and 16 for its level, 31 against the player's 30. Quest
    // 20 isn't in the table, but as the successor of quest 1 it is asked for all the same.
    questTable({{.id = 1, .next = 20, .byItself = true},
                {.id = 2, .byItself = true},
                {.id = 11, .type = 5},
                {.id = 12, .type = 3},
                {.id = 13, .type = 2},
                {.id = 14, .type = 3, .from = 7},
                {.id = 15, .type = 3, .needs = "{6,0,7,1}"},
                {.id = 16, .type = 2, .minLevel = 31}});
    update(2, 4); // the first message about quest 2 says that it is finished
    EXPECT_THAT(sent(), ElementsAre(written(24005, 2)));
    update(1, 3);
    EXPECT_THAT(sent(), IsEmpty());
    update(1, 4);
    EXPECT_THAT(sent(), ElementsAre(written(24005, 1)));
    update(1, 5);
    EXPECT_THAT(sent(), ElementsAre(written(24001, 13), written(24001, 12), written(24001, 11), written(24001, 20)));

    // In a whole list the records are answered first, in their order: 20 follows quest 1, then
    // quest 2 is handed in. The other quests come after them, while after a single record they
    // came before the successor.
    all(questRecord(1, 5), questRecord(2, 4));
    EXPECT_THAT(sent(), ElementsAre(written(24001, 20), written(24005, 2), written(24001, 12), written(24001, 13),
                                    written(24001, 11)));
}

TEST_F(Flow, ASuccessorIsAskedForAlsoWhenItsTimeComesLater)
{
    questTable({{.id = 1, .next = 20, .byItself = true}, {.id = 20, .minLevel = 32, .after = 1}});
    update(1, 5); // the first message about quest 1 says that it has been handed in
    // This request goes out although the player's level, 30, is below the 32 that quest 20 needs.
    // Level 31 brings no second one, level 32 does, and once the quest is taken, level 33 brings
    // none.
    EXPECT_THAT(sent(), ElementsAre(written(24001, 20)));
    selfPlayer().updateLevel(31);
    EXPECT_THAT(sent(), testing::Not(testing::Contains(written(24001, 20))));
    selfPlayer().updateLevel(32);
    EXPECT_THAT(sent(), testing::Contains(written(24001, 20)));
    update(20, 3);
    selfPlayer().updateLevel(33);
    EXPECT_THAT(sent(), testing::Not(testing::Contains(written(24001, 20))));
}

TEST_F(Flow, OnlyAQuestInProgressBegins)
{
    questTable({{.id = 1, .event = "{battle,5}", .guide = "1$$1"}});
    for (const int state : {1, 2, 5, 6, 7}) {
        // The empty list drops quest 1 from the round before, so that each state is the first that
        // the game hears of it.
        all();
        update(1, state);
        EXPECT_FALSE(quests.getTaskExist(1)) << state;
        EXPECT_THAT(led(), IsEmpty());
        EXPECT_THAT(sent(), IsEmpty());
    }
    update(1, 3);
    EXPECT_TRUE(quests.getTaskExist(1));
    EXPECT_THAT(led(), ElementsAre("1:1"));
    EXPECT_THAT(sent(), ElementsAre(written(24008, 1)));
}

TEST_F(Flow, WhatAStoryEndsWithoutALineIsSentAfterTheRecovery)
{
    questTable({{.id = 1, .next = 20, .finishStory = 502, .submitStory = 503, .byItself = true},
                {.id = 2, .from = 7, .acceptStory = 504, .event = "{battle,5}"}});
    update(1, 3);
    const auto endStoryOffLine = [&] {
        connection->connected = false;
        endStory();
        connection->connected = true;
        EXPECT_THAT(sent(), IsEmpty());
        // Being connected again sends nothing by itself; the kept requests go out when message
        // 20091 arrives. They go out once, as the third round shows, and one end of a story is
        // enough for the requests of both quests.
        receive(20091);
        return sent();
    };
    update(1, 4);
    EXPECT_THAT(endStoryOffLine(), ElementsAre(written(24005, 1)));
    update(1, 5);
    update(2, 3);
    EXPECT_THAT(endStoryOffLine(), ElementsAre(written(24001, 20), written(24008, 2)));
    EXPECT_THAT(endStoryOffLine(), IsEmpty());
}

TEST_F(Flow, TakingMayStartABattleOrAnEscort)
{
    questTable({{.id = 1, .event = "{battle,5}"},
                {.id = 2, .event = "{battle_npc}"},
                {.id = 3, .type = 3, .needs = "{6,0,8,1}", .from = 7, .to = 8}});
    update(1, 3);
    update(2, 3);
    EXPECT_THAT(sent(), ElementsAre(written(24008, 1)));
    // Taking quest 2 asked for no fight, unlike quest 1 with its "{battle,5}". The fight of a
    // "{battle_npc}" is asked for only by this call.
    TaskAcceptEventType::triggerEvent(TaskTemplateList::getTaskTemplate(2));
    EXPECT_THAT(sent(), ElementsAre(written(24008, 2)));

    watch(bus::scene(), {"walkToNpc"});
    update(3, 3);
    EXPECT_THAT(announced(), ElementsAre("walkToNpc"));
    EXPECT_EQ(data.toInt(), 8);
    EXPECT_THAT(led(), ElementsAre("103:8")); // leads to the escort's NPC, not on in the main line
    all(questRecord(3, 3));
    EXPECT_THAT(announced(), IsEmpty());
}

TEST_F(Flow, AFinishedQuestWalksToItsNpcNowLaterOrNever)
{
    npcs();
    // The walk must show up in the reading that "when" names: "now" right after state 4, "later"
    // after the change of scene. NPC 7 stands on the player's map 100, so quest 1 walks now; NPC 8
    // is on map 200, so quest 2 waits. Quest 3 differs from quest 2 only in its event and walks at
    // once.
    const struct {
        QuestRow row;
        bool inDungeon;
        std::string_view when;
    } cases[] = {
        {{.id = 1, .needs = wolves, .to = 7}, false, "now"},
        {{.id = 2, .needs = wolves, .to = 8}, false, "later"},
        {{.id = 3, .needs = wolves, .to = 8, .event = "{battle_v3}"}, false, "now"},
        {{.id = 4, .needs = wolves}, false, "never"},
        {{.id = 5, .to = 650111}, true, "later"},
        {{.id = 6, .to = 650111}, false, "never"},
        {{.id = 7, .to = 8}, true, "now"},
        {{.id = 8, .type = 2, .to = 8}, false, "never"},
        {{.id = 9, .type = 2, .needs = herbs, .to = 8}, false, "now"},
        {{.id = 10, .type = 2, .needs = "{42,7,0,1}", .to = 8}, false, "now"},
        {{.id = 11, .type = 4, .needs = herbs, .to = 8}, false, "never"},
    };
    for (const auto& [row, inDungeon, when] : cases) {
        SCOPED_TRACE(row.id);
        questTable({row});
        game().curDupId = inDungeon ? 1001 : -1;
        // The list puts the quest in progress without leading the player anywhere, so a walk noted
        // below comes from state 4 or from the change of scene.
        all(questRecord(row.id, 3));
        const Texts walk{"103:" + std::to_string(row.to)};
        update(row.id, 4);
        EXPECT_EQ(led(), when == "now" ? walk : Texts());
        selfPlayer().sceneChangeCallBack->excute();
        EXPECT_EQ(led(), when == "later" ? walk : Texts());
    }

    // The quest is handed in before the player reaches the next scene, so the walk is dropped and the next action runs.
    questTable({cases[1].row});
    all(questRecord(2, 3));
    update(2, 4);
    update(2, 5);
    led();
    selfPlayer().sceneChangeCallBack->callBacks.emplace_back([this] { notes.emplace_back("next"); });
    selfPlayer().sceneChangeCallBack->excute();
    EXPECT_THAT(led(), ElementsAre("next"));
}

TEST_F(Flow, WalksWaitForTheEndOfABattle)
{
    questTable({{.id = 1, .to = 8}});
    update(1, 3);
    game().isInBattleScene = true;
    update(1, 4);
    EXPECT_THAT(led(), IsEmpty());
    leaveBattle();
    // Leaving a second time shows that the waiting walk is dropped once it has run.
    leaveBattle();
    EXPECT_THAT(led(), ElementsAre("103:8"));
}

TEST_F(Flow, ThePlayerIsLedOnToTheFirstTarget)
{
    // The client's version chooses between two steps for the same wolves, 114 and 131. The NPC is
    // the third field, 8, except for a target of type 42, which takes the second, 9. Only the
    // first target counts: if it leads nowhere, the second isn't tried.
    const std::tuple<const char*, int, Texts> cases[] = {{wolves, 1, {"114:1001"}},      {wolves, 3, {"131:1001"}},
                                                         {herbs, 1, {"107:900"}},        {"{1,0,8,1}", 1, {"103:8"}},
                                                         {"{999,0,8,1}", 1, {"103:8"}},  {"{42,9,8,1}", 1, {"103:9"}},
                                                         {"{10,0,8,1}{1,0,8,1}", 1, {}}, {"", 1, {}}};
    for (const auto& [needs, version, walks] : cases) {
        questTable({{.id = 1, .needs = needs, .from = 7}});
        game().clientVersion = version;
        all();
        update(1, 3);
        EXPECT_EQ(led(), walks) << needs;
    }
}

TEST_F(Flow, ThePlayerStaysWhileTheNpcHasMore)
{
    // Both quests come from NPC 7. After quest 1 the NPC still has quest 2 to give, so the player
    // stays; after quest 2 it has nothing left, and the way leads to the wolves of quest 1, not to
    // the herbs just asked for.
    questTable({{.id = 1, .needs = wolves, .from = 7}, {.id = 2, .type = 2, .needs = herbs, .from = 7}});
    update(1, 3);
    EXPECT_THAT(led(), IsEmpty());
    update(2, 3, {0});
    EXPECT_THAT(led(), ElementsAre("114:1001"));
    update(2, 3, {1});
    EXPECT_THAT(led(), ElementsAre("107:900"));
    game().curDupId = 10000; // on the first map every message leads the player to the main line
    update(2, 3, {2});
    EXPECT_THAT(led(), ElementsAre("114:1001"));
}

TEST_F(Flow, TheLevelGuideOpensWhenTheMainLineIsOutOfReach)
{
    questTable({{.id = 130023}, {.id = 130024, .minLevel = 31, .after = 130023}});
    watch(bus::scene(), {"openLevelGuidePanel"});
    // Quest 130024 needs level 31. At 31 the main line can go on and the panel stays shut; at 30
    // it can't, and the panel opens.
    for (const int level : {31, 30}) {
        selfPlayer().setLevel(level);
        all(questRecord(130023, 4));
        update(130023, 5);
        EXPECT_EQ(announced().size(), level == 30 ? 1U : 0U);
    }
}

// --- The whole list ---

TEST_F(Flow, TheWholeListComesWithoutNews)
{
    questTable({{.id = 1, .needs = herbs, .guide = "1$$1"}, {.id = 2}, {.id = 3, .lastSteps = "1$$9"}, {.id = 4}});
    update(4, 3);
    watchAll();
    // Quest 4 was in progress but is missing from this list, so it goes. The guide of quest 1 and
    // the last steps of quest 3 don't run, because the list tells how things stand, not what has
    // just happened.
    all(questRecord(3, 5), questRecord(1, 3, {2}), questRecord(99, 3), questRecord(2, 7));
    EXPECT_THAT(announced(), ElementsAre("addTask", "addTask", "addTask", "addTask", "addTask", "taskSetState"));
    EXPECT_THAT(led(), IsEmpty());
    EXPECT_FALSE(quests.getTask(4) || quests.getTaskExist(2) || quests.getTaskExist(3));
    EXPECT_TRUE(quests.getTask(3)->isFinish());
    EXPECT_EQ(quests.getTask(1)->acceptIndex, 2);
    EXPECT_EQ(quests.checkAndGetTaskByCollectTemplateId(900), quests.getTask(1));

    // The client keeps a quest that its table doesn't know, but it shows nothing of it.
    const auto unknown = quests.getTaskExist(99);
    ASSERT_TRUE(unknown);
    EXPECT_TRUE(unknown->getTargets().empty() && unknown->getTargetDeloyList().links.empty());
    EXPECT_EQ(unknown->getTaskAwardMoneyByType(1), 0);
    EXPECT_EQ(idsOf(quests.getTaskAcceptNotFinish()), Ids{1});
    EXPECT_EQ(quests.getAcceptedTipTask(), quests.getTask(1));
}

TEST_F(Flow, TheStartIsReportedAndANewRoleSetsOut)
{
    questTable(
        {{.id = 1, .needs = wolves}, {.id = 5, .type = 2, .needs = "{51}"}, {.id = 6, .type = 2, .needs = "{57}"}});
    for (const int client : {0, 1, 2}) {
        game().clientType = client;
        all(questRecord(5, 3), questRecord(6, 3));
    }
    EXPECT_THAT(sent(),
                ElementsAre(written(24006, 5, i8(51), i64(0), i16(1)), written(24006, 6, i8(57), i64(0), i16(1))));

    game().curDupId = 10000;
    for (const auto& [version, first] : {std::pair(1, true), {2, false}, {2, true}}) {
        // Checked at the start of each round, this covers the rounds before it: neither version 1
        // nor a later login may lead the player on. Only the last round, version 2 at the first
        // login, does.
        EXPECT_THAT(led(), IsEmpty());
        game().clientVersion = version;
        game().isFirstLogin = first;
        all(questRecord(1, 3));
    }
    EXPECT_THAT(led(), ElementsAre("114:1001"));

    game().clientVersion = 3;
    quests.checkFirstLogin(3);
    game().setCurrentMapId(711101);
    quests.checkFirstLogin(3);
    EXPECT_THAT(led(), ElementsAre("131:1001"));
}

// --- The guide ---

TEST_F(Flow, TheGuideNeedsTheKeysOfItsTips)
{
    questTable({{.id = 1, .guide = "1$$1|1$$2|6$$7|1$$4"}});
    update(1, 3);
    EXPECT_THAT(led(), ElementsAre("1:1", "1:2")); // the first record needs no key, so the guide goes on at once
    // A key that doesn't fit leaves the guide where it is. Going on takes the key of the step
    // ahead, 7 for 6:7, as a number or as text; going back takes the key of the current step, here
    // 7 again.
    EXPECT_THAT(step(3), IsEmpty());
    EXPECT_THAT(step("7"), ElementsAre("6:7"));
    EXPECT_THAT(step(3, "gotoLastDeploy"), IsEmpty());
    EXPECT_THAT(step(7, "gotoLastDeploy"), ElementsAre("1:2"));
    step(7);
    EXPECT_THAT(step(0), ElementsAre("1:4"));
    EXPECT_THAT(step(0), IsEmpty());
    // After its last step the guide can only go back.
    EXPECT_THAT(step(0, "gotoLastDeploy"), ElementsAre("6:7"));
    EXPECT_THAT(step(0), IsEmpty());

    game().setGuideTipInfo(create<DeployItemInfo>());
    // State 2 ends the guide along with the quest: the tip is cleared and the keys have no effect.
    // Taken again, the quest is guided from its first step.
    update(1, 2);
    EXPECT_FALSE(game().guideTipInfo());
    EXPECT_THAT(step(7, "gotoLastDeploy"), IsEmpty());
    update(1, 3);
    EXPECT_THAT(led(), ElementsAre("1:1", "1:2"));
}

TEST_F(Flow, AStepMayAnnounceTheNextOnes)
{
    // Both events are sent from inside the handler, while step 8 is still being carried out. The
    // guide must have moved on to that step before it runs it, or the keys 7 and 9 would be
    // compared with the wrong steps.
    struct GoNextTwo : BaseDeployHandler<8> {
        void handler(DeployItemInfo& info) override
        {
            for (const double key : {info.param1, info.param2}) bus::common().emit("gotoNextDeploy", key);
        }
    };
    DeployEventManager::addDeploy(create<GoNextTwo>());
    questTable({{.id = 1, .guide = "8$$7$9|6$$7|6$$9|6$$11"}});
    update(1, 3);
    EXPECT_THAT(led(), ElementsAre("6:7", "6:9"));
    EXPECT_THAT(step(11), ElementsAre("6:11"));
}

TEST_F(Flow, TheFirstQuestIsGuidedAnewAtEveryListButOnlyOnce)
{
    questTable({{.id = 110001, .guide = "1$$1|1$$2"}});
    all(questRecord(110001, 3));
    // Holding the quest of the first list keeps it alive after the second list has replaced it. If
    // its guide still listened, the key 0 below would note 1:2 twice.
    const auto dropped = quests.getTask(110001);
    all(questRecord(110001, 3));
    EXPECT_THAT(led(), ElementsAre("1:1", "1:1"));
    EXPECT_THAT(step(0), ElementsAre("1:2"));
    all(questRecord(110001, 4));
    EXPECT_THAT(led(), IsEmpty());
}

// --- Stories ---

TEST_F(Flow, RecordsWaitForTheEndOfAnyStory)
{
    questTable({{.id = 1, .acceptStory = 501, .finishStory = 502, .submitStory = 503},
                {.id = 2, .acceptStory = 504},
                {.id = 3}});
    update(2, 3, {4});
    update(1, 3);
    update(3, 3);
    EXPECT_THAT(stories(), ElementsAre("504", "501"));
    EXPECT_EQ(idsOf(quests.getAcceptedTasksByType(1)), Ids{3});

    Ids seen;
    // This listener is added after the game's own, and it already sees quests 2 and 1. The waiting
    // records are thus applied while the event is being sent, so later listeners find the new
    // state.
    bus::plot().once("plotPlayEnd", [&] { seen = idsOf(quests.getAcceptedTasksByType(1)); });
    endStory();
    EXPECT_EQ(seen, (Ids{3, 2, 1}));
    EXPECT_THAT(quests.getTask(2)->requireCount, ElementsAre(4));

    update(1, 3);
    EXPECT_THAT(stories(), IsEmpty());
    for (const int state : {4, 5}) {
        update(1, state);
        EXPECT_EQ(quests.getTask(1)->state(), state - 1);
        endStory();
        EXPECT_EQ(quests.getTask(1)->state(), state);
    }
    EXPECT_THAT(stories(), ElementsAre("502", "503"));
}

TEST_F(Flow, RecordsOfOneQuestKeepTheirOrder)
{
    questTable({{.id = 1, .acceptStory = 501, .event = "{battle}"}});
    update(1, 3, {0});
    update(1, 3, {1});
    // Only the first record opens a story, but the two after it must wait behind it, or state 5
    // would be overwritten by state 3 when the story ends. The second endStory() finds nothing
    // left to do, and the fight is asked for once.
    update(1, 5, {2});
    EXPECT_THAT(stories(), ElementsAre("501"));
    EXPECT_FALSE(quests.getTask(1));
    endStory();
    endStory();
    EXPECT_TRUE(quests.getTask(1)->isFinish() && !quests.getTaskExist(1));
    EXPECT_THAT(sent(), ElementsAre(written(24008, 1)));
}

TEST_F(Flow, AWholeListDropsTheWaitingRecords)
{
    questTable({{.id = 1, .acceptStory = 501}});
    update(1, 3);
    // The list is newer than the waiting record. If that record were still applied at the end of
    // the story, the quest would fall back from 5 to 3.
    all(questRecord(1, 5));
    endStory();
    EXPECT_EQ(quests.getTask(1)->state(), 5);
}

TEST_F(Flow, AStoryThatCannotBeOpenedCountsAsEnded)
{
    questTable({{.id = 1, .acceptStory = 501}});
    update(1, 3);
    // A story that didn't open sends no plotPlayEnd, so without this rule the record would wait
    // for good.
    modules->failLast();
    EXPECT_TRUE(quests.getTaskExist(1));
}

TEST_F(Flow, StoriesPlayAfterTheBattleOrWhenItAsks)
{
    questTable({{.id = 1, .acceptStory = 501}, {.id = 2, .acceptStory = 502}, {.id = 3, .acceptStory = 503}});
    // Stories in this table wait until the battle asks with nextPlot, and open with the type 5
    // given here. Of 502 and 503 only the later one is opened, and the second nextPlot finds none.
    // Story 501 isn't in the table and waits for the end of the battle.
    table("DuplicatePlotTemplateList.txt", {{2, 0, 0, "", i8(5), 502}, {3, 0, 0, "", i8(5), 503}});
    game().isInBattleScene = true;
    for (const int id : {1, 2, 3}) update(id, 3);
    EXPECT_THAT(stories(), IsEmpty());
    bus::battle().emit("nextPlot");
    bus::battle().emit("nextPlot");
    EXPECT_THAT(stories(), ElementsAre("503 as 5"));
    leaveBattle();
    EXPECT_THAT(stories(), ElementsAre("501"));
}

TEST_F(Flow, AQuestGoesOnWithoutTheStoryThatNoBattleAsksFor)
{
    questTable({{.id = 1, .acceptStory = 501}, {.id = 2, .acceptStory = 502}});
    table("DuplicatePlotTemplateList.txt", {{1, 0, 0, "", i8(5), 501}});
    update(1, 3);
    update(2, 3); // this quest's story plays now
    // No battle is on that could ask for story 501, so quest 1 is held back for a limited time:
    // still after 29 seconds, no longer after 31. Quest 2 has no such limit here, as its story is
    // playing.
    pass(29'000);
    EXPECT_FALSE(quests.getTask(1));
    pass(2000);
    EXPECT_TRUE(quests.getTask(1));
    EXPECT_FALSE(quests.getTask(2));
    bus::battle().emit("nextPlot");
    EXPECT_THAT(stories(), ElementsAre("502", "501 as 5")) << "its fight begins late";

    all();
    game().isInBattleScene = true;
    update(1, 3, {1});
    update(1, 4, {2});
    // During a battle the time limit doesn't let the quest through, as the battle may still ask
    // for its story. Leaving it does, and both waiting records are applied in order, ending at
    // state 4.
    pass(31'000);
    EXPECT_FALSE(quests.getTask(1));
    leaveBattle();
    EXPECT_EQ(quests.getTask(1)->state(), 4);
    bus::battle().emit("nextPlot");
    bus::battle().emit("nextPlot");
    EXPECT_THAT(stories(), ElementsAre("501 as 5")) << "a later fight asks for it";

    all();
    game().isInBattleScene = true;
    update(1, 3);
    leaveBattle();
    update(1, 5);
    bus::battle().emit("nextPlot");
    EXPECT_THAT(stories(), IsEmpty()) << "its quest has been handed in";

    all();
    game().isInBattleScene = true;
    update(1, 3);
    bus::battle().emit("nextPlot");
    // Leaving the battle releases only a quest whose story hasn't begun. This one was opened by
    // nextPlot, so the quest waits for its end.
    leaveBattle();
    EXPECT_FALSE(quests.getTask(1)) << "its story plays";
    endStory();
    EXPECT_TRUE(quests.getTask(1));
}

TEST_F(Flow, InADungeonThePlayerGoesOnAfterAStory)
{
    questTable({{.id = 1, .needs = wolves}});
    all(questRecord(1, 3));
    endStory();
    EXPECT_THAT(led(), IsEmpty());
    // From here on the player is in a dungeon, where the end of a story leads on to the target of
    // the quest in progress. The same event did nothing before.
    game().curDupId = 1001;
    endStory();
    EXPECT_THAT(led(), ElementsAre("114:1001"));
}

// --- The bounty board ---

TEST_F(Flow, TheBoardDecidesOnBounties)
{
    questTable(
        {{.id = 40001, .type = 4}, {.id = 40002, .type = 4}, {.id = 40003, .type = 4}, {.id = 40005, .type = 4}});
    const auto offer = [&](int finished) {
        receive(24009, i8(finished), i8(2), 7200, i16(600), i16(3), 40005, i8(1), i8(2), 40001, i8(5), i8(2), 40003,
                i8(3), i8(5));
    };
    EXPECT_THAT(quests.getCanAcceptTasksByType(4), IsEmpty());
    watch(bus::task(), {"updateAwardTask", "taskStateUpdate"});
    offer(19);
    EXPECT_THAT(announced(), ElementsAre("updateAwardTask", "taskStateUpdate"));
    auto& board = *game().awardTaskInfo;
    EXPECT_EQ(std::tuple(board.finishCount, board.flushCount, board.orangeRestTime, board.nextFlushRestTime),
              std::tuple(19, 2, 7200, 600));
    // The message has 40003 in third place, but the board has it second, so places on the board
    // don't follow the message. It can't be taken: its last field is 5, where the other two have
    // 2.
    EXPECT_EQ(board.getTaskById(40003), &board.tasks[1]);
    EXPECT_EQ(idsOf(quests.getCanAcceptTasksByType(4)), (Ids{40001, 40005}));

    update(40001, 3);
    EXPECT_THAT(announced(), ElementsAre("updateAwardTask"));
    EXPECT_TRUE(data.same(false));
    EXPECT_EQ(idsOf(quests.getCanAcceptTasksByType(4)), Ids{40005});
    // The limit is 20 finished bounties: with 19 two could still be taken, now none, though the
    // board offers the same three.
    offer(20);
    EXPECT_THAT(quests.getCanAcceptTasksByType(4), IsEmpty());
}

TEST_F(Flow, TheBoardIsAskedForAgain)
{
    const auto asks = [&] { return std::ranges::count(sent(), written(24009, i8(0))); };
    frame(3'000'000);
    bus::common().emit("upgrade");
    selfPlayer().emit("vipStateChange");
    // The frames now add up to 3,600,000, yet there are just two requests, one for each event
    // above. The next 3,600,001 bring one more.
    frame(600'000);
    EXPECT_EQ(asks(), 2);
    frame(1);
    frame(3'600'000);
    EXPECT_EQ(asks(), 1);

    GameTime::synchronise(toInt32(localTime(2024, 3, 5, 23, 59, 58).milliseconds / 1000));
    ticks->addTick(create<GameTime>().get());
    frame(1);
    EXPECT_EQ(asks(), 1);
    pass(1500);
    EXPECT_EQ(asks(), 0);
    // The clock was set two seconds before midnight. After 1.5 seconds it is still the old day;
    // these 3 seconds take it to about 2.5 seconds past midnight, across both moments at which the
    // board is asked for.
    pass(3000);
    EXPECT_EQ(asks(), 2); // one at second 0, one at second 1
}

} // namespace
