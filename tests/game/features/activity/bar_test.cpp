/*
 * Tests the bar of activity icons from the first record to the click that opens a module. Records
 * that arrive before bar().setup() wait in a list, later ones go to the bar directly, and both
 * depend on the table given to systems(). Moves, countdowns and delayed steps advance only with
 * stage.pass(), so many checks come in pairs, before and after it. Later groups cover single
 * icons, the box that gathers rewards, and the tutorial, whose fixture builds the bar itself.
 */
#include "BarGame.h"

#include "game/core/module/ModuleType.h"
#include "game/features/activity/bar/ActivityStrechBtn.h"
#include "game/features/activity/bar/GetRewardView.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/reward/charge/InvestModel.h"
#include "game/features/reward/gifts.h"
#include "game/features/tips/GuideTip.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/package/Clip.h"

namespace {

struct Bar : BarGame {
    // Shows icons in the second row, with ids from 1001 on.
    void fillSecondRow(int icons, std::vector<System> others = {})
    {
        // Twelve systems are defined whatever the number of icons, so a test can show more of them
        // later without a new table.
        for (int place = 1; place <= 12; ++place) others.push_back({1000 + place, 4, place});
        systems(others);
        // Builds the bar too, so records meant to wait must be shown before this call.
        bar().setup();
        for (int place = 1; place <= icons; ++place) showIcon(1000 + place);
    }

    // Returns which faces of the button show: fold, unfold, lit.
    static std::vector<bool> faces()
    {
        std::vector<bool> shown;
        for (const auto& face : bar().strechBtn()->children()) shown.push_back(face->visible());
        return shown;
    }
    // The event goes straight to the face, whether or not it is visible or covered.
    static void pressFace(int index) { bar().strechBtn()->child(index)->emit(Event(ev::click)); }
};

// --- Before the bar is built ---

TEST_F(Bar, EarlyIconsWaitInTheOrderOfTheirLastArrival)
{
    // Only two icons survive. CAISHENDAO has type 6, the reward behind YUYUE_LINGQV has been
    // fetched, 4711 has no system, YUNYING has a count of 0 and YUNBIAO is hidden again. The
    // second SPA moves it behind WORLDBOSS.
    systems({{SPA}, {WORLDBOSS}, {YUNBIAO}, {CAISHENDAO, 6}, {YUYUE_LINGQV}, {YUNYING}});
    game().hasFetchYuYueReward = true;
    for (const int id : std::initializer_list<int>{SPA, WORLDBOSS, YUNBIAO, SPA, CAISHENDAO, YUYUE_LINGQV, 4711})
        showIcon(id);
    showIcon(YUNYING, {.count = 0});
    hideIcon(YUNBIAO);
    // A waiting record doesn't count as an icon yet and can't be pressed.
    EXPECT_FALSE(hasIcon(SPA));
    EXPECT_FALSE(pressIcon(SPA));

    bar().setup();
    EXPECT_THAT(ids(), ElementsAre(WORLDBOSS, SPA));
    // Building the bar empties the waiting list.
    EXPECT_THAT(ActivityIconDataList::list(), IsEmpty());
}

// --- Rows ---

TEST_F(Bar, RowsGrowToTheLeftByPlaceWithTheFestivalFirst)
{
    // The type picks the row: 3 is the first, 4 the second, 5 and 10 the third. Within a row a
    // lower place lies further right, except that the festival comes first in spite of its place
    // 50.
    systems({{1, 3, 9}, {2, 3, 2}, {3, 4, 1}, {FETE_DAY, 4, 50}, {4, 5, 1}, {5, 10, 2}});
    bar().setup();
    for (const int id : std::initializer_list<int>{1, 2, 3, FETE_DAY, 4, 5}) showIcon(id);
    // The final layout takes time: right after it is shown, icon 5 still has y 60, and later 120.
    EXPECT_EQ(placeOf(5), (Point{-60, 60}));
    stage.pass(1100);

    const std::map<int, Point> places{{2, {0, 0}},    {1, {-60, 0}}, {FETE_DAY, {0, 60}},
                                      {3, {-60, 60}}, {4, {0, 120}}, {5, {-60, 120}}};
    for (const auto& [id, place] : places) EXPECT_EQ(placeOf(id), place) << id;
    EXPECT_EQ(icon(2).toStage({}), (Point{686, 5}));

    hideIcon(2);
    // The bar keeps its distance from the right edge. At a width of 1200 the first icon lies at
    // 1200 - 314 = 886 and the button at 1200 - 250 = 950. Icon 1 has moved into the place of the
    // hidden icon 2.
    config().setGameSize(1200, 600);
    stage.pass(1100);
    EXPECT_EQ(icon(1).toStage({}), (Point{886, 5}));
    EXPECT_EQ(bar().strechBtn()->x(), 950);
}

TEST_F(Bar, TheEighthIconBringsTheButtonThatFoldsAllButTheFestival)
{
    // Seven icons fill the second row. SPA is the eighth icon in all but stands in the first row,
    // so it doesn't bring the button; FETE_DAY is the eighth of the second row and does.
    fillSecondRow(7, {{FETE_DAY, 4, 99}, {SPA, 3}});
    showIcon(SPA);
    EXPECT_FALSE(bar().strechBtn()->visible());
    showIcon(FETE_DAY);
    EXPECT_TRUE(bar().strechBtn()->visible());
    EXPECT_THAT(faces(), ElementsAre(false, true, false));

    // Folding takes the other icons off the display at once, those of the first row included,
    // although they remain in the list.
    pressFace(1);
    EXPECT_THAT(all<OneActivityIcon>(view()), ElementsAre(&icon(FETE_DAY)));
    stage.pass(1100);
    // Folded, 1001 has its place six steps of 60 to the left; unfolded, it returns to -60, next to
    // the festival.
    EXPECT_EQ(placeOf(1001), (Point{-360, 60}));

    showIcon(1006);
    EXPECT_THAT(faces(), ElementsAre(true, false, false));
    showIcon(1007);
    EXPECT_THAT(faces(), ElementsAre(false, false, true));

    // With few icons left, the bar can still be unfolded. An icon that is hidden while the bar unfolds stays hidden.
    hideIcon(1007);
    hideIcon(1006);
    ASSERT_TRUE(bar().strechBtn()->visible());
    // The lit face unfolds the bar as well.
    pressFace(2);
    hideIcon(1005);
    stage.pass(1100);
    // Left are 1001 to 1004, SPA and the festival. That is too few for the button, which goes once
    // the bar is unfolded.
    EXPECT_EQ(all<OneActivityIcon>(view()).size(), 6U);
    EXPECT_EQ(placeOf(1001), (Point{-60, 60}));
    EXPECT_FALSE(bar().strechBtn()->visible());
}

TEST_F(Bar, OnlyAShowOfTheSameLevelUndoesAHide)
{
    // A bar built in a dungeon starts hidden with level 2, so the first step with level 1 changes
    // nothing and the second shows it.
    enterMap(MapTemplateInfo::MAP_DUP_TYPE);
    fillSecondRow(8);
    // After the hide of level 1, the hide of level 0 doesn't replace it. That is why the show of
    // level 0 that follows fails and only the one of level 1 works.
    const std::tuple<bool, int, bool> steps[]{{true, 1, false},  {true, 2, true},  {false, 1, false}, {true, 0, false},
                                              {false, 0, false}, {true, 0, false}, {true, 1, true}};
    for (const auto& [show, level, shown] : steps) {
        bar().setIconVisible(show, level);
        EXPECT_EQ(view().visible(), shown);
        EXPECT_EQ(bar().strechBtn()->visible(), shown);
    }
}

TEST_F(Bar, AfterALoginInADungeonTheBarShowsOnTheFirstMapOutside)
{
    // The map must be set before the event, since the bar decides by the map it finds then.
    const auto go = [](int mapType) {
        enterMap(mapType);
        bus::scene().emit("changeSceneComplete");
        return view().visible();
    };
    enterMap(MapTemplateInfo::MAP_DUP_TYPE);
    bar().setup();
    EXPECT_FALSE(go(MapTemplateInfo::MAP_DUP_TYPE));
    // The end of a battle doesn't show the bar that the dungeon hides.
    bar().setIconVisible(false, 1);
    // The battle hides and shows with level 1, while the dungeon's hide has level 2 and stays in
    // force.
    bar().setIconVisible(true, 1);
    EXPECT_FALSE(view().visible());
    EXPECT_TRUE(go(MapTemplateInfo::MAP_COMMON));
    // A change of map lifts the dungeon's hide but not that of a battle.
    bar().setIconVisible(false, 1);
    EXPECT_FALSE(go(MapTemplateInfo::MAP_COMMON));
}

TEST_F(Bar, ADisabledBarGreysLaterIconsTooButNoneOfTheExceptions)
{
    fillSecondRow(2);
    // 1003 and 1004 don't have icons yet. The bar has to remember both the disabled state and the
    // exceptions for icons that come later.
    bar().setIconEnabled(false, {1002, 1003});
    for (const int id : {1002, 1003, 1004}) showIcon(id);
    for (const int id : {1001, 1002, 1003, 1004}) {
        const bool excepted = id == 1002 || id == 1003;
        EXPECT_EQ(icon(id).takesPointer(), excepted) << id;
        // A disabled icon takes no pointer and carries a filter that greys it; the two must go
        // together.
        EXPECT_EQ(icon(id).filters().empty(), excepted) << id;
    }
    bar().setIconEnabled(true, {1002, 1003});
    EXPECT_TRUE(icon(1004).takesPointer());
    EXPECT_THAT(icon(1004).filters(), IsEmpty());
}

TEST_F(Bar, AFullListAddsWhatIsMissingAndDropsTheServersOthers)
{
    // 1001 isn't timed by the server, so it stays although the full list lacks it. 1002 is, and
    // goes.
    fillSecondRow(1);
    showIcon(1002, {.serverTimed = true});
    showIcon(1003, {.serverTimed = true});
    // Holding the old icon keeps its address from being reused, so equal pointers below prove that
    // the icon wasn't rebuilt.
    const Ref<OneActivityIcon> kept(&icon(1003));
    view().initIcon({create<ActivityIconData>(1003), create<ActivityIconData>(1004)});
    EXPECT_THAT(ids(), ElementsAre(1001, 1003, 1004));
    EXPECT_EQ(&icon(1003), kept.get());
}

// --- Systems that open ---

struct Deploys : BaseDeployHandler<77> {
    // Records the description, the second part of the deploy text.
    void handler(DeployItemInfo& info) override { ran.push_back(info.descript); }
    Texts ran;
};

TEST_F(Bar, IconsWaitForTheirSystem)
{
    const auto deploys = create<Deploys>();
    DeployEventManager::initDeploy();
    // The handler is added after initDeploy(), so that it belongs to the freshly set up manager.
    DeployEventManager::addDeploy(deploys);
    systems({{SINGLE_JJC, 3, 0, false, 0, "77$arena$0$0$0$0"},
             {SPA, 3, 0, false},
             {VALENTINES, 4, 0, false},
             {9, 2, 0, false, 0, "77$no activity$0$0$0$0"}});
    bar().setup();
    // VALENTINES appears although its system is closed, while SPA waits and is withdrawn before it
    // opens.
    showIcon(VALENTINES);
    showIcon(SPA);
    hideIcon(SPA);
    EXPECT_THAT(ids(), ElementsAre(VALENTINES));

    // SINGLE_JJC gets its icon from the opening alone. System 9 has type 2 and no activity, so its
    // deploy doesn't run and "arena" stays the only one.
    for (const int id : std::initializer_list<int>{9, SPA, SINGLE_JJC}) SystemOpenTemplateList::addOpenSystem(id);
    EXPECT_THAT(ids(), ElementsAre(VALENTINES, SINGLE_JJC));
    EXPECT_THAT(sent(), Contains(written(13201)));
    EXPECT_THAT(deploys->ran, ElementsAre("arena"));

    // A new list of open systems replaces the old one: icons of systems that are closed again go,
    // and those named in the list come back.
    SystemOpenTemplateList::initOpenSystems({});
    EXPECT_THAT(ids(), ElementsAre(VALENTINES));
    SystemOpenTemplateList::initOpenSystems({SINGLE_JJC});
    EXPECT_TRUE(hasIcon(SINGLE_JJC));
}

TEST_F(Bar, TheNewestRecordWaitsForItsSystemAndGoesWithTheActivity)
{
    systems({{SPA, 3, 0, false}, {WORLDBOSS, 3, 0, false}, {TOWER, 3, 0, false}});
    showIcon(WORLDBOSS, {.serverTimed = true});
    // Reaches records that still wait for the bar: WORLDBOSS is dropped here, so its system opens
    // later without an icon.
    bar().removeOther({SPA});
    bar().setup();
    // The second record, with 300 s, replaces the first while both systems are still closed.
    for (const int seconds : {600, 300}) {
        showIcon(SPA, {.seconds = seconds, .serverTimed = true});
        showIcon(TOWER, {.seconds = seconds, .serverTimed = true});
    }
    // Also drops waiting records, here the one for TOWER.
    bar().removeOther({SPA});
    for (const int id : {SPA, WORLDBOSS, TOWER}) SystemOpenTemplateList::addOpenSystem(id);
    EXPECT_THAT(ids(), ElementsAre(SPA));
    EXPECT_EQ(icon(SPA).time(), 300);
}

TEST_F(Bar, ARecordShownAsItsSystemOpensReplacesTheWaitingOne)
{
    systems({{SPA, 3, 0, false}});
    // This listener shows a record with 300 s in the middle of the opening, while the one with 600
    // s still waits. The older record must not overwrite it afterwards.
    bus::common().on(CommonModuleEvent::SYSTEM_OPEN, [] { showIcon(SPA, {.seconds = 300}); });
    bar().setup();
    showIcon(SPA, {.seconds = 600});
    SystemOpenTemplateList::addOpenSystem(SPA);
    EXPECT_EQ(icon(SPA).time(), 300);
}

TEST_F(Bar, AnIconFliesInAfterTheDungeonAlsoWhenItsPopUpFailsToLoad)
{
    const auto deploys = create<Deploys>();
    DeployEventManager::initDeploy();
    DeployEventManager::addDeploy(deploys);
    // The tip type 1 asks for a pop-up when the system opens.
    systems({{TOWER, 3, 0, false, 1, "77$tower$0$0$0$0"}});
    bar().setup();
    watch(bus::task(), {"setNpcPanelVisibleState"});
    enterMap(MapTemplateInfo::MAP_DUP_TYPE);
    bool walkedOn = false;
    // Stands for what the player does after the change of scene. The pop-up has to hold it back
    // and let it go later.
    selfPlayer().sceneChangeCallBack->callBacks.emplace_back([&] { walkedOn = true; });

    SystemOpenTemplateList::addOpenSystem(TOWER);
    // The icon already has its place in the bar but stays transparent until it has flown in.
    EXPECT_EQ(icon(TOWER).alpha(), 0);
    EXPECT_THAT(announced(), IsEmpty());
    // Leaving the dungeon starts the pop-up, which hides the NPC panel and delays the walk.
    selfPlayer().sceneChangeCallBack->excute();
    EXPECT_THAT(announced(), ElementsAre("setNpcPanelVisibleState=0"));
    EXPECT_FALSE(walkedOn);

    // The failed load must release the walk just as a closed pop-up would. The deploys still wait
    // for the end of the flight.
    loaders->loaders.back()->fail();
    EXPECT_TRUE(walkedOn);
    EXPECT_THAT(deploys->ran, IsEmpty());
    // Long enough for the flight. Only then do the deploys run and the panel return.
    stage.pass(1700);
    EXPECT_EQ(icon(TOWER).alpha(), 1);
    EXPECT_THAT(deploys->ran, ElementsAre("tower"));
    EXPECT_THAT(announced(), ElementsAre("setNpcPanelVisibleState=1"));
}

TEST_F(Bar, StandingIconsFollowTheirModels)
{
    // Supplies the links for the MOBILE_GIFT and RSS icons in the configuration.
    api().pathManager = create<PathManager>(
        Xml::read("<data><config><MOBILE_LINK value='http://m/'/><RSS value='http://r/'/></config></data>"));
    systems({{FUMOZHEN}, {INVESTMENT}, {MOBILE_GIFT}, {GODS_BATTLE_FIELD}, {VIP_BRENN}, {ZHAOCAI}, {RSS}, {GOD}});
    game().platform = "Brenn";
    bar().setup();
    // These icons stand without any showIcon(). The others in the table wait for a state, a level
    // or turns left.
    EXPECT_THAT(ids(), ElementsAre(RSS, GOD, FUMOZHEN, MOBILE_GIFT, VIP_BRENN));

    // A used turn takes the icon away and a count of 0 brings it back.
    selfPlayer().setFreeInfo(10, 1);
    EXPECT_FALSE(hasIcon(FUMOZHEN));
    selfPlayer().setFreeInfo(10, 0);
    EXPECT_TRUE(hasIcon(FUMOZHEN));

    // State 1 shows the icon, but its effect waits for the current day; state 2 removes it.
    game().investModel->setState(1);
    EXPECT_FALSE(icon(INVESTMENT).data->isEffect);
    game().investModel->setCurrentDay(1);
    EXPECT_TRUE(icon(INVESTMENT).data->isEffect);
    game().investModel->setState(2);
    EXPECT_FALSE(hasIcon(INVESTMENT));

    game().mobileGiftModel->setStatus(1);
    EXPECT_FALSE(hasIcon(MOBILE_GIFT));
    game().platform = "quimb";
    // The server opened seven days and one second before the login, in milliseconds. On this
    // platform the gift's status 0 no longer brings the icon.
    config().OPEN_SERVER_TIME = 1000.0 * (loginTime - 7 * 86400 - 1);
    game().mobileGiftModel->setStatus(0);
    EXPECT_FALSE(hasIcon(MOBILE_GIFT));

    // The icon comes at level 30. Once hidden, it isn't brought back by the next level.
    selfPlayer().updateLevel(29);
    EXPECT_FALSE(hasIcon(GODS_BATTLE_FIELD));
    selfPlayer().updateLevel(30);
    EXPECT_TRUE(hasIcon(GODS_BATTLE_FIELD));
    hideIcon(GODS_BATTLE_FIELD);
    selfPlayer().updateLevel(31);
    EXPECT_FALSE(hasIcon(GODS_BATTLE_FIELD));
}

TEST_F(Bar, StandingIconsLeaveWhatTheServerHasTold)
{
    systems({{GOD}, {LOGIN_REWARD}, {TOWER, 3, 0, false}});
    // Both icons would also appear by themselves. The records with their times have to survive
    // that, whether it happens at setup() or when the system opens.
    showIcon(GOD, {.seconds = 600});
    showIcon(TOWER, {.seconds = 600});
    receive(39001, 12, i16(1), i8(1), i8(1)); // all rewards have been fetched
    bar().setup();
    SystemOpenTemplateList::addOpenSystem(TOWER);
    EXPECT_THAT(ids(), ElementsAre(GOD, TOWER));
    // The sum is 1200 only if both kept their 600 s.
    EXPECT_EQ(icon(GOD).time() + icon(TOWER).time(), 1200);
}

TEST_F(Bar, ANewDaysCountersMayLeaveTheDemonArrayOut)
{
    systems({{FUMOZHEN}});
    // The demon array's free turn, number 10, is used up.
    selfPlayer().setFreeInfo(10, 1);
    bar().setup();
    EXPECT_FALSE(hasIcon(FUMOZHEN));
    selfPlayer().resetFreeInfo();
    // The message has one entry, for number 3. After the reset a missing number 10 counts as
    // unused, so the icon returns.
    receive(20130, i16(1), i8(3), i64(0));
    EXPECT_TRUE(hasIcon(FUMOZHEN));
}

TEST_F(Bar, TheBountyBoardShowsWhileAQuestIsLeft)
{
    systems({{XUANSHANG}});
    bar().setup();
    for (const int left : {1, 0}) {
        // The limit is read from the game, so the test holds whatever its value: one quest left
        // shows the icon, none removes it.
        game().awardTaskInfo->finishCount = SelfVipPlayerInfo::maxAwardTaskNum() - left;
        bus::task().emit("updateAwardTask");
        EXPECT_EQ(hasIcon(XUANSHANG), left > 0);
    }
}

TEST_F(Bar, AClosedPanelFliesIntoItsIcon)
{
    struct Effect : IPanelCloseEffect {
        void play(DisplayObject&, bool) override {}
        // Records the target only, and nullopt means that the panel has no icon to fly to.
        void tween(const Ref<BitmapView>&, int, std::optional<Point> to) override { targets.push_back(to); }
        std::vector<std::optional<Point>> targets;
    };
    const auto effect = create<Effect>();
    api().panelCloseEffect = effect;
    systems({{ONLINE_REWARDS_OPEN}});
    bar().setup();
    showIcon(ONLINE_REWARDS_OPEN);
    // Three events give two targets: the rewards panel flies to its icon, the bag has none, and
    // YUYUE starts no flight at all.
    for (const int module : {ModuleType::ONLINE_REWARDS, ModuleType::BAG, ModuleType::YUYUE})
        effect->emit(PanelCloseEffectEvent("locEffect", create<BitmapView>(), module));
    EXPECT_THAT(effect->targets, ElementsAre(Point{721, 90}, std::nullopt));
}

// --- One icon ---

TEST_F(Bar, TheCountdownGoesOnFromTheMessageAndEndsTheHotSpringOnce)
{
    systems({{SPA}});
    // Keeps the picture back; without it the icon doesn't show a time and reports -1.
    loaders->held = nullptr;
    showIcon(SPA, {.seconds = 100});
    // Time counts from the message, not from the moment the bar is built or the picture arrives:
    // 100 - 90 - 7 leaves 3 s.
    stage.pass(90'000);
    bar().setup();
    EXPECT_EQ(icon(SPA).time(), -1);
    stage.pass(7000);
    loaders->arrive("http://s/artResources/ui/icon/activity/162.png", Bitmap::make(50, 50));
    EXPECT_EQ(icon(SPA).time(), 3);
    EXPECT_THAT(textsIn(icon(SPA)), ElementsAre("00:00:03"));

    watch(*icon(SPA).data, {"complete"});
    watch(bus::scene(), {"leaveSpaCopy"});
    // The countdown has run out, but the icon stays for a short while before it goes.
    stage.pass(3500);
    EXPECT_TRUE(hasIcon(SPA));
    stage.pass(5000);
    EXPECT_FALSE(hasIcon(SPA));
    // Each event comes once, although the time went on after the end.
    EXPECT_THAT(announced(), ElementsAre("complete", "leaveSpaCopy"));
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Bar, TheCountdownHasTheLengthThatAModuleSetOnTheRecord)
{
    systems({{TOWER}});
    bar().setup();
    const auto record = create<ActivityIconData>(TOWER);
    // Sets the length directly on the record, without the seconds that showIcon() takes.
    record->validTime = 60;
    bar().addIcon(record);
    EXPECT_EQ(icon(TOWER).time(), 60);
}

TEST_F(Bar, AnIconCanBeClickedWhileItLoadsAndGivesItsPictureBack)
{
    systems({{WORLDBOSS, 3}});
    loaders->held = nullptr;
    bar().setup();
    watch(bus::scene(), {"worldboss_entry_open"});
    // The first record asks for a picture of its own and the second for the usual one. Only the
    // second request may remain open, or the abandoned picture would be held.
    showIcon(WORLDBOSS, {.timerId = 130717});
    showIcon(WORLDBOSS);
    EXPECT_EQ(loaders->takeLog(), "p:activity/99001.png p:activity/176.png");
    EXPECT_EQ(loaders->pictures.size(), 1U);
    click(icon(WORLDBOSS), {5, 5});
    click(icon(WORLDBOSS), {20, 20});
    EXPECT_THAT(announced(), ElementsAre("worldboss_entry_open"));
}

TEST_F(Bar, CountersFollowThePlayersTurns)
{
    systems({{ZHAOCAI}, {JUHUN}, {LOGIN_REWARD}});
    // The player's own turns decide, not the count in a message: JUHUN is shown with 5 but has one
    // turn and no number.
    selfPlayer().setZhaocaiRemainNum(1);
    selfPlayer().setJuhunRemainNum(1);
    showIcon(JUHUN, {.count = 5});
    bar().setup();
    EXPECT_THAT(textsIn(icon(ZHAOCAI)), ElementsAre("1"));
    EXPECT_THAT(textsIn(icon(JUHUN)), IsEmpty());
    // No language table is loaded, so the text appears as its key in brackets.
    EXPECT_THAT(textsIn(icon(LOGIN_REWARD)), ElementsAre("[lan0]"));
    icon(LOGIN_REWARD).showEffect(false);
    EXPECT_THAT(textsIn(icon(LOGIN_REWARD)), IsEmpty());

    selfPlayer().setJuhunRemainNum(2);
    EXPECT_EQ(icon(JUHUN).numLab(), 2);
    // Without turns left the icon goes, and a message with a count of 3 can't bring it back.
    selfPlayer().setZhaocaiRemainNum(0);
    showIcon(ZHAOCAI, {.count = 3});
    EXPECT_THAT(ids(), ElementsAre(JUHUN, LOGIN_REWARD));
}

// --- The reward box ---

TEST_F(Bar, RewardsGatherBehindOneBoxThatGoesWithTheLast)
{
    // Both reward types share the icon GET_REWARD and get none of their own in the bar.
    systems({{GET_REWARD, 3}, {6301, 41}, {6302, 41}});
    showRewards(6301, {5, 9, 7});
    showRewards(6302, {1});
    bar().setup();
    ASSERT_THAT(ids(), ElementsAre(GET_REWARD));

    click(icon(GET_REWARD));
    stage.pass(300);
    auto& dropDown = *bar().getRewardView();
    // Positions in the drop-down count from 0, so 6302 moves from 1 to 0 once 6301 is hidden.
    EXPECT_EQ(dropDown.getIconById(6302), 1);
    // The box, 132 wide, is centred below the icon, whose middle lies at 25.
    EXPECT_EQ((Point{dropDown.x(), dropDown.y()}), (Point{25 - 132 / 2.0, 60}));
    click(dropDown, {30, 30});
    // One click asks for a single reward, here 9 of 5, 9 and 7.
    EXPECT_THAT(sent(), ElementsAre(written(36002, i8(1), i16(1), i64(9))));

    hideIcon(6301);
    EXPECT_EQ(dropDown.getIconById(6302), 0);
    hideIcon(6302);
    EXPECT_THAT(ids(), IsEmpty());
    stage.pass(300);
    // The drop-down closes with its last reward, after a short motion.
    EXPECT_EQ(bar().getRewardView(), nullptr);

    showRewards(6301, {2});
    // Each way to close is used twice before time passes: a second call during the closing must
    // neither reopen the drop-down nor disturb it.
    for (const Fn& close : {Fn([] { pressIcon(GET_REWARD); }), Fn([] { bus::battle().emit("battleInit"); })}) {
        pressIcon(GET_REWARD);
        ASSERT_NE(bar().getRewardView(), nullptr);
        close();
        close();
        stage.pass(300);
        EXPECT_EQ(bar().getRewardView(), nullptr);
    }
}

TEST_F(Bar, TheDropDownFitsItsIcons)
{
    // Four icons fit in a row. Each further column adds 59 to the width, 73 + 3 × 59 = 250, and
    // each further row 57 to the height, 73 + 2 × 57 = 187.
    const std::map<int, Point> sizes{{1, {73, 73}}, {4, {250, 73}}, {5, {250, 130}}, {9, {250, 187}}};
    const auto dropDown = create<GetRewardView>();
    for (const auto& [icons, size] : sizes) {
        ActivityIconDataList::rewardList().assign(static_cast<size_t>(icons), create<ActivityIconData>(6301));
        dropDown->refreshView();
        EXPECT_NEAR(dropDown->contentBgWide(), size.x, 1e-6);
        EXPECT_NEAR(dropDown->child(0)->height(), size.y, 1e-6);
    }
    // The loop ends with nine icons. The sixth is the second of the second row: 10 + 59 = 69 and
    // 10 + 57 = 67.
    const auto* sixth = all<OneActivityIcon>(*dropDown).at(5);
    EXPECT_EQ((Point{sixth->x(), sixth->y()}), (Point{69, 67}));
}

// --- The tutorial ---

struct Guide : Bar {
    Guide()
    {
        systems({{THE_EIGHT, 3}});
        bar().setup();
    }
    // The tip is returned because the guide writes the place and size of the hole into it.
    static Ref<DeployItemInfo> giveTip(int id = 1030)
    {
        auto tip = create<DeployItemInfo>();
        tip->param1 = id;
        game().setGuideTipInfo(tip);
        return tip;
    }
    static Container& popLayer() { return api().layerManager->getPopLayer(); }
    // Null until the guide has cut its hole, and again once it is over.
    static DisplayObject* hole() { return popLayer().childByName("guideBtn177"); }
    // Reads the rendered picture at a spot away from the bar, so any cover over the stage is
    // noticed.
    bool covered() { return stage.pixel(5, 400) != plain; }

    // The background is set before the pixel is read. This runs before the constructor's body,
    // when no guide can cover the stage yet.
    const uint32_t plain = (stage->setBackground(0xFFFFFF), stage.pixel(5, 400));
};

TEST_F(Guide, TheHoleLiesOnTheIconAndClicksIt)
{
    giveTip(1027); // the tower has no icon, so there is no guide
    EXPECT_EQ(game().guideStep(), 0);
    const auto tip = giveTip();
    // The step is -1 while a guide is under way. The cover comes at once and the hole after a
    // delay, so nothing can be clicked in between.
    EXPECT_EQ(game().guideStep(), -1);
    EXPECT_TRUE(covered());
    EXPECT_EQ(hole(), nullptr);

    stage.pass(1050);
    // The values 686 and 5 are the icon's place on the stage.
    EXPECT_THAT(std::tie(tip->param2, tip->param3, tip->param4, tip->param5, tip->param6),
                testing::FieldsAre(3, 686, 5, 54, 56));
    // The stage grows by 100, and the hole and the tip follow the icon from 686 to 786.
    config().setGameSize(1100, 500);
    EXPECT_EQ(hole()->x(), 786);
    EXPECT_EQ(GuideTip::getInstance().parent(), &popLayer());
    EXPECT_EQ(GuideTip::getInstance().position(), hole()->position());

    stage.click(800, 20);
    EXPECT_THAT(modules->opened, ElementsAre(testing::Key(177)));
    EXPECT_FALSE(covered());
    // The click lifts the cover, but the step doesn't return to 0 at that point.
    EXPECT_EQ(game().guideStep(), -1);
}

TEST_F(Guide, NothingStaysCoveredOrHeldWhenTheGuideComesToNothing)
{
    // The order matters: the third case hides the icon, so the fourth has to show it and give the
    // tip again.
    const Fn mishaps[]{
        [] { game().setGuideTipInfo(nullptr); },
        [this] {
            stage.pass(1050);
            // With this module present the click brings a notice and the guide ends.
            modules->there.insert(ModuleType::JJC);
            stage.click(700, 20);
            EXPECT_THAT(noticed(), ElementsAre("[inJJCNAOP]"));
        },
        [] { hideIcon(THE_EIGHT); },
        [this] {
            showIcon(THE_EIGHT);
            giveTip();
            stage.pass(1050);
            hideIcon(THE_EIGHT);
            // The hole stays although its icon is gone, and neither the new size nor the click may
            // fail for lack of it.
            config().setGameSize(1100, 500);
            EXPECT_TRUE(hole());
            stage.click(700, 20);
        },
    };
    for (const auto& mishap : mishaps) {
        giveTip();
        mishap();
        // Waits long enough for a delayed hole to appear if the mishap had failed to cancel it.
        stage.pass(1050);
        EXPECT_FALSE(covered());
        EXPECT_EQ(hole(), nullptr);
        EXPECT_EQ(GuideTip::getInstance().parent(), nullptr);
        EXPECT_EQ(game().guideStep(), 0);
    }
}

TEST_F(Guide, TheStepReturnsWhenTheModuleCannotBeHad)
{
    // The real module manager is needed here, because only a real load can fail.
    loadModules("tarne.theEight.TheEightModule");
    giveTip();
    stage.pass(1050);
    stage.click(700, 20);
    bus::module().emit("moduleFailed", ModuleType::BAG); // not the guide's module
    EXPECT_EQ(game().guideStep(), -1);
    // Now the guide's own module fails, which gives the step back and removes the tip.
    loaders->loaders.back()->fail();
    EXPECT_EQ(game().guideStep(), 0);
    EXPECT_EQ(GuideTip::getInstance().parent(), nullptr);
}

TEST_F(Guide, WhoHearsOfTheHoleMayShowTheIconAnewOrEndIt)
{
    // The event comes while the guide is making its hole, so the action changes the game in the
    // middle of the guide's work.
    const auto whenHidden = [](const Fn& act) { bus::task().once(TaskModuleEvent::SET_NPC_PANEL_VISIBLE_STATE, act); };
    giveTip();
    // The icon is shown anew at that moment, and the guide has to carry on with it.
    whenHidden([] { showIcon(THE_EIGHT); });
    stage.pass(1050);
    EXPECT_TRUE(hole());
    EXPECT_EQ(GuideTip::getInstance().parent(), &popLayer());

    giveTip();
    // Ending the guide from inside must stop it from putting up the hole and the tip afterwards.
    whenHidden([] { game().setGuideTipInfo(nullptr); });
    stage.pass(1050);
    EXPECT_EQ(hole(), nullptr);
    EXPECT_EQ(GuideTip::getInstance().parent(), nullptr);

    giveTip();
    whenHidden([] {
        // Takes away the view and the game's state in mid-step. There is nothing left to compare,
        // so the test passes if the remaining time runs without a crash.
        view().removeFromParent();
        pergame::end();
    });
    stage.pass(1050);
}

} // namespace
