/*
 * Feeds server messages to the activity bar and its reward windows and checks the icons, prompts,
 * notices and requests that result. The timer tests first load a system table and a matching timer
 * table, then start, stop or list events by timer id. The reward tests pass a list of rewards that
 * is told one entry at a time, in an alert or a panel, where closing one brings up the next. The
 * weekly tests fill an event panel by message and drive it through its labels and coordinates.
 * Reading notices, requests or announcements empties them, so the order of the checks matters.
 */
#include "BarGame.h"

#include "game/core/module/ModuleType.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/activity/rewards/RewardsPanel.h"
#include "game/features/activity/rewards/ShowRewardAlert.h"
#include "game/features/activity/weekly/WeeklyHighlights.h"
#include "game/features/activity/weekly/WeeklyMessages.h"
#include "game/features/reward/charge/ladders.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/ui/panel/MPanel.h"

using testing::FieldsAre;
using testing::IsSupersetOf;

namespace {

// --- Timers ---

// Each system has a timer, whose id is ten times the system's.
struct Timers : BarGame {
    static Fields timer(int id, const char* end = "")
    {
        return {id * 10, id, "a", "b", "{{2024,1,2},{3,4}}", end, 1, 2, "more", "name"};
    }
    void activities(const std::vector<int>& all)
    {
        std::vector<System> rows;
        // Has a timer but no system, so messages naming it must be passed over without harm to the
        // entries around it.
        std::vector<Fields> timers{timer(4711)}; // a timer without a system
        for (const int id : all) {
            rows.push_back({id});
            timers.push_back(timer(id));
        }
        systems(rows);
        LoggedInGame::table("TimerTemplateList.txt", timers);
        // Comes last, when both tables are filled.
        bar().setup();
    }
    // The event began five seconds ago. A negative number of seconds makes one that is already
    // over.
    static Fields run(int id, int seconds = 600) { return {id * 10, loginTime - 5, loginTime + seconds}; }
};

TEST_F(Timers, TablesAreRead)
{
    LoggedInGame::table("TimerTemplateList.txt", {timer(1872, "{{0,0,0},{20,30,0}}"), timer(1873, "{{20,30,0}}")});
    // A date or time group needs three numbers. The start's {3,4} has two and reads as empty,
    // while the end's {0,0,0} is kept as three zeros.
    EXPECT_THAT(*TimerTemplateList::getTemplateById(18720),
                FieldsAre(18720, 1872, ElementsAre("2024", "1", "2"), IsEmpty(), ElementsAre("0", "0", "0"),
                          ElementsAre("20", "30", "0"), "more", "name"));
    // The seconds count from 20:30:00, the end of timer 18720, so -1 means 20:29:59. The end
    // itself no longer counts as before it. Timer 18730 has an end with just one group, and the
    // cross-server question is answered with no at all three moments.
    for (const int second : {-1, 0, 1800}) {
        GameTime::synchronise(static_cast<int>(localTime(2024, 5, 1, 20, 30, second).milliseconds / 1000));
        EXPECT_EQ(TimerTemplateList::judgeHasSingleServerGodsBf(), second < 0);
        EXPECT_FALSE(TimerTemplateList::judgeHasCrossServerGodsBf());
    }

    LoggedInGame::table("ActivityInfoList.txt", {{3, "Boss", i8(-1), "20:00", "big", 9}});
    EXPECT_THAT(*ActivityInfoList::getTemplate(3), FieldsAre(3, "Boss", -1, "20:00", "big", 9));
    // Reward 5 is listed twice: one entry is left, with the later count of 100. The x between the
    // groups is skipped.
    LoggedInGame::table("DailyActivityList.txt", {{176, "Boss", "intro", "{5,1}x{7,2},{5,100}", "extra"}});
    EXPECT_THAT(*DailyActivityList::getDailyActivityInfo(176),
                FieldsAre(176, "Boss", "intro", ElementsAre(FieldsAre(5, 100), FieldsAre(7, 2)), "extra"));
}

TEST_F(Timers, AStartCountsDownToTheEndOrToTheEndOfItsDay)
{
    constexpr int day = 86400;
    activities({CAISHENDAO, EVERYDAY_CHARGE, EVERYDAY_ACC, ACC_CONSUME, YUYUE_SHENQING});
    watch(bus::scene(), {"play_gold"});
    // Columns are the id, the seconds to the end, the expected countdown and the timer id. Daily
    // events count only the rest of a day: 3 days and 10 seconds give 10, and exactly 3 days give
    // a full day instead of 0. YUYUE_SHENQING gets -1, no countdown, though it ends in 600
    // seconds.
    const std::array<int, 4> cases[]{{CAISHENDAO, 3 * day, 3 * day, 1630},
                                     {EVERYDAY_CHARGE, 3 * day, day, 0},
                                     {EVERYDAY_ACC, 3 * day + 10, 10, 0},
                                     {ACC_CONSUME, -5, -5, 0},
                                     {YUYUE_SHENQING, 600, -1, 0}};
    for (const auto& [id, seconds, countdown, timerId] : cases) {
        receive(12400, run(id, seconds));
        const auto& shown = *icon(id).data;
        EXPECT_THAT(std::tie(shown.validTime, shown.timerId, shown.isEffect, shown.isSend),
                    FieldsAre(countdown, timerId, true, id != YUYUE_SHENQING));
        // The closing date keeps the real end, also where the countdown was cut to a day.
        EXPECT_EQ(game().ActivityCloseDateDic.at(id).milliseconds, 1000.0 * (loginTime + seconds));
    }
    EXPECT_EQ(game().accConsumeInfo->closeDate.milliseconds, 1000.0 * (loginTime - 5));
    EXPECT_THAT(announced(), ElementsAre("play_gold"));
}

TEST_F(Timers, ADailyEventCountsAnewOnEachOfItsDays)
{
    constexpr int day = 86400;
    activities({EVERYDAY_ACC});
    receive(12400, run(EVERYDAY_ACC, day + 10));
    EXPECT_EQ(icon(EVERYDAY_ACC).time(), 10);
    // Ten seconds finish the first countdown, and about two more go off the new one of a full day.
    // The tolerance of one second allows for the ticks.
    stage.pass(12'000);
    EXPECT_NEAR(icon(EVERYDAY_ACC).time(), day - 1, 1);
    // Moves the clock without running frames. With both passes, 12 + 86390 + 12 = 86414 seconds
    // have gone by, past the end at 86410, so no third countdown may begin.
    stage.time.advance(int64_t{1000} * (day - 10));
    stage.pass(12'000);
    EXPECT_EQ(icon(EVERYDAY_ACC).time(), -1);
}

TEST_F(Timers, TheLoginsListReplacesTheTimedIconsPastUnknownEntries)
{
    activities({SPA, WORLDBOSS, EVERYDAY_GIFT, ACC_CHARGE, YUYUE_SHENQING, EXTRA_REWARD});
    game().accChargeInfo->isOpen = game().everydayGiftInfo->isOpen = 1;
    game().accChargeInfo->awardDic[1].state = game().everydayGiftInfo->awardDic[1].state = 1;
    // Stands for a click in an earlier session, which is why the icon comes back without its glow.
    SharedObjectManager::instance().shouFuYuYueShenQing.value = true;
    receive(12400, run(SPA));
    receive(12400, run(ACC_CHARGE));
    receive(38023, 741005);

    // Timer 10 is in no table and 47110 has no system; the entries after them must still be read.
    // SPA and ACC_CHARGE go because the list lacks them, EXTRA_REWARD stays because other messages
    // govern it.
    receive(12403, i16(5), run(1), run(4711), run(WORLDBOSS), run(EVERYDAY_GIFT), run(YUYUE_SHENQING));
    EXPECT_THAT(ids(), ElementsAre(EXTRA_REWARD, WORLDBOSS, YUYUE_SHENQING));
    EXPECT_FALSE(icon(YUYUE_SHENQING).data->isEffect);

    // The list left this icon out although it named it, but a start of its own shows it. Message
    // 12402 for SPA, below, brings no icon.
    receive(12400, run(EVERYDAY_GIFT));
    receive(38024, 741005);
    receive(12402, run(SPA), 60);
    EXPECT_THAT(ids(), ElementsAre(WORLDBOSS, YUYUE_SHENQING, EVERYDAY_GIFT));
}

TEST_F(Timers, PromptsComeWithAStartOrALongerListAndGoWithAStopOrAClick)
{
    activities({SPA, WORLDBOSS});
    // Prompts are for the scene, so its module has to be there.
    modules->there.insert(ModuleType::SCENE);
    std::string prompts;
    bus::scene().on(SceneModuleEvent::PROMPT_TIP, [&](DataEvent& event) { prompts += '+' + event.data["id"].text(); });
    bus::scene().on(SceneModuleEvent::PROMPT_CANCEL,
                    [&](DataEvent& event) { prompts += '-' + event.data["id"].text(); });

    receive(12403, i16(1), run(SPA));
    // As long as the list before, so it prompts nothing, although WORLDBOSS is new in it. The next
    // list is longer and prompts for all its entries, SPA included.
    receive(12403, i16(1), run(WORLDBOSS));
    EXPECT_EQ(std::exchange(prompts, {}), "+15");
    receive(12403, i16(2), run(SPA), run(WORLDBOSS));
    EXPECT_EQ(std::exchange(prompts, {}), "+15+12");
    receive(12401, SPA * 10);
    receive(12400, run(SPA));
    // A click takes back the prompt of its icon just as a stop does.
    pressIcon(WORLDBOSS);
    EXPECT_EQ(prompts, "-15+15-12");
}

TEST_F(Timers, AStopTakesTheIconAndTellsItsFeature)
{
    const std::vector<int> all{CAISHENDAO,    ACC_CHARGE,     CONSUME_GIFT, MARRY_PROPOSAL,
                               SPECIAL_BRENN, SUMMER_QUELLOR, LUCK_SCROLL,  GOD};
    activities(all);
    watch(bus::scene(), {"caishenEnd"});
    watch(bus::accCharge(), {"update_acc"});
    watch(bus::operate(), {"updateConsumeGift"});
    watch(bus::marry(), {"marryWeddingTimeOver"});
    watch(bus::season(), {"special_brenn_close", "summer_quellor_close", "scrollActClose"});
    // Indexing creates the entry, so there is something for the stop to clear.
    game().accChargeInfo->awardDic[1];
    for (const int id : all) {
        receive(12400, run(id));
        receive(12401, id * 10);
    }
    // No timer has this id. The stop must pass without an announcement or a lost icon.
    receive(12401, 5);
    EXPECT_THAT(announced(), ElementsAre("caishenEnd", "update_acc", "updateConsumeGift", "marryWeddingTimeOver",
                                         "special_brenn_close", "summer_quellor_close", "scrollActClose=74370"));
    EXPECT_THAT(game().accChargeInfo->awardDic, IsEmpty());
    ASSERT_THAT(ids(), ElementsAre(GOD));
    // GOD's icon outlives its stop and only loses the countdown. It also survives a login list
    // that no longer names it.
    EXPECT_EQ(icon(GOD).data->validTime, -1);
    // It ends while the line is down.
    receive(12403, i16(1), run(GOD));
    receive(12403, i16(0));
    EXPECT_THAT(ids(), ElementsAre(GOD));
}

TEST_F(Timers, AStopForgetsWhatWasFetchedOfTheTopUpEvent)
{
    activities({ACC_CHARGE_MERGE, EVERYDAY_CHARGE, EVERYDAY_ACC});
    game().accChargeInfoMerge->isOpen = game().everydayAccInfo->isOpen = 1;
    // With all its rewards taken, an event shows no icon when it starts. The stop has to reset
    // that, or the next round would stay hidden too.
    game().accChargeInfoMerge->awardDic[1].state = game().everydayAccInfo->awardDic[1].state = ChargeInfoBase::HAS_GET;
    game().everydayChargeInfo->state = EverydayChargeInfo::taken;
    for (const int id : {ACC_CHARGE_MERGE, EVERYDAY_CHARGE, EVERYDAY_ACC}) {
        receive(12400, run(id));
        EXPECT_FALSE(hasIcon(id)) << id;
        receive(12401, id * 10);
        receive(12400, run(id));
        EXPECT_TRUE(hasIcon(id)) << id;
    }
}

TEST_F(Timers, TheHotSpringsStopLeadsOutUnlessItsCountdownHas)
{
    activities({SPA});
    watch(bus::scene(), {"leaveSpaCopy"});
    receive(12400, run(SPA));
    receive(12401, SPA * 10);
    EXPECT_EQ(announced().size(), 1U);
    receive(12400, run(SPA, 3));
    // The countdown of 3 seconds runs out and leads the player out itself. The stop that follows
    // must not do so again, so one announcement is expected and not two.
    stage.pass(5000);
    receive(12401, SPA * 10);
    EXPECT_EQ(announced().size(), 1U);
}

TEST_F(Timers, SchedulesAreReplacedInTheirPlaceAndDropped)
{
    activities({SPA, WORLDBOSS});
    watch(bus::common(), {"activityDataUpdate"});
    // State 2 counts as running and state 1 does not. The third schedule is in state 2 but has no
    // system, so it is not in activity either.
    receive(12404, i16(3), Fields(run(SPA), 1), Fields(run(WORLDBOSS), 2), Fields(run(4711), 2), i16(0));
    EXPECT_FALSE(AllActivityDataList::getIsInActivity(SPA));
    EXPECT_FALSE(AllActivityDataList::getIsInActivity(4711));
    // SPA's schedule is replaced where it stands and remains first in the list. 1760 drops that of
    // WORLDBOSS, and the unknown 5 is ignored. Each message is announced once, two in all.
    receive(12404, i16(1), Fields(run(SPA), 2), i16(2), 1760, 5);
    EXPECT_TRUE(AllActivityDataList::getIsInActivity(SPA));
    EXPECT_FALSE(AllActivityDataList::getIsInActivity(WORLDBOSS));
    EXPECT_EQ(AllActivityDataList::list().front().timer_id, 1620);
    EXPECT_EQ(announced().size(), 2U);
}

// --- Fetched rewards ---

struct Rewards : BarGame {
    Rewards()
    {
        systems({{GET_REWARD}, {6301, 41}});
        for (const int id : {1, 2, 28}) addItem(id);
        // Only these two texts are given. Others appear as their bracketed key with the arguments,
        // which is what the expectations compare.
        LanguageManager::setup("qorv.core.view.activityIcon.reward.ShowRewardAlert.lan0:{1} {2}、\n"
                               "qorv.core.view.activityIcon.reward.RewardsPanel.lan1:;");
    }
    RewardsPanel* panel()
    {
        // Takes the list away before finishing, so loaders added meanwhile wait for the next call.
        // Call this again after closing a panel to get the next one, or null when none is left.
        for (const auto& loader : std::exchange(loaders->loaders, {})) loader->finish();
        const auto panels = all<RewardsPanel>(*root);
        return panels.empty() ? nullptr : panels.back();
    }
};

TEST_F(Rewards, RanksAreToldOneAfterTheOtherUntilAllAreFetched)
{
    showRewards(6301, {8, 9});
    // Item 99 does not exist and is left out of the text. The separator after the last item
    // becomes a full stop.
    ShowRewardAlert::showRewardPanel({{1, 6301, "Arena", "5", {{1, 10}, {99, 1}, {2, 3}}},
                                      {2, 6306, "Boss", "12.5", {}},
                                      {3, 6302, "Boss", "1", {}}});
    // A reference to the live list, so boxes shown later can be read through it.
    const auto& boxes = alerts->shown;
    ASSERT_EQ(boxes.size(), 1U);
    EXPECT_EQ(boxes[0].text, "[lan1 5]，10 item 1、3 item 2。");
    EXPECT_THAT(std::tie(boxes[0].title, boxes[0].flags, boxes[0].mode), FieldsAre("Arena", 5, 0));

    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(noticed(), ElementsAre("[lan3]item 1*10，item 2*3"));
    EXPECT_EQ(boxes.at(1).text, "[lan2 12.50]。");
    // YES asks for everything still to be fetched, ids 8 and 9, and ends the telling: the third
    // reward gets no box. OK before it sent nothing and just went on to the next.
    alerts->answer(MAlertFlag::YES, false);
    EXPECT_THAT(sent(), ElementsAre(written(36002, i8(2), i16(2), i64(8), i64(9))));
    EXPECT_EQ(boxes.size(), 2U);
}

TEST_F(Rewards, ThePanelGrowsByItsRowsAndConfirmsHoweverItCloses)
{
    showRewards(6301, {8});
    ShowRewardAlert::showRewardPanel({{1, 6304, "Caverna", "", std::vector<RewardContentItem>(7, {1, 2})},
                                      {2, 6304, "Palácio", "Muito bem", {{28, 5}, {99, 1}}}});
    auto* first = panel();
    auto* confirm = first->getDescendant("bottom/btnGet");
    // Seven items in two columns make four rows, three more than the layout has room for. Each
    // adds 67, so the button moves from 80 to 281.
    EXPECT_EQ((Point{confirm->x(), confirm->y()}), (Point{145, 80 + 3 * 67}));
    // The panel is 198 high plus 201 for the added rows and is centred in 500, at 50.5.
    EXPECT_EQ(first->y(), (500 - 198 - 3 * 67) / 2.0);
    // With a single id to fetch there is nothing for this button to add.
    EXPECT_FALSE(first->getDescendant("bottom/btnGetAll")->visible());
    ASSERT_EQ(all<ItemTemplateCell>(*first).size(), 7U);
    // Cell 6 is in the left column of the fourth row, cell 1 in the right column of the first: one
    // column back and three rows down.
    EXPECT_EQ(all<ItemTemplateCell>(*first)[6]->toStage({}) - all<ItemTemplateCell>(*first)[1]->toStage({}),
              (Point{-190, 3 * 67}));
    click(*confirm, {10, 10});
    EXPECT_THAT(noticed(), ElementsAre(testing::StartsWith("[lan2]item 1*2;item 1*2;")));

    // This reward names a weapon and an item that don't exist.
    auto* second = panel();
    EXPECT_THAT(textsIn(*second), IsSupersetOf({"Palácio", "  Muito bem"}));
    EXPECT_EQ(second->getDescendant("bottom")->y(), 37 + 23);
    EXPECT_THAT(all<BaseCell>(*second), IsEmpty());
    EXPECT_THAT(textsIn(*second), Not(Contains("物品名称"))) << "the layout's placeholder";
    // Escape counts as confirming and moves the list on. No item could be named, so no notice
    // comes, and as this was the last reward no panel follows.
    second->doEscHandler();
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_EQ(panel(), nullptr);
}

TEST_F(Rewards, FetchingAllFromThePanelEndsTheList)
{
    showRewards(6301, {8, 9});
    ShowRewardAlert::showRewardPanel({{1, 6304, "", "", {{1, 2}}}, {2, 6304, "", "", {{2, 2}}}});
    click(*panel()->getDescendant("bottom/btnGetAll"), {10, 10});
    EXPECT_THAT(sent(), ElementsAre(written(36002, i8(2), i16(2), i64(8), i64(9))));
    // The second reward is dropped with the first, because the request covers both.
    EXPECT_EQ(panel(), nullptr);
}

TEST_F(Rewards, AreToldAlsoWhenThePanelsArtFails)
{
    ShowRewardAlert::showRewardPanel({{1, 6304, "", "", {{1, 2}}}, {2, 6301, "Arena", "5", {}}});
    // Without its art the panel can't show, so its reward is told as a notice and the list goes
    // on. Otherwise the reward behind it would be stuck.
    loaders->loaders.back()->fail();
    EXPECT_THAT(noticed(), ElementsAre("[lan2]item 1*2"));
    EXPECT_EQ(alerts->shown.at(0).title, "Arena");
}

// --- Weekly highlights ---

struct Weekly : BarGame {
    Weekly()
    {
        loaders->held = nullptr;
        config().setGameSize(1000, 640);
        addItem(2);
    }
    static Fields event(int id)
    {
        // Progress is 80 against goals of 50, 80 and 300. The first is collected (2), the second
        // ready (1) with two items, the third not reached (0) and without items.
        return {id,
                i8(1),
                "event " + std::to_string(id),
                "about " + std::to_string(id),
                80,
                i8(3),
                Fields(50, i8(2), i8(1), 2, 10),
                Fields(80, i8(1), i8(2), 2, 5, 99, 4),
                Fields(300, i8(0), i8(0))};
    }
    void receiveEvents(int count, int result = 9)
    {
        Fields events;
        for (int id = 1; id <= count; ++id) events = Fields(events, event(id));
        receive(38900, i8(result), i16(count), events);
    }
    static Container& popLayer() { return api().layerManager->getPopLayer(); }
    static Texts texts() { return textsIn(popLayer()); }
    // Clicks a point of the panel's content.
    void clickAt(double x, double y)
    {
        stage.frame(20);
        // The title's parent is the panel's content, so the coordinates are relative to it
        // wherever the panel stands. Without a panel nothing is clicked.
        for (auto* field : all<TextField>(popLayer()))
            if (field->text() == "DESTAQUES SEMANAIS") return click(*field->parent(), {x, y});
    }
    static void pressButton(std::string_view label)
    {
        // Sends the click straight to the label's parent, without regard to its place. An unknown
        // label does nothing, so the check that follows has to notice it.
        for (auto* field : all<TextField>(popLayer()))
            if (field->text() == label) return void(field->parent()->emit(Event(ev::click)));
    }
};

TEST_F(Weekly, ItsIconOpensThePanelWhoseGoalsAreClaimed)
{
    systems({{HALLOWEEN}});
    bar().setup();
    // With this timer id the icon opens the weekly panel and no module, and asks for the events at
    // once.
    showIcon(HALLOWEEN, {.timerId = 130717});
    pressIcon(HALLOWEEN);
    EXPECT_THAT(modules->opened, IsEmpty());
    EXPECT_THAT(sent(), ElementsAre(written(38900)));
    EXPECT_THAT(texts(), Contains("Carregando eventos semanais..."));

    receiveEvents(7);
    pressButton("event 4");
    // Progress is capped at the goal, 50 / 50 and not 80 / 50. Item 99 has no name and shows as
    // its number.
    EXPECT_THAT(texts(),
                IsSupersetOf({"about 4", "META 1 • 50", "Progresso: 50 / 50", "COLETADO", "#99 x4", "80/300"}));
    // Clicks where the three goals' buttons are, 86 apart. Only the second can be claimed, and it
    // is sent as 2, as goals are counted from 1.
    for (const int goal : {0, 1, 2}) clickAt(670, 201 + 86 * goal + 40);
    EXPECT_THAT(sent(), ElementsAre(written(38901, 4, i8(2))));

    // With the list received above, result 9, that makes five messages but only three notices, so
    // not every result is told.
    for (const int result : {1, 2, 0, 3}) receiveEvents(1, result);
    using testing::StartsWith;
    EXPECT_THAT(noticed(), ElementsAre(StartsWith("Recompensa entregue!"), StartsWith("Esta"), StartsWith("Não foi")));
}

TEST_F(Weekly, PagesTurnAndTheSelectionOutlastsThePanel)
{
    receiveEvents(12);
    showWeeklyHighlights();
    // Five events fit a page, so 12 make three pages starting at 1, 6 and 11. Turning at either
    // end keeps the page but selects its first event: after event 12, another step forward gives
    // 11.
    const std::array<const char*, 3> steps[]{{"◀", "1 / 3", "about 1"},      {"▶", "2 / 3", "about 6"},
                                             {"▶", "3 / 3", "about 11"},     {"event 12", "3 / 3", "about 12"},
                                             {"▶", "3 / 3", "about 11"},     {"◀", "2 / 3", "about 6"},
                                             {"event 8", "2 / 3", "about 8"}};
    for (const auto& [button, page, about] : steps) {
        pressButton(button);
        EXPECT_THAT(texts(), IsSupersetOf({page, about})) << button;
    }
    showWeeklyHighlights();
    EXPECT_EQ(all<ui::MPanel>(popLayer()).size(), 1U);
    EXPECT_THAT(texts(), Contains("about 8"));
    // The selected event 8 is gone from the shorter list, so the selection falls back to the
    // first.
    receiveEvents(7);
    EXPECT_THAT(texts(), Contains("about 1"));
    closeWeeklyHighlights();
    // Events that arrive after closing must not open the panel again.
    receiveEvents(0);
    EXPECT_THAT(texts(), IsEmpty());
}

TEST_F(Weekly, ArtIsAskedForOnceAndShowsWhenItIsWhole)
{
    const auto shows = [](const Ref<Bitmap>& picture) {
        return std::ranges::count(all<BitmapView>(popLayer()), picture.get(), &BitmapView::bitmap);
    };
    const std::string folder = "http://s/artResources/ui/ui/weeklyHighlights/";
    receiveEvents(1);
    showWeeklyHighlights();
    // The art is still on its way, so opening again must not ask twice. After the failure below,
    // the next opening does ask again.
    showWeeklyHighlights();
    ASSERT_EQ(loaders->loaders.size(), 1U);
    loaders->loaders[0]->fail();
    showWeeklyHighlights();
    EXPECT_EQ(loaders->loaders.size(), 2U);

    loaders->arrive(folder + "collected.png", Bitmap::make(60, 30));
    // The picture takes the place of the word.
    EXPECT_THAT(texts(), Not(Contains("COLETADO")));
    const auto frame = Bitmap::make(20, 20);
    // 166 to 202 in steps of two are 19 frames. None may show before the last is there, or the
    // effect would run with gaps. They share one bitmap, so the count is the same whichever frame
    // is due.
    for (int number = 166; number <= 202; number += 2) {
        EXPECT_EQ(shows(frame), 0);
        loaders->arrive(folder + "effects/" + std::to_string(number) + ".png", frame);
    }
    EXPECT_EQ(shows(frame), 2);
}

} // namespace
