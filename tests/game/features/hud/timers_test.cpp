#include "HudGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/hud/BelowPrompt.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/buffs/BuffIconView.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"
#include "game/features/hud/prompts/promptViews.h"
#include "game/features/hud/timers/CountDownView.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/hud/timers/SceneCdOpenParticleEffect.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/widgets/skin/Button.h"
#include "support/playerRecords.h"
#include "support/questRows.h"
#include "support/systemRows.h"

namespace {

struct Prompts : HudGame {
    Prompts()
    {
        LoggedInGame::table("BelowtextTemplateList.txt", {{1, 1, 0, "level", ""},
                                                          {2, 2, 50, "replaced", ""},
                                                          {3, 2, 50, "accepted", ""},
                                                          {4, 4, 50, "handed in", ""},
                                                          {5, 5, 111, "opened", ""},
                                                          {6, 6, 8, "guided", ""},
                                                          {7, 101, 8, "", "12"},
                                                          {8, 7, 1203, "step", ""},
                                                          {9, 201, 400, "山水|é", ""},
                                                          {10, 102, 1, "", "7"},
                                                          {11, 3, 50, "done", ""}});
    }
    Texts read() { return textsIn(*root); }
};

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

struct Buffs : HudGame {
    static Ref<BuffItemInfo> add(int id, int stacks = 1, int type = BuffItemInfo::ACTIVE)
    {
        auto buff = create<BuffItemInfo>();
        buff->type = type;
        buff->templateId = id;
        buff->lv = 1;
        buff->stackNum = stacks;
        SetBuffIcon::addIcon(buff);
        return buff;
    }
};

} // namespace

// --- Prompts ---

TEST_F(Prompts, ALineLastsSevenSecondsAndGivesWayToTheNext)
{
    BelowPrompt::addMes("first");
    stage.pass(6500);
    BelowPrompt::addMes("second");
    const Ref<BlowPromptSpt> line = the<BlowPromptSpt>();
    EXPECT_EQ(line->alpha(), 0);
    stage.pass(5900);
    EXPECT_THAT(read(), ElementsAre("second"));
    EXPECT_EQ(line->alpha(), 1);
    config().setGameSize(1200, 675);
    EXPECT_EQ(line->position(), (Point{600 - line->width() / 2, 495}));
    stage.pass(1200);
    EXPECT_EQ(line->parent(), nullptr);

    BelowPrompt::addMes("third");
    BelowPrompt::removeMes();
    EXPECT_THAT(read(), IsEmpty());
}

TEST_F(Prompts, FollowThePlayersProgressFromTheSetUpOn)
{
    auto& player = selfPlayer();
    player.emit(SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50);
    BelowPrompt::setup();
    EXPECT_THAT(read(), IsEmpty());

    const auto system = create<SystemOpenTemplate>();
    system->systemId = 111;
    const struct {
        Model& source;
        std::string_view type;
        Value data;
        Texts shown;
    } cases[]{
        {player, SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE, {}, {"level"}},
        {player, SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE, {}, {}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50, {"accepted"}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50, {"accepted"}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 51, {}},
        {player, SelfPlayerInfoUpdateEvent::TASK_SUBMIT, 50, {"handed in"}},
        {bus::task(), TaskModuleEvent::TASK_STATE_UPDATE, {}, {}},
        {bus::common(), CommonModuleEvent::SYSTEM_OPEN, list({system}), {"opened"}},
        {bus::common(), CommonModuleEvent::SYSTEM_OPEN, list(), {}},
        {bus::common(), CommonModuleEvent::FINISH_GUIDETIP, 8, {"guided"}},
    };
    for (const auto& each : cases) {
        BelowPrompt::removeMes();
        each.source.emit(each.type, each.data);
        EXPECT_EQ(read(), each.shown) << each.type;
    }
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, ModuleType::PLOT);
    EXPECT_EQ(modules->opened[0].second["plotId"].toInt(), 12);
    EXPECT_EQ(BelowTexttemplateList::getById(1)->state, 1);
}

TEST_F(Prompts, FollowAQuestThroughItsStates)
{
    questTable({{.id = 50, .type = 2, .needs = "{2,0,8,1}", .from = 7, .to = 7}});
    BelowPrompt::setup();
    for (const auto& [state, line] : {std::pair{3, "accepted"}, {4, "done"}, {5, "handed in"}}) {
        connection->receive(24006, questRecord(50, state, {0}));
        EXPECT_THAT(read(), ElementsAre(line));
    }
}

TEST_F(Prompts, ANewPartnersStoryClosesTheRecruiting)
{
    LoggedInGame::table("PartnerTemplateList.txt", {{1, "Mei", 3, false, counting(0, 27), "", counting(1, 7)}});
    const auto partner = create<PartnerInfo>();
    partner->partnerId = 9;
    partner->setTemplateId(1);
    ASSERT_NE(partner->templateInfo(), nullptr);
    game().partnerList->addPartner(partner);
    BelowPrompt::setup();
    auto& closes = watch(bus::partner(), PartnerModuleEvent::RECRUIT_PARTNER_CLOSE);

    for (const int recruited : {1, 0}) {
        partner->templateInfo()->isRecruit = recruited;
        bus::partner().emit(PartnerModuleEvent::PARTNER_ADD, 9);
    }
    EXPECT_EQ(modules->opened.size(), 1U);
    for (const int story : {12, 7}) bus::plot().emit(PlotModuleEvent::PLOT_PLAY_END, story);
    bus::common().emit(CommonModuleEvent::FINISH_GUIDETIP, 8);
    for (const int story : {12, 7}) bus::plot().emit(PlotModuleEvent::PLOT_PLAY_END, story);
    EXPECT_EQ(closes.size(), 1U);
}

TEST_F(Prompts, ColumnsAreWrittenOneAfterTheOther)
{
    BelowPrompt::setup();
    const auto step = create<PlotTemplateInfo>();
    step->plotId = 12;
    step->plotIndex = 3;
    bus::plot().emit(PlotModuleEvent::PLOT_PLAY_PROCESS, step);
    EXPECT_THAT(read(), ElementsAre("s\nt\ne\np"));
    stage.pass(4000);

    for (const int map : {400, 0}) connection->receive(ProtocolType::MAP_FIRST_ENTER, map);
    ASSERT_THAT(read(), ElementsAre("山\n水", "é"));
    const auto columns = all<TextField>(*root);
    EXPECT_EQ(columns[1]->position(), (Point{150, 200}));
    stage.pass(1900);
    EXPECT_GT(columns[0]->alpha(), 0.9);
    EXPECT_EQ(columns[1]->alpha(), 0);
    stage.pass(5000);
    EXPECT_EQ(columns[0]->alpha() + columns[1]->alpha(), 2);
    stage.pass(700);
    EXPECT_EQ(the<VerticalText>(), nullptr);
}

// --- Countdowns ---

TEST_F(Countdown, EndsASecondAfterZero)
{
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
    leap(2500);
    EXPECT_EQ(view->label().text(), "00:01:03");
    stage.pass(520);
    EXPECT_EQ(view->label().text(), "00:01:02");
    view->on(ev::complete, [counted = view.get()] { counted->dispose(); });
    leap(100'000);
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(view->label().text(), "00:01:02");
}

TEST_F(Countdown, ShowsDaysFromTwentyFiveHours)
{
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
    const auto digit = [&] {
        return std::ranges::find(digits, Ref(all<BitmapView>(*box).back()->bitmap())) - digits.begin();
    };

    const auto view = start(12, false, true);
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

    // One that is taken out before its disposal still ends its effect.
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

    view->start(5);
    leap(70'000);
    stage.pass(1000);
    EXPECT_EQ(view->label().text() + heard, "00:00:05end end ");
}

// --- The timers panel ---

TEST_F(TimersPanel, ListsItsEntriesById)
{
    SceneCDGlobal::addCD(entry(1, 60));
    EXPECT_EQ(SceneCDGlobal::getCDTime(1), 0);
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

TEST_F(TimersPanel, AnEntryCountsAndBecomesReady)
{
    open();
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
    connection->receive(12600, i16(0));
    connection->receive(12601, 53);
    EXPECT_FALSE(panel.visible());
    connection->receive(12601, 111);
    EXPECT_TRUE(panel.visible());
    stage.pass(960);
    EXPECT_EQ(panel.alpha(), 0);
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
    player.setFreeInfo(FreeInfoConst::DAILY_MOUNT_PRACTISE, 2);
    EXPECT_THAT(textsIn(*root), ElementsAre("[ridePractise 3 5]"));
    player.setFreeInfo(FreeInfoConst::DAILY_MOUNT_PRACTISE, 5);
    EXPECT_EQ(the<OneSceneCD>(), nullptr);
    player.vipPlayerInfo = {.type = 2, .isVip = true};
    player.emit(VipCommonEvent::VIPSTATECHANGE);
    EXPECT_THAT(textsIn(*root), ElementsAre("[ridePractise 17 22]"));
}

// --- Buffs ---

TEST_F(Buffs, StandInRowsOfFiveBeforeTheTalents)
{
    add(1);
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::setup(*root);
    EXPECT_THAT(sent(), ElementsAre(written(20012)));
    EXPECT_EQ(SetBuffIcon::getById(1), -1);
    SetBuffIcon::addClubTalentSkillIcon();
    for (int id = 16; id > 10; --id) add(id);
    auto& view = *the<BuffIconView>();
    EXPECT_EQ(view.getIconById(15)->position(), (Point{140, 0}));
    EXPECT_EQ(view.getIconById(16)->position(), (Point{0, 35}));
    EXPECT_EQ(the<TalentSkillIcon>()->position(), (Point{35, 35}));

    const auto first = SetBuffIcon::getBuffById(12);
    const auto second = add(12, 2);
    EXPECT_THAT(textsIn(view), ElementsAre("2"));
    SetBuffIcon::removeIcon(first);
    EXPECT_EQ(SetBuffIcon::getById(12), 1);
    SetBuffIcon::removeIcon(second);
    EXPECT_EQ(the<TalentSkillIcon>()->position(), (Point{0, 35}));
    SetBuffIcon::removeClubTalentSkillIcon();
    EXPECT_EQ(view.count(), 5);
}

TEST_F(Buffs, TellOfTheWorldsExperienceAndGiveTheirPicturesBack)
{
    LoggedInGame::table("BuffOutBattleTemplateList.txt", {{318106, 1, "", "", 0, "Double", "sun", "", i8(1)}});
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::removeClubTalentSkillIcon();
    SetBuffIcon::setup(*root);
    add(318106);
    add(318106);
    EXPECT_TRUE(SetBuffIcon::hasWorldEXPBuff());
    EXPECT_EQ(loaders->takeLog(), "p:buff/sun.png p:buff/sun.png");
    add(318106, 0, BuffItemInfo::ENDED);
    add(318106, 0, BuffItemInfo::ENDED);
    EXPECT_FALSE(SetBuffIcon::hasWorldEXPBuff());
    EXPECT_THAT(noticed(), ElementsAre("[addWorldEXPBuff]", "[addWorldEXPBuff]", "[removeWorldEXPBuff]"));
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Buffs, ATipGoesWithItsIcon)
{
    NewTipsUtil::getInstance().addTextKind("clubTalentSkill", [](std::string_view) { return plainTip("bonuses"); });
    SetBuffIcon::setup(*root);
    SetBuffIcon::addClubTalentSkillIcon();
    stage.move(70, 147);
    stage.pass(200);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("bonuses"));
    SetBuffIcon::removeClubTalentSkillIcon();
    EXPECT_THAT(textsIn(tipLayer()), IsEmpty());
}
