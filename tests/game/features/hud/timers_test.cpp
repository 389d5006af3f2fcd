/*
 * Checks the countdown labels and the panel of timed entries by letting simulated time pass and
 * comparing labels, colours, positions and messages. The Countdown fixture gathers events in one
 * string, so a single comparison covers which came, how often and in which order. The panel tests
 * work through the static functions of SceneCDGlobal, where entries may be added before or after
 * setup(). Reading sent() also empties it, so a message left unread would turn up in the next
 * comparison.
 */
#include "HudGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/hud/timers/CountDownView.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/hud/timers/SceneCdOpenParticleEffect.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/widgets/skin/Button.h"
#include "support/playerRecords.h"
#include "support/systemRows.h"

namespace {

// "three " is written by the view's own listener but "end " by the box, so with start() the
// completion is heard only if the event travels up from the view to its parent.
struct Countdown : HudGame {
    Ref<CountDownView> start(double seconds, bool colorChange = false, bool useEffect = false)
    {
        auto view = create<CountDownView>(colorChange, useEffect);
        box->add(view);
        view->on(ev::change, [this] { heard += "three "; });
        view->start(seconds);
        return view;
    }
    Countdown()
    {
        box->on(ev::complete, [this] { heard += "end "; });
    }

    Ref<Container> box = shown(create<Container>());
    std::string heard;
};

struct TimersPanel : HudGame {
    TimersPanel() { LoggedInGame::versionedTable("SystemOpenTemplateList.txt", closedSystems({111, 53})); }

    // Drops the requests that setup() sends, which would otherwise count in the test's first look
    // at sent().
    void open()
    {
        SystemOpenTemplateList::addOpenSystem(ModuleType::CULTIVATION);
        SceneCDGlobal::setup();
        sent();
    }
    SceneCDinfo entry(int id, int time = 0, int left = 1)
    {
        return {.id = id,
                .textArr = {"ready " + std::to_string(id), "wait"},
                .time = time,
                .openNum = left,
                .clickHandler = [this] { clicks += "open "; },
                .clearCDHandler = [this] { clicks += "clear "; }};
    }
    std::string clicks;
};

} // namespace

// --- Countdowns ---

TEST_F(Countdown, EndsASecondAfterZero)
{
    // The fraction is cut off, so 10.9 counts as 10. After 7000 ms 3 seconds are left and the
    // change event comes. Zero is reached at 10000 ms, and the stop at 10960 ms lies just before
    // the end.
    const auto view = start(10.9);
    stage.pass(6960);
    EXPECT_EQ(heard, "");
    stage.pass(40);
    EXPECT_EQ(heard, "three ");
    stage.pass(3960);
    EXPECT_EQ(heard, "three ");
    stage.pass(5000);
    EXPECT_EQ(heard, "three end ");
    EXPECT_EQ(view->label().text(), "00:00:00");
}

TEST_F(Countdown, CarriesFractionsOverLongFrames)
{
    const auto view = start(65);
    // 2.5 seconds take two off 65 and leave 63. The half second must be kept: with another 520 ms
    // the sum is 3.02, and the label goes to 62.
    leap(2500);
    EXPECT_EQ(view->label().text(), "00:01:03");
    stage.pass(520);
    EXPECT_EQ(view->label().text(), "00:01:02");
    // The view disposes itself inside its own completion listener. The Ref in this test keeps the
    // object alive, the box still hears the end, and a leap past the last three seconds brings no
    // "three ".
    view->on(ev::complete, [counted = view.get()] { counted->dispose(); });
    leap(100'000);
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(view->label().text(), "00:01:02");
}

TEST_F(Countdown, ShowsDaysFromTwentyFiveHours)
{
    // 90000 seconds are 25 hours, shown as one day and one hour, while a second less keeps the
    // clock form. Without dayShow the hours run on past 99, and a negative time shows as zero.
    const struct {
        bool dayShow;
        double seconds;
        std::string_view text;
    } cases[]{{true, 90'000, "1[lan0]1[lan1]"},
              {true, 89'999, "24:59:59"},
              {false, 360'000, "100:00:00"},
              {false, 57, "00:00:57"},
              {false, -5, "00:00:00"}};
    for (const auto& each : cases) {
        const auto view = create<CountDownView>(false, false, each.dayShow);
        view->setCountDownInfo(each.seconds);
        EXPECT_EQ(view->label().text(), each.text);
        EXPECT_FALSE(api().tickManager->inTick(view.get()));
    }
}

TEST_F(Countdown, BlinksAndKeepsItsFormats)
{
    const auto view = start(60, true);
    for (const auto& [frames, color] : {std::pair{74, 0xEDDB60U}, {1, 0x00FF00U}, {75, 0xEDDB60U}}) {
        stage.frame(frames);
        EXPECT_EQ(view->label().formatAt(0).color, color);
    }
    view->setAlign(Align::centre);
    // setColor() puts the alignment back to the left while setAlign() keeps the colour, so a
    // caller who wants both sets the colour first.
    view->setColor(0x123456);
    EXPECT_EQ(view->label().defaultFormat().align, Align::left);
    view->setAlign(Align::centre);
    EXPECT_EQ(view->label().defaultFormat().color, 0x123456U);
}

TEST_F(Countdown, BigDigitsCoverTheContainerAndGiveItBack)
{
    std::vector<Ref<Bitmap>> digits;
    for (int i = 0; i < 10; ++i)
        loaders->art["qorv.common.CountDownTime" + std::to_string(i)] = digits.emplace_back(Bitmap::make(20, 30));
    const auto hidden = create<Container>();
    hidden->setVisible(false);
    box->add(hidden);
    // The index of the bitmap among the ten is the digit itself. A bitmap that isn't one of them
    // gives 10 and fails the comparison.
    const auto digit = [&] {
        return std::ranges::find(digits, Ref(all<BitmapView>(*box).back()->bitmap())) - digits.begin();
    };

    const auto view = start(12, false, true);
    // After 3 seconds 9 are left and the label is still visible. The extra half second moves the
    // checks to the middle of each second: 9 is read at 3.5 s and 0 at 12.5 s.
    stage.pass(3000);
    EXPECT_TRUE(view->visible());
    stage.pass(500);
    for (int shown = 9; shown >= 0; --shown) {
        ASSERT_FALSE(view->visible());
        EXPECT_EQ(digit(), shown);
        stage.pass(1000);
    }
    EXPECT_TRUE(view->visible());
    EXPECT_FALSE(hidden->visible());
    EXPECT_EQ(box->count(), 2);
    view->dispose();

    // A countdown that is removed from the stage before its disposal gives the container back too.
    hidden->setVisible(true);
    const auto next = start(5, false, true);
    stage.frame();
    EXPECT_EQ(digit(), 5);
    next->removeFromParent();
    next->dispose();
    EXPECT_TRUE(hidden->visible());
    EXPECT_EQ(box->count(), 1);
}

TEST_F(Countdown, CountingUpEndsOnTheTarget)
{
    const auto view = create<CountUpView>();
    view->on(ev::complete, [this] { heard += "end "; });
    view->start(5);
    stage.pass(5000);
    EXPECT_EQ(view->label().text() + heard, "00:00:05");
    stage.pass(3000);
    EXPECT_EQ(view->label().text() + heard, "00:00:05end ");

    // On a second start the leap of 70 seconds may not carry the label past the target of 5, and
    // one more "end " is due, not several.
    view->start(5);
    leap(70'000);
    stage.pass(1000);
    EXPECT_EQ(view->label().text() + heard, "00:00:05end end ");
}

// --- The timers panel ---

TEST_F(TimersPanel, ListsItsEntriesById)
{
    SceneCDGlobal::setup();
    EXPECT_THAT(sent(), ElementsAre(written(21003), written(21200)));
    for (const int id : {6, 2, 5, 4}) SceneCDGlobal::addCD(entry(id));
    SceneCDGlobal::addCD(entry(2, 90));
    SceneCDGlobal::removeIcon(4);
    std::map<double, int> rows;
    for (const auto* row : all<OneSceneCD>(*root)) rows[row->y()] = row->id();
    EXPECT_EQ(rows, (std::map<double, int>{{40, 2}, {60, 5}, {80, 6}}));
    EXPECT_EQ(SceneCDGlobal::getCDTime(2), 90);
}

TEST_F(TimersPanel, EntriesThatCameBeforeItCountOnAndKeepTheirColours)
{
    // There is no panel yet, but the time runs: after the leap 60 of the 90 seconds are left, and
    // entry 3 with its 20 is ready when the panel opens.
    for (const int id : {1, 2, 3, 5}) SceneCDGlobal::addCD(entry(id, id == 2 ? 90 : id == 3 ? 20 : 0));
    SceneCDGlobal::setColor(1, 0x123456);
    SceneCDGlobal::removeIcon(5);
    leap(30'000);
    EXPECT_EQ(SceneCDGlobal::getCDTime(2), 60);
    open();
    EXPECT_THAT(textsIn(*root), ElementsAre("ready 1", "wait", "00:01:00", "ready 3"));
    EXPECT_EQ(all<TextField>(*root)[0]->formatAt(0).color, 0x123456U);
}

TEST_F(TimersPanel, AsksForTheGuildAgainAfterEachOutage)
{
    connection->connected = false;
    SceneCDGlobal::setup();
    connection->connected = true;
    for (int outage = 0; outage < 2; ++outage) {
        bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS);
        EXPECT_THAT(sent(), ElementsAre(written(21003), written(21200)));
    }
}

TEST_F(TimersPanel, AnEntryCountsAndBecomesReady)
{
    open();
    // The number left decides the colour of the ready text, green with 1 and white with 0. While
    // the entry waits, its button runs the clear handler and a press on the text runs the click
    // handler.
    for (const auto& [left, color] : {std::pair{1, 0x00FF00U}, {0, 0xFFFFFFU}}) {
        SceneCDGlobal::addCD(entry(3, 2, left));
        auto& row = *the<OneSceneCD>();
        EXPECT_THAT(textsIn(row), ElementsAre("wait", "00:00:02"));
        click(*all<skin::Button>(row).at(0));
        press("wait");
        stage.pass(3000);
        EXPECT_THAT(textsIn(row), ElementsAre("ready 3"));
        EXPECT_EQ(all<TextField>(row)[0]->formatAt(0).color, color);
        EXPECT_THAT(all<skin::Button>(row), IsEmpty());
    }
    EXPECT_EQ(clicks, "clear open clear open ");
    SceneCDGlobal::setColor(3, 0x123456);
    EXPECT_EQ(the<TextField>()->formatAt(0).color, 0x123456U);

    // This handler removes the very entry whose click is being handled, so the row has to cope
    // with its own removal.
    SceneCDGlobal::addCD({.id = 3, .textArr = {"go"}, .clickHandler = [] { SceneCDGlobal::removeIcon(3); }});
    press("go");
    EXPECT_EQ(the<OneSceneCD>(), nullptr);
}

TEST_F(TimersPanel, KeepsABusyPlayerFromArenaAndGarden)
{
    open();
    for (const int id : {2, 3, 4}) SceneCDGlobal::addCD(entry(id));
    modules->there = {ModuleType::JUMP_POINT, ModuleType::TOWER};
    modules->module->data = record({{"isWipeOutPanelOn", true}, {"isTowerPanelOn", true}});
    press("ready 2");
    press("ready 3");
    modules->there.erase(ModuleType::JUMP_POINT);
    press("ready 4");
    game().mysteryPlaceModel->setInMysteryTower(true);
    press("ready 2");
    EXPECT_THAT(noticed(), ElementsAre("[sweepingNAOP]", "[inTowerNAOP]", "通天秘境打开状态下不允许此操作"));
    EXPECT_EQ(clicks, "open ");
}

TEST_F(TimersPanel, FoldsAndAsksForTheArenaWhenItUnfolds)
{
    open();
    SceneCDGlobal::addCD(entry(3));
    auto& panel = *the<SceneCDView>();
    auto& list = *panel.getDescendant("main");
    SceneCDGlobal::setState(SceneCDGlobal::shown);
    click(*panel.getDescendant("main/minBtn"));
    stage.pass(1100);
    EXPECT_EQ(list.position(), (Point{-223, 0}));
    EXPECT_EQ(list.alpha(), 0);
    EXPECT_THAT(sent(), IsEmpty());

    click(*panel.getDescendant("maxBtn"));
    stage.pass(1100);
    EXPECT_EQ(list.x() + list.alpha(), 1);
    EXPECT_THAT(sent(), ElementsAre(written(13201)));
    SceneCDGlobal::setState(SceneCDGlobal::hidden);
    EXPECT_FALSE(panel.getDescendant("maxBtn")->visible());
}

TEST_F(TimersPanel, ComesWithAFlightWhenCultivationOpens)
{
    SceneCDGlobal::setup();
    auto& panel = *the<SceneCDView>();
    // The login's list is empty, so a system named afterwards by 12601 has just opened. A list
    // that already contains 111 shows the panel without the flight.
    connection->receive(12600, i16(0));
    connection->receive(12601, 53);
    EXPECT_FALSE(panel.visible());
    connection->receive(12601, 111);
    EXPECT_TRUE(panel.visible());
    stage.pass(960);
    EXPECT_EQ(panel.alpha(), 0);
    // The Ref keeps the effect alive after it has left the stage, so its parent can still be read
    // at the end.
    const Ref<SceneCdOpenParticleEffect> flight = the<SceneCdOpenParticleEffect>();
    ASSERT_TRUE(flight);
    EXPECT_EQ(flight->position(), (Point{45 - 12, 250 - 12}));
    EXPECT_GT(flight->bitmap()->visibleBounds().width, 0);
    stage.pass(1500);
    EXPECT_EQ(panel.alpha(), 1);
    EXPECT_NE(flight->parent(), nullptr);
    stage.pass(700);
    EXPECT_EQ(flight->parent(), nullptr);
}

TEST_F(TimersPanel, ComesQuietlyWithTheLoginsList)
{
    SceneCDGlobal::setup();
    connection->receive(12600, i16(2), 53, 111);
    connection->receive(12601, 54);
    EXPECT_TRUE(the<SceneCDView>()->visible());
    EXPECT_EQ(the<SceneCdOpenParticleEffect>(), nullptr);
}

TEST_F(TimersPanel, CountsTheMountsPractice)
{
    LoggedInGame::table("VipGrowthTemplateList.txt", {{2, counting(2, 24)}});
    auto& player = selfPlayer();
    player.setLevel(41);
    open();
    EXPECT_EQ(the<OneSceneCD>(), nullptr);
    player.setLevel(42);
    // Two of five are used, so the text says 3 left of 5. The VIP state raises the total to 22,
    // and with 5 used 17 are left.
    player.setFreeInfo(FreeInfoConst::DAILY_MOUNT_PRACTISE, 2);
    EXPECT_THAT(textsIn(*root), ElementsAre("[ridePractise 3 5]"));
    player.setFreeInfo(FreeInfoConst::DAILY_MOUNT_PRACTISE, 5);
    EXPECT_EQ(the<OneSceneCD>(), nullptr);
    player.vipPlayerInfo = {.type = 2, .isVip = true};
    player.emit(VipCommonEvent::VIPSTATECHANGE);
    EXPECT_THAT(textsIn(*root), ElementsAre("[ridePractise 17 22]"));

    player.setFreeInfo(FreeInfoConst::DAILY_MOUNT_PRACTISE, 22);
    EXPECT_EQ(the<OneSceneCD>(), nullptr);
    // The message that follows is about another counter, yet it has to refresh this row, which
    // comes back with all 22.
    player.resetFreeInfo();
    connection->receive(20130, i16(1), i8(FreeInfoConst::ESCORT_COUNT), i64(0));
    EXPECT_THAT(textsIn(*root), ElementsAre("[ridePractise 22 22]"));
}
