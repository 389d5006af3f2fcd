/*
 * Feeds deploy records, the small "type$field$field" commands behind links, quests and buttons, to
 * DeployEventManager and compares what follows from them. The Actions tests read the effects as
 * text from story(), which lists events, opened modules, messages and questions, and as requests
 * from sent(); reading either one empties it, so leftovers must be dropped before the next check.
 * The Links tests work on a stage instead, let time pass and look at the tip or menu that is
 * shown. Both fixtures register the handlers with initDeploy() before any record is handled.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/common/Registrar.h"
#include "game/core/loader/IPreLoader.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/RichTextUtil.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/deploy/handlers/invitations.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/quest/TaskTemplateInfo.h"
#include "game/features/soul/SoulInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/menus/playerMenus.h"
#include "runtime/host/Page.h"
#include "runtime/net/HttpRequest.h"
#include "support/ActingGame.h"
#include "support/ShownGame.h"
#include "support/questRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const std::string handlers = "qorv.core.data.deploys.deployHandlers.";
const std::string wrongState = "qrov.common.canNotDoByState";

// Makes a deploy record out of its type and the fields after it: "2$53" shows the bag as a pop-up.
Ref<DeployItemInfo> recordOf(std::string_view text, const Value& param = {})
{
    auto info = create<DeployItemInfo>();
    // parseData() expects a double sign after the type, as in the quest guides below, so
    // "10$7$30$40" is parsed as "10$$7$30$40".
    info->parseData(replaceFirst(text, "$", "$$"));
    info->param = param;
    return info;
}

// Collects the effects of an action without real panels. The followed names are the events that
// the expected texts begin with, so a test for another event needs its name in these lists.
struct Actions : ActingGame {
    Actions()
    {
        api().layerManager = create<LayerManager>(*root);
        DeployEventManager::initDeploy();
        follow(bus::scene(), {"walkToPoint",
                              "walkToNpc",
                              "attackDupMonster",
                              "attackMonster",
                              "walkToDupDoor",
                              "walkToCenterCollect",
                              "useTransfer",
                              "rainEffect",
                              "showNpcCopyPanel",
                              "showCopyAction",
                              "showTransportPanel",
                              "showClubSceneLeavePanel",
                              "enterSpaCopy",
                              "leaveSpaCopy",
                              "showAcceptTransportPanel",
                              "ShowWearEquipPanel",
                              "ShowLevelGiftForce",
                              "dupDoorOpen",
                              "toSwim",
                              "cancel_double_sit",
                              "prompt_cancel"});
        follow(bus::task(), {"getClubWarRewards", "setNpcPanelVisibleState"});
        follow(bus::common(), {"gotoNextDeploy", "setGuideTip", "showItemTip", "showStWeaponTip"});
    }

    std::string run(std::string_view text, const Value& param = {})
    {
        // The story also holds whatever happened since it was last read, so a test that causes
        // events in another way reads it once before calling this.
        DeployEventManager::handle(recordOf(text, param));
        return story();
    }

    // Puts the player on a map of that type, which belongs to no dungeon when `dungeon` is 0.
    static void standIn(int mapType, int dungeon = 0)
    {
        enterMap(mapType);
        // -1 stands for no dungeon, so the 0 of the default argument must not be passed on as an
        // id.
        game().curDupId = dungeon != 0 ? dungeon : -1;
    }

    // Adds NPC 1 in the town and NPC 2 in the dungeon.
    static void addNpcs()
    {
        const auto npc = [](int id) {
            // The sum gives the map: NPC 1 is on 901 and NPC 2 on 902, numbers that the door row
            // and the quest guides use as well.
            return Fields(id, "", "", "", "", "", 900 + id, i16(0), i16(0), "", i8(0), 0, i8(0), "", "", "", "");
        };
        table("NpcTemplateList.txt", {npc(1), npc(2)});
    }

    static void sell(int templateId)
    {
        // The item needs its own template as well as the row in the mall that offers it.
        addKind({.id = templateId});
        table("MallTemplateList.txt", {{1, "1", templateId, i8(0), i8(2), 9, 9, 0, 99}});
    }

    Ref<Container> root = create<Container>();
};

TEST_F(Actions, EveryTypeThatTextsAndTablesUseHasOneHandler)
{
    // A multiset keeps duplicates, so two handlers for one type fail the comparison just as a
    // missing one does. The ten low types and the 33 from 101 to 133 without the four gaps make
    // 39.
    std::multiset<int> types, expected{0, 1, 2, 3, 5, 6, 7, 8, 9, 10};
    for (const auto make : features().deploys()) types.insert(make()->getType());
    for (int type = 101; type <= 133; ++type)
        if (type != 111 && type != 116 && type != 119 && type != 120) expected.insert(type);
    EXPECT_EQ(types, expected);
}

TEST_F(Actions, PlainOnesAnnounceOrOpen)
{
    game().soulInfo = create<SoulInfo>();
    // A dash means that the event or module got no data, and an empty text that nothing happened.
    // Positions are packed as x times 100000 plus y: 99900499 gives 999 and 499, and 37 gives 0
    // and 37. The ids of five and six thousand million do not fit into 32 bits, so a handler that
    // narrows them fails here.
    const std::pair<const char*, const char*> cases[]{
        {"3", "walkToPoint -"},
        {"10$7$30$40", "walkToPoint {sceneId=7 target=30/40 walkComplete=- stopAtDistance=0}"},
        {"125", "rainEffect -"},
        {"7$9", "getClubWarRewards -"},
        {"7$7$1", ""},
        {"8$1001$1002", "gotoNextDeploy 1001; gotoNextDeploy 1002"},
        {"2$22", "22 <playerId=77>"},
        {"2$111", "22 <playerId=77>"},
        {"2$53", "53 <>"},
        {"2$12", "12 -"},
        {"2$91$2$3", "91 <type=2 tabIndex=3>"},
        {"2$91", "91 <>"},
        {"2$103", "7 {id=0} furnace.swf"},
        {"2$121", "121 <panelType=1>"},
        {"2$14", "14 false"},
        {"2$163", "163 -"},
        {"2$141", ""},
        {"2$1101$1$2$3", "showNpcCopyPanel {npcId=1 levelId=2 copyType=3}"},
        {"2$1102$4", "showCopyAction 4"},
        {"2$1103", "showTransportPanel -"},
        {"2$1104$5", "showClubSceneLeavePanel 5"},
        {"2$1106", "enterSpaCopy -"},
        {"2$1107", "leaveSpaCopy -"},
        {"2$1108", "showAcceptTransportPanel -"},
        {"5$1$6$7", "dupDoorOpen {doorId=6 mapId=7}"},
        {"5$2$6", ""},
        {"5$3$6", "toSwim {side=1 index=6}"},
        {"5$4$6", "toSwim {side=2 index=6}"},
        {"101$5000000000$6000000000$9$99900499",
         "showItemTip {userId=5000000000 itemId=6000000000 itemTempId=9 posX=999 posY=499}"},
        {"127$5$6$9$37", "showStWeaponTip {userId=5 itemId=6 templateId=9 posX=0 posY=37}"},
        {"126$3$4", "8601 <panelId=11 data={timeId=3 timeStam=4}>"}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(run(text), expected) << text;

    sent(); // drops the requests of the tooltip service for the two items
    // These four show their effect in the requests. The answer() comes before the check so that a
    // question still open is confirmed and its request counted.
    for (const char* text : {"2$181", "2$174", "115$5000000000", "2$1105"}) run(text);
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(13201), written(12201, i8(0)), written(21009, int64_t{5'000'000'000}, true),
                                    written(12051)));
    // One level below the limit of 40 the same record brings a message, where the table above
    // expects the event.
    selfPlayer().setLevel(39);
    EXPECT_EQ(run("2$1108"), "qorv.common.transportNeedLevel40");
}

TEST_F(Actions, ModulesGetWhatALinkBringsInTheirOwnForm)
{
    // A link's extra value comes as text, number or record, and each module turns it into its own
    // fields. For module 85 the text "3$1005" is split into showType=3 and itemTemplateId=1005,
    // while without a value the module gets no data.
    const std::tuple<const char*, Value, const char*> cases[]{
        {"117$85", "3$1005", "85 <type=1 showType=3 itemTemplateId=1005>"},
        {"117$85", {}, "85 - unseen"},
        {"117$132", "2", "132 {index=2 cardId=-1}"},
        {"117$91", "4", "91 <type=1 tabIndex=4>"},
        {"117$187", 5, "187 field5"},
        {"117$187", {}, "187 -"},
        {"117$106", record({{"index", 4}}), "7 {id=10 data={index=4}} up.swf"},
        {"117$900", 3, "900 {id=3}"}};
    for (const auto& [text, param, expected] : cases) EXPECT_EQ(run(text, param), expected) << text;

    // A pop-up opens also when its system is closed, a link doesn't.
    systems({{53, 99}});
    EXPECT_EQ(run("2$53"), "53 <>");
    EXPECT_EQ(run("117$53"), "Systemqorv.core.utils.ModuleOpenUtil.lan0");
}

TEST_F(Actions, WhereThePlayerStandsDecidesTheWay)
{
    const auto monster = [](int id, int mapId) {
        return Fields(id, "", "", 0, 0, 0, 0, 0, 0, "", Fields("", "", "", "", "", "", "", "", ""), mapId, 0, 0, "", 0,
                      0, 0, "", i8(0), i8(0), 0);
    };
    enterMap(16);
    // Monster 1 is on map 500, to which door 8 on map 901 leads. Monster 2 is on map 916 and needs
    // no door, and monster 3 is on map 501, to which no door leads.
    table("MonsterSceneTemplateList.txt", {monster(1, 500), monster(2, 916), monster(3, 501)});
    table("DuplicateDoorTemplateList.txt", {{8, "", "", 901, 0, 0, "500"}});
    addNpcs();

    // The brace at the end closes the event data that the texts below open, so this string is not
    // a bare language key.
    const std::string message = handlers + "TaskDupMonsterDeployHandler.lan0}";
    const std::string toDoor = "walkToDupDoor {doorId=8 showDup=true showDupId=500 showMessage=" + message;
    const std::string noWay = "qorv.task.taskFindPathTip", fight = "attackDupMonster -";
    // Each row gives the result for map type 1, map type 16 and dungeon 500. Inside the dungeon a
    // target that belongs to it turns into a fight, and a known target elsewhere gives the message
    // that no way was found. Monster 4 has no row and stays silent in all three places.
    const struct {
        const char* text;
        std::string town, lake, dungeon;
    } cases[]{{"103$1", "walkToNpc 1", "walkToNpc 1", ""},
              {"103$2", "walkToNpc 2", "walkToNpc 2", "walkToNpc 2"},
              {"103$3", "", "", ""},
              {"104$1", toDoor, "", fight},
              {"104$2", "attackMonster {id=2 len=1}", "attackMonster {id=2 len=1}", noWay},
              {"104$2$3", "attackMonster {id=2 len=3}", "attackMonster {id=2 len=3}", noWay},
              {"104$3", "", "", noWay},
              {"104$4", "", "", ""},
              {"114$500", toDoor, toDoor, fight},
              {"114$501", "", "", noWay},
              {"131$500", "171 {id=8 dupId=500 isShow=true msg=" + message,
               "171 {id=8 dupId=500 isShow=true msg=" + message, fight},
              {"5$1$0$9", "dupDoorOpen {doorId=0 mapId=9}", "dupDoorOpen {doorId=0 mapId=9}", fight}};
    for (const auto& each : cases) {
        // Three checks share one row, so the trace is needed to tell which record failed.
        SCOPED_TRACE(each.text);
        standIn(1);
        EXPECT_EQ(run(each.text), each.town);
        standIn(16);
        EXPECT_EQ(run(each.text), each.lake);
        standIn(2, 500);
        EXPECT_EQ(run(each.text), each.dungeon);
    }
}

TEST_F(Actions, GatherPointsAreWalkedToOutsideDungeons)
{
    table("CollectTemplateList.txt",
          {{4, 1, 901, "", i64(5), "herb", "", 3, 60, true, false, "10,20", "", 0, 0, 0, ""}});
    // Point 4 has a row and is walked to, point 5 has none and brings a message. In a dungeon both
    // stay silent.
    EXPECT_EQ(run("107$4"), "walkToCenterCollect 4");
    EXPECT_EQ(run("107$5"), handlers + "TaskCollectDeployHandler.lan0");
    standIn(2, 500);
    EXPECT_EQ(run("107$4") + run("107$5"), "");
}

TEST_F(Actions, OneQuestLeavesItsMapBeforeItWalksToItsNpc)
{
    addNpcs();
    // Both quests have the same guide, so the different results below come from the quest number
    // and not from the data.
    questTable({{.id = 1008, .guide = "1|10$$902$30$40"}, {.id = 1009, .guide = "1|10$$902$30$40"}});
    EXPECT_EQ(run("133$1$1008"), "");
    game().clientVersion = 3;
    // Neither another quest nor an NPC without a row leads anywhere, even with the client version
    // that lets 1008 work.
    EXPECT_EQ(run("133$1$1009") + run("133$3$1008"), "");
    EXPECT_EQ(run("133$1$1008"), "walkToNpc 1");

    standIn(2, 500);
    // From inside the dungeon the guide "1|10$$902$30$40" is followed first, which gives scene 902
    // and the point 30/40. The walk to the NPC waits for the change of scene.
    EXPECT_EQ(run("133$1$1008"), "walkToPoint {sceneId=902 target=30/40 walkComplete=- stopAtDistance=0}");
    // The repeated click must not queue the walk twice: the story after the scene change is
    // expected to hold it once.
    run("133$1$1008"); // a second click
    selfPlayer().sceneChangeCallBack->emit("goToNext");
    EXPECT_EQ(story(), "walkToNpc 1");

    // The quest is handed in by then, so the turn goes to the next action.
    receive(24006, questRecord(1008, 5));
    selfPlayer().sceneChangeCallBack->callBacks.emplace_back([] { DeployEventManager::handle(recordOf("125")); });
    // Drops what the quest record itself caused, so that the last check sees the effect of the
    // scene change alone.
    story();
    selfPlayer().sceneChangeCallBack->emit("goToNext");
    EXPECT_EQ(story(), "rainEffect -");
}

TEST_F(Actions, QuestsAreTakenAndEscortsAskFirstAndForbidTeleports)
{
    const char* escort = "{6,2,0,1}";
    questTable({{.id = 1, .from = 1},
                {.id = 2, .from = 1, .minLevel = 51},
                {.id = 3, .type = 3, .needs = escort, .from = 1},
                {.id = 4, .type = 3, .needs = escort, .from = 1, .minLevel = 51}});
    // Of the four records just the first sends a request. Quest 2 asks for level 51, and the
    // numbers 0 and 9 have no quest.
    EXPECT_EQ(run("7$1$1") + run("7$1$2") + run("7$1$0") + run("7$1$9"), "");
    EXPECT_THAT(sent(), ElementsAre(written(24001, 1)));

    // Quest 4 now fails on both copper and level. The copper message comes first and the level
    // message after the 10 copper are there, which fixes the order of the two checks.
    TaskTemplateList::getTaskTemplate(4)->needCopper = 10;
    EXPECT_EQ(run("7$1$4"), "qorv.common.noCopperForTask");
    selfPlayer().userMoney->copper = 10;
    EXPECT_EQ(run("7$1$4"), "qorv.common.transportNeedLevel");
    EXPECT_EQ(run("7$2"), "qorv.common.noAcceptTransport");
    EXPECT_EQ(run("7$1$3"), "?qorv.common.autoChangeFightModel");
    // The question alone must send nothing; the request follows the answer.
    EXPECT_THAT(sent(), IsEmpty());
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(24001, 3)));

    // The record makes quest 3 the running escort. From here a second escort and a teleport are
    // refused, and "7$2", which was refused before, sends a request for quest 3.
    receive(24006, questRecord(3, 3, {0}));
    story();
    sent();
    EXPECT_EQ(run("7$1$4"), "qorv.common.inTransport");
    EXPECT_EQ(run("106$7$30$40"), "qorv.common.cannotUseTransfer");
    EXPECT_EQ(run("7$2"), "");
    EXPECT_THAT(sent(), ElementsAre(written(24005, 3)));
}

TEST_F(Actions, WhoCannotTeleportIsOfferedTheItem)
{
    sell(354001);
    EXPECT_EQ(run("106$7$30$40", "then"), "useTransfer {sceneId=7 target=30/40 callBack=then}");
    // With this entry the same link no longer teleports at once. On map type 5 it is refused
    // without an offer, and on map type 1 the panel for buying the item opens.
    selfPlayer().setFreeInfo(5, 3);
    enterMap(5);
    EXPECT_EQ(run("106$7$30$40"), "qorv.common.specialScene");
    EXPECT_THAT(ShownGame::all<BuyPanel>(*root), IsEmpty());
    enterMap(1);
    EXPECT_EQ(run("106$7$30$40"), "");
    EXPECT_EQ(ShownGame::all<TransferBuyPanel>(*root).size(), 1U);
}

TEST_F(Actions, QuickBuySellsSingleItems)
{
    sell(4);
    // The two records differ in the second field alone: 2 opens no panel, 0 opens one.
    run("110$1$2$4");
    EXPECT_THAT(ShownGame::all<BuyPanel>(*root), IsEmpty());
    run("110$1$0$4");
    EXPECT_EQ(ShownGame::all<BuyPanel>(*root).size(), 1U);
}

TEST_F(Actions, AGuideTipWaitsWhileAGuideRuns)
{
    EXPECT_EQ(run("6$1001"), "setGuideTip -");
    // While a guide step is set, a new tip is remembered but not announced. The current tip stays
    // 1001 and the last one becomes 1002, until "7$6" clears the current one.
    game().setGuideStep(2);
    EXPECT_EQ(run("6$1002"), "");
    EXPECT_EQ(game().guideTipInfo()->param1, 1001);
    EXPECT_EQ(game().lastGuideTipInfo()->param1, 1002);
    run("7$6");
    EXPECT_EQ(game().guideTipInfo(), nullptr);
}

TEST_F(Actions, RewardsAreShownAfterTheNextChangeOfTheBag)
{
    addKind({.id = 100});
    for (const int id : {201, 202}) addKind({.id = id, .category = 1});
    // Item 404 in this drop has no template, and the record for drop 9 below finds no row; neither
    // may disturb the rest.
    table("DropCatalogTemplateList.txt", {{1, "[{404,1},{100,1},{201,1},{202,1}]", "[]", "[]"}});
    for (const char* text : {"2$1110$1", "2$1110$9", "2$1111$100"}) EXPECT_EQ(run(text), "");
    // The first change of the bag uses up the waiting rewards. It brings 202, for which no wear
    // panel opens, and so the arrival of 201 afterwards causes nothing.
    put(202, 0);
    EXPECT_EQ(story(), "setNpcPanelVisibleState 0");
    put(201, 1);
    EXPECT_EQ(story(), "");

    // Both rewards are requested again, and now 201 is already in the bag. The change that brings
    // 100 therefore shows the wear panel for the item in slot 1 and the gift panel for the one in
    // slot 2.
    for (const char* text : {"2$1110$1", "2$1111$100"}) run(text);
    put(100, 2);
    EXPECT_EQ(story(), "ShowWearEquipPanel item1001; setNpcPanelVisibleState 0; ShowLevelGiftForce item1002");
}

TEST_F(Actions, ThePreloaderHearsOfALoadedMap)
{
    struct PreLoader : IPreLoader {
        // The interface asks for this method too, but the test needs just the counter below.
        void enterGameLoader(std::function<void(double, double)>, std::function<void()>) override {}
        void loadMapDataComplete() override { ++maps; }
        int maps = 0;
    };
    const auto preLoader = create<PreLoader>();
    api().preLoaderAPI = preLoader;
    for (const char* text : {"123$2", "123", "123$1"}) run(text);
    // Three records were run and one report is expected, so the field after the type decides
    // whether the preloader is told.
    EXPECT_EQ(preLoader->maps, 1);
}

// --- Invitations ---

TEST_F(Actions, TheBusyJoinNoRoom)
{
    // Runs a dungeon and an arena invitation and returns true when both sent their request. A
    // refusal must come from both with the same message, so a check that is present in one handler
    // alone fails here.
    const auto joins = [&] {
        const std::string told = run("112$1$2$0") + run("113$1$1");
        const size_t requests = sent().size();
        EXPECT_EQ(told, requests == 2 ? "" : wrongState + wrongState);
        return requests == 2;
    };
    for (const char* state : {"E", "D", "A", "G", "P", "R", "L", "U", ""}) {
        // The states L and U and the empty one let the player join, the other six do not.
        beBusy(state);
        EXPECT_EQ(joins(), *state == 'L' || *state == 'U' || !*state) << state;
    }
    // Each flag is taken back at the end of its round, so that it is tested alone and does not
    // block the later checks.
    for (bool* flag : {&game().isInBattleScene, &game().clubBattleInfo->isInClubBattleScene}) {
        *flag = true;
        EXPECT_FALSE(joins());
        *flag = false;
    }
    // The loop above ended with the empty state, which allows joining, so this refusal comes from
    // the wiping in the open module 170.
    modules->module->data->set("isWiping", true);
    modules->there = {170};
    EXPECT_FALSE(joins());
    beBusy("U");
    EXPECT_TRUE(joins());
    enterMap(16);
    EXPECT_FALSE(joins());

    // Map type 16 still forbids joining, yet the message about the closed system comes alone. That
    // check therefore runs before the one for the player's state.
    systems({{174, 99}, {183, 99}});
    EXPECT_EQ(run("112$1"), handlers + "MultiDupInviteDeployHandler.lan0");
    EXPECT_EQ(run("113$1"), handlers + "MultiAthInviteDeployHandler.lan0");
}

TEST_F(Actions, JoiningARoomAsksWhatItWouldCost)
{
    modules->there = {1};
    EXPECT_EQ(run("113$6$1"), "prompt_cancel {id=13 data=-}");
    EXPECT_THAT(sent(), ElementsAre(written(35019, 6, i8(1))));

    game().isDoubleSit = true;
    // The room "x" is no number and the second field is absent, and both reach the request below
    // as 0.
    EXPECT_EQ(run("113$x"), "?qorv.scene.sureBreakDoubleSit");
    answer();
    EXPECT_EQ(story(), "cancel_double_sit -");
    EXPECT_THAT(sent(), ElementsAre(written(35019, 0, i8(0))));

    // Two questions follow each other here: the first answer ends the double sit and brings up the
    // second, and cancelling that one must send no request.
    run("112$6$7$2");
    answer();
    EXPECT_EQ(story(), "cancel_double_sit -; ?tarne.multiInstance.noTimeToQixiDup");
    answer(MAlertFlag::CANCEL);
    EXPECT_THAT(sent(), IsEmpty());

    game().isDoubleSit = false;
    selfPlayer().enterChildrenDupTimes = 3;
    // With isDoubleSit off, the question about the sitting falls away and the one about the runs
    // comes first.
    EXPECT_EQ(run("112$6$7$1"), "?qorv.instance.component.hall.RoomCell.lan2");
    answer();
    EXPECT_THAT(sent(), ElementsAre(written(12223, 6, 7)));
}

TEST_F(Actions, ATrialWithoutAwardsLeftIsRefusedUnasked)
{
    table("DuplicateTemplateList.txt", {{31, "Cave", "", 0, 0, 0, 0, "", 3, counting(1, 7), i8(1), 0, 0, 0}});
    int joined = 0;
    for (const int runsToday : {0, 1}) {
        selfPlayer().setFreeInfo(20, runsToday);
        // The callback stands for the join. It runs with no run used today and not with one used,
        // so the counter is 1 after both rounds. The refusal is a plain message, without the
        // question mark that the story puts before a question.
        MultiDupInviteDeployHandler::inRoomCheck(0, 31, [&] { ++joined; });
        EXPECT_EQ(story(), runsToday == 0 ? "" : "tarne.multiInstance.noTimeToTrialDip");
        EXPECT_EQ(joined, 1);
    }
}

// --- Events and pages ---

TEST_F(Actions, AnEventWithoutItsIconIsLockedOrOver)
{
    // The other tests see the key itself where a text is missing. Here real texts are loaded,
    // because the choice depends on whether an event has a text of its own.
    LanguageManager::onMissing({});
    LanguageManager::setup("qorv.common.transportLevelNotEnough:low\ntarne.seasonActivity.activityOver:over\n"
                           "tarne.seasonActivity.activityOver7001:gone");
    systems({{7001, 50}, {7002, 51}});
    // Event 7001 has its own text and gets it, 7002 needs a level the player lacks, and 7003 has
    // neither a system nor a text and falls back to the general one.
    EXPECT_EQ(run("129$7001"), "gone");
    EXPECT_EQ(run("129$7002"), "low");
    EXPECT_EQ(run("129$7003"), "over");
}

TEST_F(Actions, LinksOpenPagesOnTheWebAndNothingElse)
{
    const FakePage page;
    config().document = Xml::read("<data><config><FILL_PATH value='https://pay/'/></config></data>");
    api().pathManager = create<PathManager>(config().document);
    // Type 124 opens the configured payment page for "charge" as well as the web address; type 9
    // opens the web address alone. The file address and the empty value open nothing with either
    // type, which leaves three pages.
    for (const char* type : {"124", "9"})
        for (const Value& address : {Value("charge"), Value("http://help/"), Value("file:///etc"), Value()})
            run(type, address);
    Texts opened;
    for (const auto& [address, window] : page.opened) opened.push_back(address);
    EXPECT_THAT(opened, ElementsAre("https://pay/", "http://help/", "http://help/"));
}

TEST_F(Actions, AQuestStepReportsItsNumberToTheStatistics)
{
    Texts asked;
    // The fake web notes each address and answers with an empty success, so no real connection is
    // made.
    const FakeWeb web([&](const HttpRequest&, const std::string& address) {
        asked.push_back(address);
        return FakeWeb::Reply{200, ""};
    });
    api().pathManager =
        create<PathManager>(Xml::read("<data><config><STAT_PATH value='http://stat/s'/></config></data>"));
    game().tmpUserName = "ana";
    EXPECT_EQ(run("7$8$31$5"), "");
    // The request is not finished when run() returns, so time has to pass before the address can
    // be checked.
    pass(40);
    // The comparison stops at rnd= because the value after it is not fixed.
    EXPECT_THAT(asked, ElementsAre(testing::StartsWith("http://stat/s?type=31&user_name=ana&rnd=")));
    EXPECT_THAT(sent(), IsEmpty());
}

// --- Tips and the menu ---

struct Links : ShownGame {
    // Works on a stage where tips and menus really appear, so these tests must let time pass after
    // each click.
    Links() { DeployEventManager::initDeploy(); }

    // Returns what the tip says a second after a click at (300, 200).
    std::string tipOf(const std::string& text)
    {
        // Hides the tip of an earlier call; otherwise a record that opens nothing would return the
        // old text.
        TipsUtil::getInstance().hide();
        // The packed position is 300 times 100000 plus 200. The tip may stand up to 20 away from x
        // = 300.
        DeployEventManager::handle(recordOf(text + "$30000200"));
        stage.pass(1000);
        std::string all;
        if (const auto& tip = TipsUtil::getInstance().shown().main) {
            for (const auto& line : textsIn(*tip)) all += line;
            EXPECT_NEAR(tip->x(), 300, 20);
        }
        return all;
    }
};

TEST_F(Links, ABeadsTipListsItsGainsAndWhatIsUnknownHasNone)
{
    LoggedInGame::table("MountBeadTemplateList.txt", {{4, "Pearl", "", ""}});
    LoggedInGame::table("MountBeadStageTemplateList.txt", {{4, 3, 2, "Fine", 9, 0}});
    LoggedInGame::table("MountBeadLevelTemplateList.txt", {{4, 2, 6, 0, "[{1,120},{7,5},{0,6},{5,8}]"}});
    // The four gains keep the order of the row. Kinds 1 and 5 have a name before their number,
    // while 7 and 0 show the number alone.
    EXPECT_EQ(tipOf("130$4$2$6"), "Pearl  FineLv.6\n[addPAttack]120\n5\n6\n[addLife]8");
    for (const char* type : {"108", "118", "128", "130", "132"}) {
        // No table has a row 404, and each of the five types must then leave the screen without a
        // tip.
        tipOf(type + std::string("$404$1$404"));
        EXPECT_EQ(TipsUtil::getInstance().shown().main, nullptr) << type;
    }
    addItem(7);
    EXPECT_THAT(tipOf("108$$$7"), testing::HasSubstr("item 7"));
}

TEST_F(Links, SoulsPartnersAndWeaponsHaveTheirTips)
{
    const Fields flags(false, false, false, false, false);
    LoggedInGame::table("SoulTemplateList.txt",
                        {{4, "Tiger", "", 1, 2, "{4}", 3, "{100}", "", "{10}", 0, 0, 0, 0, ""}});
    LoggedInGame::table("PartnerTemplateList.txt", {{5, "Mei", 3, false, counting(0, 27), "", counting(1, 7)}});
    LoggedInGame::table("StweaponTemplateList.txt", {{6, "Frost", 0, 0, "", counting(0, 8), flags, "", "", 0}});
    // The soul and partner ids stand in the first field, the weapon id in the third. The soul's
    // row holds 100 and 10, and the 3 in the link leads to 120, which is 100 + 2 × 10.
    EXPECT_THAT(tipOf("118$4$3$"), testing::MatchesRegex("Tiger.*120.*"));
    EXPECT_THAT(tipOf("132$5$$"), testing::HasSubstr("Mei"));
    EXPECT_THAT(tipOf("128$$$6"), testing::HasSubstr("Frost"));
}

TEST_F(Links, AnItemInAChatLineOpensItsTipAtEveryClick)
{
    addItem(7);
    const auto line = create<ChatItemInfo>(1, "see {i7}");
    line->fromId = 5;
    line->fromNick = "小明";
    const auto view = shown(RichTextUtil::getChatRichText(*line), 100, 100);
    // The sender's name is link 0, since the sender is another player, so the item is link 1.
    const Point at = view->links().at(1)->toStage({8, 6});
    // The second round makes sure that a tip already shown does not keep the next click from
    // opening it.
    for (int times = 0; times < 2; ++times) {
        stage.click(at.x, at.y);
        stage.pass(1000);
        const auto tip = TipsUtil::getInstance().shown().main;
        ASSERT_TRUE(tip);
        EXPECT_THAT(textsIn(*tip), testing::Contains(testing::HasSubstr("item 7")));
        EXPECT_NEAR(tip->x(), at.x, 20);
    }
}

TEST_F(Links, OneClosesWhatAnotherHasOpened)
{
    api().moduleManager = create<FakeModules>();
    addItem(7);
    RichTextInfo line;
    line.parse("{NAna-5-12-1-1} has found, far from here, {i7}", 0);
    const auto view = create<RichTextField>(380);
    // The message goes in together with the two lists from the same parse, which describe its
    // links and formats.
    view->appendMessage(line.message, line.deployList, line.formatList);
    api().layerManager->getModuleLayer().add(view);
    ASSERT_EQ(view->links().size(), 2);

    // The order item, name, item tests both directions: the menu must close the tip, and the tip
    // must close the menu.
    for (const bool item : {true, false, true}) {
        const Rect area = view->links()[item ? 1 : 0]->bounds(&*stage);
        stage.click(area.x + 4, area.y + 4);
        stage.pass(1000);
        EXPECT_EQ(TipsUtil::getInstance().shown().main != nullptr, item);
        // A closed menu has no parent, which is how the test tells that it has left the stage.
        EXPECT_EQ(ChatPlayerTip::getInstance().parent() == nullptr, item);
    }
}

TEST_F(Links, APlayersNameOpensTheMenuOfThatPlayer)
{
    api().moduleManager = create<FakeModules>();
    const auto link = recordOf("102$5$12$$30000200");
    for (const bool ofAnotherOperator : {false, true}) {
        // The same record is used again, now with the platform of another operator. The menu then
        // shrinks to a single text, while for a player of the same operator it must not have
        // exactly one.
        if (ofAnotherOperator) link->param = record({{"platform", "op"}});
        DeployEventManager::handle(link);
        stage.pass(200);
        auto& menu = ChatPlayerTip::getInstance();
        EXPECT_EQ(menu.position(), (Point{300, 200}));
        EXPECT_EQ(textsIn(menu).size() == 1, ofAnotherOperator);
    }
}

} // namespace
