/*
 * The first half makes the player, the bag, the beasts or an activity change and checks which
 * prompts the scene bus then carries. The fixture writes each shown or withdrawn prompt into one
 * string, and reading that string empties it, so an expectation covers what happened since the
 * last reading. The second half presses keys on a test stage and reads back the events and opened
 * modules in the same way. Most tests go on from the state their earlier lines left, so the order
 * of the calls matters.
 */
#include "game/core/clock/GameTime.h"
#include "game/core/common/display.h"
#include "game/core/module/IPanel.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/MentionCacheManager.h"
#include "game/core/service/SharedObjectManager.h"
#include "game/core/service/input/KeyboardManager.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/deploy/KeyboardProxy.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/widgets/ui/panel/dialogs.h"
#include "runtime/base/dates.h"
#include "runtime/controls/ComboBox.h"
#include "runtime/host/TestStage.h"
#include "runtime/storage/Store.h"
#include "runtime/text/TextField.h"
#include "support/ActingGame.h"
#include "support/ShownGame.h"
#include "support/TemporaryFolder.h"

using testing::ElementsAre;

namespace {

struct Prompts : ActingGame {
    Prompts()
    {
        PromptTipUtil::setUp();
        modules->there.insert(1);
        // Copying the sign into the handler is needed because the handler outlives this loop and
        // the list that the loop runs over.
        for (const auto& [type, sign] : {std::pair("prompt_tip", "+"), {"prompt_cancel", "-"}})
            bus::scene().on(type, [this, sign = sign](DataEvent& event) {
                // A prompt with extra data is written as sign, id, colon and data: prompt 10 with
                // data 8 becomes "+10:8". Without data the colon is left out too.
                const Value with = event.data["data"];
                seen += (seen.empty() ? "" : " ") + (sign + event.data["id"].text());
                if (!with.isNothing()) seen += ":" + spelled(with);
            });
    }

    // Returns the prompts since the last call: "+19" was shown, "-19" withdrawn.
    std::string prompts() { return std::exchange(seen, {}); }

    // Since the record is emptied with each call, the result holds what this one change of level
    // caused, plus anything still unread from before.
    std::string reach(int level)
    {
        selfPlayer().updateLevel(level);
        return prompts();
    }

    // Gives the player a beast with one empty slot for a skill.
    static void ownBeast(int id, int level, int value)
    {
        // The fields stand in the order in which the parser reads them, and their widths matter as
        // much as their values. The packet puts a 16-bit count of one in front of the record.
        const Fields beast(i8(id), level, value, 1, 0, 0, 0, 0, 0, i8(0), i8(0), i64(0), i16(1), i8(1), i8(1), 0, 0);
        game().saintBeastInfo->parseData(*create<PackageIn>(packetBytes(1, i16(1), beast)));
    }

    // Prompts are separated by single spaces, in the order in which they came.
    std::string seen;
};

TEST_F(Prompts, WaitForTheSceneInTheirOrder)
{
    modules->there.clear();
    PromptTipUtil::judgeGarden();
    PromptTipUtil::judgeMix(8);
    PromptTipUtil::closeActivity(176);
    PromptTipUtil::judgeGardenLv();
    // With the scene module absent, the end of another module releases nothing. Only the
    // withdrawal of 10 has been heard by then; the withdrawal of 12 waits in the queue like the
    // shown prompts, and keeps its place among them.
    modules->finish(2);
    EXPECT_EQ(prompts(), "-10");
    modules->finish(1);
    EXPECT_EQ(prompts(), "+7 +10:8 -12 +22");
}

TEST_F(Prompts, AppearAtTheirLevels)
{
    systems({{184, 33}});
    selfPlayer().currentPhysical = 200;
    table("MountLevelUpTemplateList.txt", {{3, 100}});
    game().rideInfo->setLev(3);
    selfPlayer().totalAmimaNum = 100;
    // The levels are reached in this order by one player. Prompts 8 and 19 each come at two
    // levels, 19 at 20 and 50, 8 at 45 and 50. The 33 of prompt 11 is the number given to system
    // 184 above.
    const std::pair<int, const char*> cases[]{{12, ""},    {20, "+19 +20"}, {21, ""},      {27, "-21 +21"},
                                              {33, "+11"}, {45, "+8 +23"},  {50, "+19 +8"}};
    for (const auto& [level, expected] : cases) EXPECT_EQ(reach(level), expected) << level;
    EXPECT_EQ(story(), "");
    // After this and the next change, level 20 brings 19 without 20.
    selfPlayer().extraPhysical = 1;
    systems({{31, 99}});
    EXPECT_EQ(reach(20), "+19");
    EXPECT_EQ(reach(30), "");
}

TEST_F(Prompts, TheMountsNeedsAGainOfSpiritThatIsEnough)
{
    table("MountLevelUpTemplateList.txt", {{3, 100}});
    const auto after = [&](int mountLevel, int spirit) {
        // Both values are set for each case, but the gain is measured from the spirit of the case
        // before. So 99 misses the need of 100, 200 meets it, and 150 is enough but is a loss.
        // Mount level 50 has no row in the table, so a gain to 300 brings nothing.
        game().rideInfo->setLev(mountLevel);
        selfPlayer().updataAminaValue(spirit);
        return prompts();
    };
    EXPECT_EQ(after(0, 10), "");
    EXPECT_EQ(after(3, 99), "");
    EXPECT_EQ(after(3, 200), "-21 +21");
    EXPECT_EQ(after(3, 150), "");
    EXPECT_EQ(after(50, 300), "");
}

TEST_F(Prompts, APartnersComesWhenTheReputationPassesItsNeed)
{
    table("PartnerTemplateList.txt", {{1, "Mei", 3, false, 0, 0, 50, counting(1, 25), "", counting(1, 7)}});
    const auto at = [&](int reputation) {
        selfPlayer().updateReputation(reputation);
        return prompts();
    };
    // The need in the table is 50. Going from 49 to 50 passes it, while 51 starts from a
    // reputation that had already passed.
    EXPECT_EQ(at(49), "");
    EXPECT_EQ(at(50), "+9");
    EXPECT_EQ(at(51), "");
    // Dropping to 0 first makes the next step to 50 a passing again, so the lower level is what
    // keeps the prompt away.
    selfPlayer().setLevel(29);
    EXPECT_EQ(at(0), "");
    EXPECT_EQ(at(50), "");
}

TEST_F(Prompts, FullStaminaAtTheLoginIsToldOnceTheVipStateIsKnown)
{
    selfPlayer().currentPhysical = 200;
    PromptTipUtil::loginPhysical();
    EXPECT_EQ(prompts(), "");
    // The second event shows that the waiting check is used up by the first one.
    for (int times = 0; times < 2; ++times) selfPlayer().emit("vipStateChange");
    EXPECT_EQ(prompts(), "+20");
    // Stamina has to fall below 200 before reaching it can be told again.
    selfPlayer().updatePhysical(199);
    EXPECT_EQ(prompts(), "");
    selfPlayer().updatePhysical(200);
    EXPECT_EQ(prompts(), "+20");
}

TEST_F(Prompts, OnlyTheFirstDefeatThatCountsNamesARemedyThatIsOpen)
{
    // Neither call counts: the first comes before a dungeon is set, the second has one but passes
    // 1 instead of 2.
    PromptTipUtil::judgeFight(2);
    game().curDupId = 5;
    PromptTipUtil::judgeFight(1);
    EXPECT_EQ(prompts(), "");

    systems({{111, 99}});
    // The drawn number picks among the remedies open at that level. The same draw of 0.5 gives 3
    // at level 30 and 4 at level 29, so the choice depends on the level as well.
    for (const auto& [level, chance, expected] : {std::tuple(30, 0.3, "+2"), {30, 0.5, "+3"}, {29, 0.5, "+4"}}) {
        const FakeRandom drawn{chance};
        selfPlayer().setLevel(level);
        // The flag outlasts a round. Without this reset the first round would silence the others.
        PromptTipUtil::hasShowBattleLose() = false;
        for (int times = 0; times < 2; ++times) PromptTipUtil::judgeFight(2);
        EXPECT_EQ(prompts(), expected);
    }
}

TEST_F(Prompts, OfActivitiesComeAndGoAndTheGuildWarsWaitsForTheBracket)
{
    // The first ten ids give the ten shown prompts in order, and pairs such as 183 and 1831 share
    // one. Activity 65 adds nothing, whether it opens or closes.
    for (const int id : {176, 183, 1831, 185, 1851, 162, 184, 1872, 1873, 182, 65}) PromptTipUtil::judgeActivity(id);
    for (const int id : {65, 186}) PromptTipUtil::closeActivity(id);
    EXPECT_EQ(prompts(), "+12 +13 +13 +14 +14 +15 +16 +28 +28 +31 -24");

    const auto bracket = [&](int64_t guildId) {
        const auto guild = create<ClubBattleAgainstInfoItem>();
        guild->clubID = guildId;
        game().clubBattleInfo->updateAgainstInfo({{1, guild}});
        return prompts();
    };
    selfPlayer().clubId = 4;
    EXPECT_EQ(bracket(4), "");
    pass(4000);
    // Reading the requests here empties them, so the next expectation sees just the one made by
    // judging activity 186.
    sent();
    PromptTipUtil::judgeActivity(186);
    EXPECT_THAT(sent(), ElementsAre(written(21100)));
    EXPECT_EQ(bracket(4), "+24");
    EXPECT_EQ(bracket(4), "");
    PromptTipUtil::judgeActivity(186);
    // Judging 186 shows nothing by itself. The bracket that follows decides, and this one names
    // guild 3 while the player belongs to guild 4.
    EXPECT_EQ(bracket(3), "");
}

TEST_F(Prompts, TheEveningsComesOnceADay)
{
    const auto serverClock = create<GameTime>();
    ticks->addTick(serverClock.get());
    for (const int day : {6, 7}) {
        // The clock takes seconds and starts three seconds before 18:00. Two seconds later it is
        // still 17:59:59, and the following seventy run to 18:01:09, long enough to reveal a
        // repeated prompt.
        GameTime::synchronise(toInt32(localTime(2024, 5, day, 17, 59, 57).milliseconds / 1000));
        pass(2000);
        EXPECT_EQ(prompts(), "");
        pass(70'000);
        EXPECT_EQ(prompts(), "+18");
    }
}

TEST_F(Prompts, RefiningIsJudgedWhenItsMaterialGrows)
{
    table("GemRefineList.txt", {{1, 0, 10}});
    const auto holding = [&](int count) {
        put(463251, 0, count);
        return prompts();
    };
    EXPECT_EQ(holding(20), ""); // the server hasn't sent the state yet
    game().gemRefineInfo->setData(0, 4);
    // Going from 20 to 4 is no growth, so nothing is judged.
    EXPECT_EQ(holding(4), "");
    // The state holds 4 and the row needs 10. With 5 more that makes 9, so the old prompt is
    // withdrawn and none follows; with 6 it makes 10 and the prompt returns.
    EXPECT_EQ(holding(5), "-25");
    EXPECT_EQ(holding(6), "-25 +25");
    EXPECT_EQ(holding(6), "");
}

TEST_F(Prompts, ANewBookThatABeastCanLearnUnlessAModuleHushesIt)
{
    // The skill that the books teach is number 7, for beast 2.
    table("SkillTemplateList.txt", {{701, 7, 0, "", "", 1, 0, 2, "", "", "", "", "", "", "", 0, 0, 0}});
    addKind({.id = 1, .subCategory = 61});
    // Beast 1 can't learn the skill, so the book put down next stays unannounced until beast 2
    // arrives.
    ownBeast(1, 1, 0);
    put(1, 0);
    EXPECT_EQ(prompts(), "");
    ownBeast(2, 1, 0);
    for (int times = 0; times < 2; ++times) PromptTipUtil::judgeSBSkillBookAll();
    EXPECT_EQ(prompts(), "+29:item1000");

    // The flag hushes one book: the one at place 1 passes silently and the one at place 2 is told.
    MentionCacheManager::setLoginCache("SB_SKILL_DEL", true);
    put(1, 1);
    put(1, 2);
    put(1, 2, 5); // more of the same book, in the same place
    EXPECT_EQ(prompts(), "+29:item1002");
}

TEST_F(Prompts, EachBeastsGrowthOnceWhenTheFoodIsEnough)
{
    const auto step = [](int beast) { return Fields(1, beast, "", 0, "", 5, 0, 0, 0, 0); }; // up to level 5
    table("SabeastUpgradeList.txt", {step(1), step(2), step(3)});
    table("SabeastGrowthList.txt", {{5, 1, 0, 100, ""}, {6, 2, 0, 100, ""}, {6, 3, 0, 100, ""}});
    ownBeast(1, 4, 5);
    ownBeast(2, 5, 5);
    ownBeast(3, 5, 90);
    // Each amount is still too small. One more of 321101 is enough for beast 1 and one more of
    // 321102 for beast 2, while beast 3 gets no prompt even with 99 of its food.
    put(321101, 0, 9);
    put(321102, 1, 8);
    put(321103, 2, 99);
    EXPECT_EQ(prompts(), "");
    put(321101, 0, 10);
    put(321102, 1, 9);
    // A further gain for beast 1 must not repeat its prompt.
    put(321101, 0, 11);
    EXPECT_EQ(prompts(), "+30:{id=1} +30:{id=2}");
}

// --- Shortcuts ---

struct Keys : ShownGame {
    Keys()
    {
        // The stored settings are pointed at a temporary folder before anything else in this body
        // runs.
        Store::setFolder(folder.path);
        api().moduleManager = modules;
        api().quickTips = tips;
        api().keyboardApi = create<KeyboardManager>();
        KeyboardProxy::setup();
        // An event is noted as its type followed directly by its data, so "sit" with false reads
        // "sitfalse".
        for (const char* type : {"sit", "applySkillBar", "targetChange", "battleConsole", "showBigMapPanel"})
            bus::scene().on(type, [this](DataEvent& event) { heard += event.type().text() + event.data.text() + " "; });
        bus::common().on("DownPress", [this] { heard += "down "; });
    }

    // Returns the events and then the modules that the keys have caused.
    std::string press(std::initializer_list<int> codes)
    {
        for (const int code : codes) stage.key(code);
        // Modules are added after the events, whatever the real order was. Taking the list out of
        // the fake keeps an opening from being reported twice.
        for (const auto& [id, data] : std::exchange(modules->opened, {})) heard += std::to_string(id) + " ";
        return std::exchange(heard, {});
    }

    TemporaryFolder folder;
    Ref<FakeModules> modules = create<FakeModules>();
    Ref<FakeTips> tips = create<FakeTips>();
    std::string heard;
};

TEST_F(Keys, OpenFeaturesAndFireSkills)
{
    EXPECT_EQ(press({'B', 'C', 'E', 'F', 'G', 'J', 'K', 'L', 'N', 'P', 'S', 'V', 'Z'}),
              "53 22 84 82 141 132 7 14 83 91 12 ");
    // A digit fires the slot one below it: '1' gives 0 and '8' gives 7, and 7 on the number pad,
    // code 103, gives 6. Digits 0 and 9 fire nothing on either part of the keyboard.
    EXPECT_EQ(press({'0', '1', '8', '9', 96, 103, 105, 40, 'M'}),
              "applySkillBar0 applySkillBar7 applySkillBar6 down showBigMapPanel ");

    ActingGame::systems({{103, 99}});
    selfPlayer().setLevel(14);
    // K stays silent for its closed system, while D explains itself: the single tip names level
    // 15.
    EXPECT_EQ(press({'K', 'D'}), "");
    EXPECT_THAT(tips->shown, ElementsAre("[lan0]15[lan1]"));
    selfPlayer().setLevel(15);
    EXPECT_EQ(press({'D'}), "sitfalse ");
}

TEST_F(Keys, AHeldKeyActsOnceAndTwoOfThemMakeTheConsole)
{
    // These keys go down without coming up, unlike those of press(). Three downs of B open module
    // 53 once.
    for (const int code : {66, 66, 66, 17}) stage->input().keyDown(code);
    EXPECT_EQ(press({192}), "targetChange 53 ");
    stage->input().keyDown(96);
    // The console needs both 17 and 96 held when 192 is pressed. Releasing 17 is enough to lose
    // it.
    EXPECT_EQ(press({192}), "targetChange battleConsole ");
    stage->input().keyUp(17);
    EXPECT_EQ(press({192}), "targetChange ");
}

TEST_F(Keys, LockShieldAndInputFieldsKeepThemOff)
{
    // The shield stops the keys that open modules or the map but leaves 40 and the skills. The
    // lock below also stops 40, and the skills still fire.
    KeyboardProxy::setShieldFunctionKeys(true);
    EXPECT_EQ(press({'B', 'M', 40, '1'}), "down applySkillBar0 ");
    KeyboardProxy::setLockKeyBoard(true);
    EXPECT_EQ(press({'B', 40, '1'}), "applySkillBar0 ");
    KeyboardProxy::setup();

    const auto typed = shown(create<TextField>()), read = shown(create<TextField>(), 200);
    typed->setInput(true);
    // The click gives the editable field the focus, so its keys count as typing.
    stage.click(10, 10);
    EXPECT_EQ(press({'B', '1'}), "");
    // One click lands on the field that takes no input, the other far beyond it. Each round
    // focuses the editable field again first, so the second click is what frees the keys.
    for (const int x : {210, 600}) {
        stage.click(10, 10);
        stage.click(x, 10);
        EXPECT_EQ(press({'B'}), "53 ");
    }
}

TEST_F(Keys, AFocusGivenDuringAClickStays)
{
    int answer = 0;
    const auto sell = shown(create<Container>());
    // An empty container has nothing to click on, so it gets a square that holds the point 10,10.
    hitArea(sell->graphics(), {0, 0, 20, 20});
    sell->on(ev::click, [&] {
        ui::WarningMAler::show(
            {.matchStr = Texts{"Y"}, .closeHandler = [&](CloseResult result) { answer = result.detail; }});
    });
    // The dialog opens while this click is still being handled. Typing reaches its field only if
    // the rest of the click doesn't take the focus away.
    stage.click(10, 10);
    stage.type("Y");
    stage.key(key::enter);
    EXPECT_EQ(answer, ui::WarningMAler::OK);

    const auto box = shown(create<ComboBox>(), 0, 100);
    box->addItem("a");
    stage.frame();
    stage.click(10, 110);
    EXPECT_TRUE(box->isOpen());
}

TEST_F(Keys, EscReachesTheTopmostPanelUnlessLocked)
{
    struct Panel : Container, IPanel {
        void doEscHandler() override { ++escapes; }
        void disposeWithEffect(bool) override {}
        void dispose() override {}
        int escapes = 0;
    };
    // The panel added last lies on top, so it alone hears the first Esc. Its count staying at 1
    // shows that the second one was stopped by the lock.
    const auto lower = shown(create<Panel>()), upper = shown(create<Panel>());
    press({27});
    KeyboardProxy::setLockKeyBoard(true);
    press({27});
    EXPECT_EQ(lower->escapes, 0);
    EXPECT_EQ(upper->escapes, 1);
}

TEST_F(Keys, F8TurnsEachKindOfFigureRound)
{
    auto& flags = SharedObjectManager::instance();
    // One flag starts the other way round, which tells turning each flag from setting all of them
    // to one value.
    flags.setHidePartner(true);
    press({119});
    EXPECT_THAT((std::array{flags.hidePlayer.value, flags.hidePartner.value, flags.hideCar.value, flags.hideBfCar.value,
                            flags.hideDLCar.value}),
                ElementsAre(true, false, true, true, true));
}

} // namespace
