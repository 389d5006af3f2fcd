/*
 * Presses icons of the activity bar and checks what follows: a notice, an opened module, a request
 * to the server or an event on a bus. press() puts an icon on the bar, drops what showing it
 * caused and returns the first notice, so the checks after it see the click's effects alone.
 * Alerts are answered and modules finished by hand, which lets a test change the state between a
 * click and its effect. The escort tests add the invitation box and its links to this, and the
 * last two tests start from outside the bar, by an opening, a link or a level.
 */
#include "BarGame.h"

#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/features/activity/escortInvitation.h"
#include "game/features/activity/seasonArt.h"
#include "game/features/battlefield/SelfHonourInfo.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/reward/CollectRewardView.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "support/questRows.h"

namespace {

using Map = MapTemplateInfo;

struct Clicks : BarGame {
    Clicks() { bar().setup(); }

    // What the player is told; "" when nothing.
    std::string press(int id, const IconOptions& options = {})
    {
        systems({{id}});
        selfPlayer().setZhaocaiRemainNum(1);
        selfPlayer().setJuhunRemainNum(1);
        showIcon(id, options);
        // Reading the requests also empties them, so a later sent() holds just what came after
        // this point. Some icons ask the server as soon as they show, and that must not count as
        // the click's doing.
        sent();
        modules->opened.clear();
        EXPECT_TRUE(pressIcon(id)) << id;
        return textAt(noticed(), 0);
    }
    // Looks at the first opening since the last press. at(0) throws when nothing was opened, so
    // check the list with an ASSERT before calling this.
    const Value& openedWith() const { return modules->opened.at(0).second; }
};

TEST_F(Clicks, AreForgottenWhenTheirModuleIsCancelled)
{
    loadModules("qorv.tarneBattleField.BattleFieldModule");
    watch(bus::battleField(), {"showBattleFieldPanel"});
    press(FENGSHEN_WAR);
    // The first click is still waiting for its module here. Had it survived the cancelling, its
    // own event would be announced beside that of the second click once the art arrives.
    waiting->cancel();
    press(KF_FENGSHEN_WAR);
    artArrives();
    EXPECT_THAT(announced(), ElementsAre("showBattleFieldPanel=1851"));
}

// --- Guards ---

TEST_F(Clicks, MapsRefuseSomeIconsOrAll)
{
    // Each row is a map, an icon and whether the click gets through. Both answers occur for each
    // map type but the first, so a map that refuses everything or nothing would show up.
    const std::tuple<int, int, bool> cases[]{
        {Map::MAP_WORLD_BOSS_TYPE, HALLOWEEN, false},  {Map::MAP_CLUB_PEAR_TYPE, HALLOWEEN, true},
        {Map::MAP_CLUB_PEAR_TYPE, SPA, false},         {Map::MAP_SPA_TYPE, SPA, true},
        {Map::MAP_SPA_TYPE, GODS_BATTLE_FIELD, true},  {Map::MAP_SPA_TYPE, WORLDBOSS, false},
        {Map::MAP_DREAM_LAKE_TYPE, DUOREN_JJC, false}, {Map::MAP_DREAM_LAKE_TYPE, KF_DUOREN_JJC, true},
    };
    for (const auto& [map, id, allowed] : cases) {
        enterMap(map);
        EXPECT_EQ(press(id), allowed ? "" : "[specialScene]") << map << " " << id;
    }
    // The player is still on the last map of the table, and a duplicate id other than zero now
    // brings a different notice than the map did.
    game().curDupId = 5;
    EXPECT_EQ(press(HALLOWEEN), "[lan1]");
    EXPECT_THAT(modules->opened, IsEmpty());
}

TEST_F(Clicks, EachFurtherObstacleTellsInPlaceOfTheOneBefore)
{
    // Gives back a step to run later, so it copies module and flag instead of referring to them.
    // The flags land in one shared data object and the modules stay there, so obstacles pile up
    // from step to step.
    const auto opened = [this](int module, const char* flag = "") -> Fn {
        return [=, this] {
            modules->there.insert(module);
            modules->module->data->set(flag, true);
        };
    };
    // The player is the groom of this parade, but that alone does not stop a click: the first step
    // expects no notice. It takes isGroomReady, set on this same object nine steps later.
    const auto parade = create<MarryWeddingParadeSceneInfo>();
    parade->groomId = selfPlayer().userId = 77;
    parade->stage = 1;
    // No step undoes an earlier one. When a step's notice appears although all earlier obstacles
    // still hold, its check must win over theirs, so the list runs from the weakest obstacle to
    // the strongest. Put a new obstacle at the place where its check ranks.
    const std::pair<Fn, std::string> steps[]{
        {[&] { game().marryInfo->marryWeedingParadeSceneInfo = parade; }, ""},
        {opened(ModuleType::JUMP_POINT, "isWipeOutPanelOn"), "[sweepingNAOP]"},
        {opened(ModuleType::TOWER, "isTowerPanelOn"), "[inTowerNAOP]"},
        {[] { game().mysteryPlaceModel->setInMysteryTower(true); }, "通天秘境打开状态下不允许此操作"},
        {opened(ModuleType::JJC), "[inJJCNAOP]"},
        {opened(ModuleType::THE_EIGHT), "[inEightNAOP]"},
        {opened(ModuleType::SAINT_BEAST, "hasTemplePanel"), "[saintBeastTempleNAOP]"},
        {opened(ModuleType::SAINT_BEAST, "isFairying"), "[canNotDoByState]"},
        {[] { selfPlayer().transportInfo.quality = 1; }, "[transportNonAccess]"},
        {[&] { parade->isGroomReady = true; }, "[canNotDoByState]"},
        {[] { game().multiAthTeamData->roomId = game().multiAthTeamData->playerNum = 1; }, "[inTeamNAOP]"},
        {[] { selfPlayer().dreamLakeInfo.isTransporting = true; }, "[notAssetInTransport]"},
    };
    for (const auto& [obstacle, told] : steps) {
        obstacle();
        EXPECT_EQ(press(GOD), told);
        // A click either tells something or opens a module, not both and not neither.
        EXPECT_EQ(modules->opened.empty(), !told.empty());
    }
    // With all the obstacles still in place, this icon opens without a notice, so the guards do
    // not cover every icon.
    EXPECT_EQ(press(YUNYING), "");
}

TEST_F(Clicks, ADoubleSitIsEndedFirstAlsoWhenTheIconHasGoneMeanwhile)
{
    game().isDoubleSit = true;
    watch(bus::scene(), {"cancel_double_sit", "worldboss_entry_open"});
    press(WORLDBOSS);
    // Declining leaves the double sit alone and drops the click as well.
    alerts->answer(MAlertFlag::CANCEL, false);
    EXPECT_THAT(announced(), IsEmpty());

    press(WORLDBOSS);
    // The icon goes while the question is open. The answer must still end the sitting first and
    // then carry out the click, without needing the icon.
    hideIcon(WORLDBOSS);
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(announced(), ElementsAre("cancel_double_sit", "worldboss_entry_open"));
}

// --- Actions ---

TEST_F(Clicks, IconsOpenTheirModules)
{
    // A row without a key checks only which module opens. With a key, the value handed to the
    // module is compared too, for example "time" with the 500 seconds given to the icon below.
    const struct {
        int id;
        int module;
        const char* key = nullptr;
        int value = 0;
    } cases[]{
        {EVERYDAY_GUIDE, 73, "index", -1},
        {YUNYING, 74},
        {MYSTICAL_SHOP, 92},
        {CAISHENDAO, 163},
        {LOGIN_REWARD, 76},
        {THE_EIGHT, 177},
        {SINGLE_ADVENTURE, 171, "id", -1},
        {FIRST_CHARGE, 75, "type", 3},
        {ACC_CHARGE, 78, "type", 0},
        {ACC_CHARGE_MERGE, 78, "type", 1},
        {MARRY_PROPOSAL, 8601, "panelId", 5},
        {MARRY_PARADE, 8601, "panelId", 7},
        {YUYUE_SHENQING, 902, "panelType", 1},
        {YUYUE_LINGQV, 902, "panelType", 2},
        {INVESTMENT, 56},
        {MOBILE_GIFT, 7403},
        {GOD, 182, "id", 0},
        {GODS_BATTLE_FIELD, 187, "subPanelIndex", 3},
        {CLUB_BATTLE, 186},
        {HALLOWEEN, 70, "id", HALLOWEEN},
        {EVERYDAY_GIFT, 70, "time", 500},
    };
    // Without a guild, CLUB_BATTLE asks a question instead of opening its module.
    selfPlayer().clubId = 1;
    for (const auto& [id, module, key, value] : cases) {
        press(id, {.seconds = 500, .param = 3, .glow = true});
        ASSERT_THAT(modules->opened, ElementsAre(testing::Key(module))) << id;
        if (key) {
            EXPECT_TRUE(openedWith()[key].same(value)) << id;
        }
        // Clicking leaves the glow on, except for YUYUE_SHENQING, which loses it and has the click
        // remembered in the shared object.
        EXPECT_EQ(icon(id).data->isEffect, id != YUYUE_SHENQING);
    }
    EXPECT_TRUE(SharedObjectManager::instance().shouFuYuYueShenQing.value);
    EXPECT_THAT(seasonArtFiles(NEW_YEAR_LOGIN), ElementsAre("pickWood.swf", "newYearLogin.swf"));
    EXPECT_THAT(seasonArtFiles(SB_HUNT), ElementsAre("sbHunt.swf"));
}

TEST_F(Clicks, IconsAskTheServerOrTellTheScene)
{
    // Arena icons share a request and differ in its flag: 35001 carries 0 for DUOREN_JJC and 1 for
    // KF_DUOREN_JJC.
    const std::pair<int, FakeConnection::Sent> requests[]{{DUOREN, written(12201, i8(0))},
                                                          {DUOREN_JJC, written(35001, i8(0))},
                                                          {KF_DUOREN_JJC, written(35001, i8(1))},
                                                          {TOWER, written(32000, i8(0))},
                                                          {EXTRA_REWARD, written(38025, 741005)}};
    for (const auto& [id, request] : requests) {
        press(id);
        EXPECT_THAT(sent(), ElementsAre(request)) << id;
    }
    // Once the module is there and the team has started, the first two icons below send nothing.
    // 4711 can be shown and pressed as well, but its click has no request.
    modules->there.insert(174);
    game().multiAthTeamData->isStart = true;
    for (const int id : std::initializer_list<int>{DUOREN, KF_DUOREN_JJC, 4711}) {
        press(id);
        EXPECT_THAT(sent(), IsEmpty()) << id;
    }

    watch(bus::scene(), {"showSpaEntryVIEW", "leaveSpaCopy", "openZhaocaiPanel", "openJuhunPanel"});
    watch(bus::task(), {"showAwardTask"});
    for (const int id : {SPA, ZHAOCAI, JUHUN, XUANSHANG}) press(id);
    // The same icon works both ways: outside the springs it shows the entry, on their map it leads
    // out.
    enterMap(Map::MAP_SPA_TYPE);
    press(SPA);
    EXPECT_THAT(announced(), ElementsAre("showSpaEntryVIEW", "openZhaocaiPanel", "openJuhunPanel", "showAwardTask",
                                         "leaveSpaCopy=true"));
}

TEST_F(Clicks, TheBattlefieldsPanelWaitsForItsModule)
{
    watch(bus::battleField(), {"showBattleFieldPanel"});
    press(KF_FENGSHEN_WAR);
    EXPECT_THAT(modules->opened, ElementsAre(testing::Key(185)));
    // The click has to outlast its icon, and another module's arrival (173) must not set it off.
    // Only 185 does.
    hideIcon(KF_FENGSHEN_WAR);
    modules->finish(173);
    EXPECT_THAT(announced(), IsEmpty());
    modules->finish(185);
    // The module has arrived by now, so this click is announced at once, after the one that had to
    // wait.
    press(FENGSHEN_WAR);
    EXPECT_THAT(announced(), ElementsAre("showBattleFieldPanel=1851", "showBattleFieldPanel=185"));
}

TEST_F(Clicks, TheGodsBattleIsEnteredAfterItsGapWithTheTypeOfThatMoment)
{
    auto& state = getGodsBfInfo();
    EXPECT_EQ(press(OVER_SERVER_GODS_BF), "[notEnterGodsBf]");
    state.openBattleType = 2;
    // 55 seconds of the gap have passed and the notice names 2 minutes 5 seconds, which makes 180
    // in all.
    state.preLevServerTime = loginTime - 55;
    EXPECT_EQ(press(OVER_SERVER_GODS_BF), "[enterTimeTip 2 5]");
    state.preLevServerTime = 0;
    EXPECT_EQ(press(OVER_SERVER_GODS_BF), "");
    // The type changes from 2 to 4 while the question is open. The request carries 4, so it is
    // read when YES is answered and not when the icon is clicked.
    state.openBattleType = 4;
    alerts->answer(MAlertFlag::NO, false);
    alerts->answer(MAlertFlag::YES, false);
    EXPECT_THAT(sent(), ElementsAre(written(46051, i8(4))));
    hideIcon(OVER_SERVER_GODS_BF);
    EXPECT_THAT(sent(), ElementsAre(written(46050)));
}

TEST_F(Clicks, TheGuildWarOffersAGuildToWhoHasNone)
{
    press(CLUB_BATTLE);
    alerts->answer(MAlertFlag::CANCEL, false);
    EXPECT_THAT(modules->opened, IsEmpty());
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(modules->opened, ElementsAre(testing::Key(ModuleType::CLUB)));
}

TEST_F(Clicks, TheBookmarkPanelClosesAfterItsIconHasGone)
{
    // Both clicks come before any art has arrived, yet a single view may result. The loaders are
    // copied for the loop because finishing one could change the list.
    for (int clicks = 0; clicks < 2; ++clicks) press(COLLECTION_REWARD);
    for (const auto& loader : std::vector(loaders->loaders)) loader->finish();
    EXPECT_EQ(all<CollectRewardView>(*root).size(), 1U);
    hideIcon(COLLECTION_REWARD);
    bus::common().emit("closeCollectRewardView");
    EXPECT_THAT(all<CollectRewardView>(*root), IsEmpty());
}

TEST_F(Clicks, TheGodsBattleIsAskedForAgainWhenTheLineWasDown)
{
    systems({{OVER_SERVER_GODS_BF}});
    // The request made on showing is lost while the line is down. Message 20091 has to bring it
    // again without the icon being shown anew.
    connection->connected = false;
    showIcon(OVER_SERVER_GODS_BF);
    connection->connected = true;
    receive(20091);
    EXPECT_THAT(sent(), ElementsAre(written(46050)));
}

// --- The escort ---

struct Escort : Clicks {
    Escort()
    {
        systems({{YUNBIAO}, {SUMMER_WELFARE}});
        // One NPC with id 8 in scene 1001, which the teleport test finds again as its target. Id 9
        // is left out on purpose for the unknown case.
        LoggedInGame::table("NpcTemplateList.txt", {{8, "Bao", "", "", "", "", 1001, i16(400), i16(300), "", i8(0), 0,
                                                     i8(0), "", "", "", ""}});
        watch(bus::scene(), {"walkToNpc", "useTransfer"});
    }
    static ui::MAlert& invite()
    {
        showEscortInvitation(8);
        // Takes the newest box, since earlier ones may still be on the layer. The caller gets a
        // reference only, valid as long as the layer keeps the box.
        return *all<ui::MAlert>(api().layerManager->getModuleLayer()).back();
    }
    static int at(int hour, int minute, int second = 0)
    {
        return static_cast<int>(localTime(2024, 5, 1, hour, minute, second).milliseconds / 1000);
    }
};

TEST_F(Escort, TellsTheRunningWindowAndTheFactor)
{
    const auto told = [](int now) {
        // The clock is set before the box is made, as the text is built from the time of that
        // moment.
        GameTime::synchronise(now);
        return textsIn(invite());
    };
    const auto timer = [](int id) { return Fields(id, 184, "", "", "", "", 0, 0, "", ""); };
    LoggedInGame::table("TimerTemplateList.txt", {timer(1), timer(2)});
    // Both windows run at 19:05, and the text names 18:00 to 19:10 although it was sent second.
    // The closing i16(0) says that no schedule is dropped.
    receive(12404, i16(2), Fields(2, at(19, 0), at(19, 30), 2), Fields(1, at(18, 0), at(19, 10), 2), i16(0));

    using testing::HasSubstr;
    EXPECT_THAT(told(at(19, 5)), Contains(HasSubstr("[lan6 18:00 19:10] Bao http://s/artResources/ui/icon/other/")));
    // The last second still belongs to the window. One second later none runs, both times read
    // 19:30, and with the SUMMER_WELFARE icon up the factor is 2.0 instead of 1.5.
    EXPECT_THAT(told(at(19, 30)), Contains(AllOf(HasSubstr("[lan6 19:00 19:30]"), HasSubstr(" 1.5]"))));
    showIcon(SUMMER_WELFARE);
    EXPECT_THAT(told(at(19, 30, 1)), Contains(AllOf(HasSubstr("[lan6 19:30 19:30]"), HasSubstr(" 2.0]"))));

    showEscortInvitation(9);
    EXPECT_THAT(noticed(), ElementsAre("[lan5]"));
}

TEST_F(Escort, TheIconInvitesToWhoGivesTheQuest)
{
    EXPECT_EQ(press(YUNBIAO), "[lan4]");
    // The quest's giver, 8, is the one the player is led to, not its receiver, 9.
    questTable({{.id = 30000, .from = 8, .to = 9}});
    EXPECT_EQ(press(YUNBIAO), "");
    all<ui::MAlert>(*root).at(0)->doEnterHandler();
    EXPECT_THAT(announced(), ElementsAre("walkToNpc=8"));
}

TEST_F(Escort, LeadsToTheNpcUnlessTheAnswerComesTooLate)
{
    invite().doEnterHandler();
    invite().emit(TextEvent(ev::link, "npcClick"));
    EXPECT_THAT(announced(), ElementsAre("walkToNpc=8", "walkToNpc=8"));

    // The box is made before the limit is reached, so the check has to happen on the answer. A
    // refused answer closes its box too, as the last line shows.
    auto& box = invite();
    selfPlayer().setFreeInfo(3, 3);
    box.emit(TextEvent(ev::link, "transferClick"));
    selfPlayer().transportInfo.quality = 1;
    invite().doEnterHandler();
    EXPECT_THAT(noticed(), ElementsAre("[transportMaxCount]", "[transportIsTransporting]"));
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_THAT(all<ui::MAlert>(*root), IsEmpty());
}

TEST_F(Escort, ATeleportWalksTheLastSteps)
{
    struct Walk : BaseDeployHandler<103> {
        void handler(DeployItemInfo& info) override { npc = info.param1; }
        double npc = 0;
    };
    const auto walk = create<Walk>();
    DeployEventManager::initDeploy();
    // Added after the standard handlers are set up, so that deploy 103 ends here and the NPC can
    // be read off.
    DeployEventManager::addDeploy(walk);

    selfPlayer().setFreeInfo(5, 999);
    invite().emit(TextEvent(ev::link, "transferClick"));
    EXPECT_THAT(announced(), IsEmpty());

    selfPlayer().setFreeInfo(5, -1); // one free teleport
    invite().emit(TextEvent(ev::link, "transferClick"));
    ASSERT_EQ(announced().size(), 1U);
    EXPECT_EQ(data["sceneId"].toInt(), 1001);
    // Runs what the scene would call on arrival. Only then does the walk to NPC 8 start.
    data["callBack"]();
    EXPECT_EQ(walk->npc, 8);
}

using FromOutside = BarGame;

// Clicks' constructor is not run for this fixture, so each test sets up the bar itself, after the
// table.
TEST_F(FromOutside, OpeningAndLinksPressTheIconOrThatAcrossServers)
{
    systems({{174}, {183}, {1831}, {1704}, {7001}});
    bar().setup();
    DeployEventManager::initDeploy();
    std::vector<int> pressed;
    const auto show = [&](int id) {
        showIcon(id);
        // Replaces the real click, so nothing opens and only the order of presses is kept. The id
        // is copied because the handler outlives this call.
        icon(id).handler.click = [&pressed, id](auto&) { pressed.push_back(id); };
    };
    for (const int id : {174, 1831, 1704, 7001}) show(id);
    // Four openings give three presses: 179 presses 174, 183 goes to 1831 while its own icon is
    // missing, and 185 finds no icon and stays silent. Once 183 shows, it is preferred to 1831.
    for (const int id : {179, 183, 185, 1704}) ModuleOpenUtil::open(id);
    show(183);
    ModuleOpenUtil::open(183);
    DeployEventManager::handle(DeployItemInfo::parseLinkEvent("129##7001"));
    EXPECT_THAT(pressed, testing::ElementsAre(174, 1831, 1704, 183, 7001));
    EXPECT_THAT(noticed(), IsEmpty());
}

TEST_F(FromOutside, TwoLevelsOfferTheFirstTopUpWhileItsIconShows)
{
    systems({{75}});
    bar().setup();
    hideIcon(75);
    // Without the icon this level offers nothing. Two of the three levels below do, so a third
    // opening would mean that the icon was not asked for.
    PromptTipUtil::judgeLv(12);
    showIcon(75);
    for (const int level : {12, 13, 29}) PromptTipUtil::judgeLv(level);
    EXPECT_THAT(modules->opened, testing::ElementsAre(testing::Key(75), testing::Key(75)));
}

} // namespace
