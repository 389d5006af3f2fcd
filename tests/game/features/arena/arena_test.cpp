/*
 * Checks the single arena and the duel invitations by feeding server messages in and looking at
 * what comes out. A test calls receive with a message code and its fields, then reads the
 * requests, notices, questions and events through sent, noticed, asked and announced, while data
 * holds what the last watched event carried. Those readers empty what they return, so a call whose
 * result is ignored just discards what the preparation caused. Both fixtures stand on a game with
 * real layers, because the cooldown line and the alert boxes are looked up among shown objects.
 */
#include "game/core/art/MovieManager.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/settings.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/arena/DuelMessages.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/arena/JJClist.h"
#include "game/features/arena/PKType.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/dates.h"
#include "support/FramePackages.h"
#include "support/ShownGame.h"
#include "support/playerRecords.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A game with layers, so that panels have a place to show.
struct OnScreen : StagedGame {
    OnScreen()
    {
        stage->add(root);
        api().layerManager = create<LayerManager>(*root);
        api().movieManagerApi = create<MovieManager>();
        features().run(Moment::init);
        // Assigned after the init features have run, so that whatever they put here gives way to
        // the recording alerts.
        api().alerts = alerts;
    }

    Ref<Container> root = create<Container>();
};

// --- The single arena ---

struct Arena : OnScreen {
    static constexpr int none = 0, free = 1, other = 2; // no VIP, a VIP who clears for free, another VIP

    Arena()
    {
        SceneCDGlobal::setup();
        // Discards anything the setup has sent, so that a test starts with an empty record.
        sent();
        watch(bus::arena(), {"enterJJC", "updateJJCTimes", "clearJJCCD"});
    }

    // Builds one opponent as the server sends it. The id is 1000 plus the rank, so opponent(57)
    // has id 1057 and either number tells which entry a test is looking at. A sex of 1 is read as
    // true and 2 as false.
    static Fields opponent(int rank, int sex = 1)
    {
        return {i64(1000 + rank), "Bia", 30, rank, 5000, 2, sex, i64(11), i64(12), i64(13), 14, 15};
    }
    // Sends the state for rank 12 with empty lists of top players and opponents. The cooldown runs
    // for 300 seconds from the time in the message, so 100 seconds ago leaves 200, and the default
    // of 1000 means that none is running.
    void state(int used, int left, int secondsAgo = 1000)
    {
        receive(13201, 12, used, left, i64(GameTime::currServerTime() - secondsAgo), i16(0), i16(0));
    }
    // Fills the VIP table with one type that has the privilege and one that lacks it. For none the
    // type is still the privileged one and just isVip is false, so code that looked at the type
    // alone would be caught.
    static void become(int vip)
    {
        const auto row = [](int kind, int privilege) {
            return Fields(kind, counting(1, 16), privilege, counting(1, 6));
        };
        table("VipGrowthTemplateList.txt", {row(free, 1), row(other, 0)});
        selfPlayer().vipPlayerInfo = {.type = vip == none ? free : vip, .isVip = vip != none};
    }
    // Returns the arena's entry in the timers panel.
    const SceneCDinfo* line() const
    {
        // The arena's line has id 2, and null means that it isn't shown. The pointer leads into a
        // shown object that a later message may replace, so fetch it again instead of keeping it.
        for (const auto* entry : ShownGame::all<OneSceneCD>(*root))
            if (entry->id() == 2) return &entry->info();
        return nullptr;
    }
    // Needs a line on the screen, because line() is dereferenced unchecked. Receive a state with
    // challenges left first.
    void pressClear() const { Fn(line()->clearCDHandler)(); }
    // Setting 2005 decides whether clearing the cooldown is confirmed first: 1 asks, 0 goes ahead.
    static SettingInfo& asksFirst() { return *game().setting->getById(2005); }

    JJClist& arena = JJClist::inst();
};

TEST_F(Arena, ReadsItsState)
{
    EXPECT_FALSE(arena._list);
    // Four top players are sent, but the one with id 0 and an empty name is dropped, which leaves
    // three.
    const Fields top(i16(4), i64(5), "Ana", 1, 2, i64(0), "", 3, 1, i64(6), "Eva", 2, 2, i64(7), "Ivo", 2, 3);
    receive(13201, 12, 19, 3, i64(loginTime - 100), top, i16(3), opponent(57), opponent(3), opponent(12, 2));

    EXPECT_EQ(std::tuple(arena._selfRank, arena._isChallengeNum, arena._restChallengeNum), std::tuple(12, 19, 3));
    // 19 used and 3 left make 22, two above the daily 20, so two were bought. The last fight was
    // 100 seconds ago, which leaves 200 of the 300 seconds.
    EXPECT_EQ(std::tuple(arena.buytimes, arena._coldTime), std::tuple(2, 200));
    EXPECT_EQ(std::tuple(arena._honorReward, arena._souhunReward), std::tuple(198, 120'000));
    EXPECT_EQ(arena._rankingArr.size(), 3U);
    EXPECT_EQ(arena.getFirst()->name, "Eva");
    EXPECT_EQ(arena.getNo1(2)->id, 6);
    EXPECT_FALSE(arena.getNo1(3));

    const auto& list = arena._list.value();
    ASSERT_EQ(list.size(), 3U);
    // The opponents arrive as 57, 3, 12 and are kept by ascending rank.
    EXPECT_EQ(std::tuple(list[0].ranking, list[1].ranking, list[2].ranking), std::tuple(3, 12, 57));
    const JJCInfo& best = list[0];
    EXPECT_EQ(std::tie(best.id, best.name, best.lv, best.teamFight, best.career), std::tuple(1003, "Bia", 30, 5000, 2));
    EXPECT_EQ(std::tie(best.cloth, best.weapon, best.wing, best.fashionCloth, best.fashionWeapon),
              std::tuple(11, 12, 13, 14, 15));
    EXPECT_TRUE(best.sex && !list[1].sex);

    ASSERT_TRUE(line());
    // Both texts of the line are the same: the key ending in lan0, then challenges left over the
    // total, 3/22.
    EXPECT_THAT(line()->textArr, ElementsAre("qorv.core.data.jjc.JJClist.lan03/22", line()->textArr[0]));
    EXPECT_EQ(std::tuple(line()->time, line()->openNum, line()->moduleId), std::tuple(200, 3, 181));

    // A message that is cut short changes nothing.
    announced();
    // The message promises two opponents and carries one. It has to be read to its end before
    // anything is stored, or rank 1 and an empty ranking would already have replaced the old
    // state.
    EXPECT_THROW(receive(13201, 1, 0, 20, i64(0), i16(0), i16(2), opponent(1)), EndOfData);
    EXPECT_EQ(std::tuple(arena._selfRank, arena._rankingArr.size(), arena._list->size()), std::tuple(12, 3U, 3U));
    EXPECT_THAT(announced(), IsEmpty());

    // Ten seconds after a fight 290 seconds of cooldown would remain, but without a challenge left
    // the line disappears.
    state(20, 0, 10);
    EXPECT_FALSE(line());
}

// The second number fits 40000 + 1200000 / (rank + 3), rounded down: rank 4 gives 40000 + 171428.
// From rank 2 on the first fits 10 + 3000 / (rank + 4), rounded: rank 4 gives 10 + 375, while rank
// 1 has a fixed 1000. Ranks -3 and -4 would make a divisor zero, and adding to INT32_MAX would
// overflow 32 bits, so these stand among the cases.
TEST_F(Arena, RanksEarnByTheirFormula)
{
    const std::pair<int, JJCAward> cases[]{{1, {1000, 340'000}},
                                           {2, {510, 280'000}},
                                           {4, {385, 211'428}},
                                           {12, {198, 120'000}},
                                           {100, {39, 51'650}},
                                           {INT32_MAX, {10, 40'000}},
                                           {0, {}},
                                           {-3, {}},
                                           {-4, {}}};
    for (const auto& [rank, award] : cases) EXPECT_EQ(JJClist::getAwardByRank(rank), award) << rank;
}

// Opening is tied to the request and not to the reply. A reply either opens module 181 or
// announces enterJJC, so the three later replies show up as three events and no second opening.
TEST_F(Arena, OpensOnlyWhenTheLatestRequestWantedIt)
{
    SetModuleUtils::addJJC();
    EXPECT_THAT(sent(), ElementsAre(written(13201)));
    EXPECT_THAT(modules->opened, IsEmpty());
    state(0, 20);
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, 181);
    EXPECT_THAT(announced(), IsEmpty());

    state(0, 20); // nobody has asked for this reply
    SetModuleUtils::addJJC();
    // This later request doesn't want the module, and it overrides the wish of the one just
    // before.
    features().sendFirstRequests(ModuleType::JJC);
    state(0, 20);
    // Without a connection the request can't go out, so it must leave no wish behind for the next
    // reply.
    connection->connected = false;
    SetModuleUtils::addJJC();
    state(0, 20);
    EXPECT_EQ(modules->opened.size(), 1U);
    EXPECT_THAT(announced(), ElementsAre("enterJJC", "enterJJC", "enterJJC"));
}

// Clicking the line sends the same request as addJJC, and the module opens when the reply arrives.
// System 181 has to be open, the map a common one and the icons set up before the click.
TEST_F(Arena, ItsLineLeadsInsideThroughItsIcon)
{
    versionedTable("SystemOpenTemplateList.txt", {{181, "Arena", 4, 0, 0, 0, i64(1), 0, "", ""}});
    SystemOpenTemplateList::addOpenSystem(181);
    MapTemplateList::list().add(900, {.mapId = 900, .type = MapTemplateInfo::MAP_COMMON});
    game().setCurrentMapId(900);
    SetActivityIcon::inst().setup();
    state(0, 20);
    sent();
    Fn(line()->clickHandler)();
    EXPECT_THAT(sent(), ElementsAre(written(13201)));
    state(0, 20);
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, 181);
}

// The clock starts three seconds before midnight and runs for five. All 22 challenges were used,
// so no line was shown; the new day resets them to 0 used and 20 left and brings the line back.
// The count of bought ones stays at 2 but no longer adds to the total, hence 20/20.
TEST_F(Arena, MidnightBringsTheChallengesBack)
{
    const auto midnight = static_cast<int>(localTime(2023, 11, 20).milliseconds / 1000);
    GameTime::synchronise(midnight - 3, true);
    const auto clock = create<GameTime>();
    ticks->addTick(clock.get());
    state(22, 0);
    pass(5000);
    EXPECT_EQ(std::tuple(arena._isChallengeNum, arena._restChallengeNum, arena.buytimes), std::tuple(0, 20, 2));
    ASSERT_TRUE(line());
    EXPECT_EQ(line()->textArr[0], "qorv.core.data.jjc.JJClist.lan020/20");
}

TEST_F(Arena, MidnightBringsNoCooldownBack)
{
    const auto midnight = static_cast<int>(localTime(2023, 11, 20).milliseconds / 1000);
    const auto clock = create<GameTime>();
    ticks->addTick(clock.get());
    // Fights the given number of seconds before midnight, optionally clears the cooldown, then
    // jumps to two seconds before midnight and lets the day turn. Returns the seconds the line
    // got.
    const auto leftAfterMidnight = [&](int waited, bool cleared) {
        GameTime::synchronise(midnight - waited, true);
        state(1, 19, 0);
        if (cleared) receive(13205, 0);
        GameTime::synchronise(midnight - 2, true);
        pass(5000);
        return line()->time;
    };
    EXPECT_EQ(leftAfterMidnight(3600, false), 0);
    EXPECT_EQ(leftAfterMidnight(100, true), 0);
    // A fight 100 seconds before midnight has 200 of its 300 seconds left when the day turns. The
    // tolerance covers the tick at which the turn is noticed.
    EXPECT_NEAR(leftAfterMidnight(100, false), 200, 2);
}

// The price is the remaining time divided by 60 and rounded up: 200 seconds cost 4, 61 cost 2 and
// 60 cost 1.
TEST_F(Arena, TheCooldownCostsAnIngotForEachMinuteBegun)
{
    asksFirst().setData(2005, 1);
    for (const auto& [secondsLeft, price] : {std::pair{200, "4"}, {61, "2"}, {60, "1"}}) {
        state(1, 19, 300 - secondsLeft);
        pressClear();
        EXPECT_THAT(asked(), ElementsAre(std::string("qorv.core.data.jjc.JJClist.lan2<font color='#ffff00'>") + price
                                         + "qorv.core.data.jjc.JJClist.lan1qorv.core.data.jjc.JJClist.lan3"));
    }
    EXPECT_EQ(alerts->shown.back().title, "qorv.core.data.jjc.JJClist.lan4");
    // The second argument is the box's tick, which stops further questions. Cancelling must not
    // store it, so the next press asks again.
    alerts->answer(MAlertFlag::CANCEL, true);

    pressClear();
    asked();
    alerts->answer(MAlertFlag::OK, true);
    EXPECT_THAT(asked(), ElementsAre("qorv.common.isGoingCharge"));
    EXPECT_THAT(sent(), IsEmpty());
    // The purse was too small and nothing was sent, so the tick isn't stored either.
    EXPECT_EQ(asksFirst().param(), 1);

    selfPlayer().userMoney->yuanBao = 1;
    pressClear();
    asked();
    alerts->answer(MAlertFlag::OK, true);
    // Storing the setting may send a message of its own, so the test looks for exactly one
    // clearing request among whatever was sent.
    EXPECT_THAT(sent(), testing::Contains(written(13205, 2)).Times(1));
    EXPECT_EQ(asksFirst().param(), 0);

    // Without the question, the client doesn't compare the price with the purse either. The server does.
    selfPlayer().userMoney->yuanBao = 0;
    pressClear();
    EXPECT_THAT(sent(), ElementsAre(written(13205, 2)));
    EXPECT_THAT(asked(), IsEmpty());
}

// The privileged VIP sends 0 as the way of clearing, where paying sends 2. The other VIP gets
// neither a request nor a question.
TEST_F(Arena, AVipClearsForNothingOrNotAtAll)
{
    state(1, 19, 100);
    become(free);
    pressClear();
    EXPECT_THAT(sent(), ElementsAre(written(13205, 0)));
    become(other);
    pressClear();
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(Arena, RepliesToClearingTheCooldownAreReported)
{
    const std::string key = "qorv.core.socketHandlers.JJC.JJCClearCDSocketHandler.lan";
    state(1, 19, 100);
    announced();
    // None of these four results clears anything: two give a notice, one offers to charge, one is
    // silent, and the line keeps its 200 seconds.
    for (const int result : {1, 2, 3, 4}) receive(13205, result);
    EXPECT_THAT(noticed(), ElementsAre(key + '2', key + '3'));
    EXPECT_THAT(asked(), ElementsAre("qorv.common.isGoingCharge"));
    EXPECT_EQ(line()->time, 200);

    for (const auto& [vip, text] : {std::pair{none, '0'}, {free, '0'}, {other, '1'}}) {
        become(vip);
        receive(13205, 0);
        EXPECT_THAT(noticed(), ElementsAre(key + text));
        EXPECT_THAT(announced(), ElementsAre("clearJJCCD"));
        EXPECT_EQ(line()->time, 0);
    }
}

TEST_F(Arena, BuysChallenges)
{
    JJCBuyTimesSocketHandler::send(5);
    EXPECT_THAT(sent(), ElementsAre(written(13204, 5)));
    for (const int result : {0, 1, 2, 3}) receive(13204, result);
    EXPECT_THAT(announced(), ElementsAre("updateJJCTimes"));
    // The reply holds just a result, so the 5 in the event has to be remembered from the request.
    EXPECT_EQ(data.toInt(), 5);
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.JJC.JJCBuyTimesSocketHandler.lan0"));
    EXPECT_THAT(asked(), ElementsAre("qorv.common.isGoingCharge"));
}

TEST_F(Arena, AFightEndsInAPanel)
{
    const std::string key = "qorv.core.socketHandlers.JJC.JJCAwardsSocketHandler.lan";
    watch(bus::battle(), {"nextCache"});
    // The first text is built around the rank, with 7 between lan0 and lan1. The other two are
    // fixed.
    const std::tuple<int, int, std::string, int> cases[]{
        {7, 2, key + "07" + key + '1', none}, {0, 1, key + '2', other}, {7, 0, key + '3', free}};
    for (const auto& [rank, result, description, vip] : cases) {
        become(vip);
        receive(13203, rank, i8(result), i16(2), 9, 30, 1, 500);
        const auto panel = data.as<PvpBattleResultPanel>();
        ASSERT_TRUE(panel);
        EXPECT_EQ(panel->description, description);
        // Rewards arrive as 9, 1 and are shown by ascending id.
        EXPECT_EQ(panel->rewards(), (RewardList{{1, 500}, {9, 30}}));
        panel->setResult(1);
        EXPECT_THAT(noticed(), IsEmpty());
        // The notice waits until the panel is closed, and the privileged VIP alone gets one.
        panel->onPanelClose();
        EXPECT_EQ(noticed(), vip == free ? Texts{key + '4'} : Texts{});
    }
}

// --- Duels ---

struct Duel : OnScreen {
    Duel()
    {
        // Each map has its type as its id, so setCurrentMapId(13) also means a map of type 13.
        const auto map = [](int type) { return Fields(type, type, type, "", false, true, "", 0, "", 0, 0, false); };
        table("MapTemplateList.txt", {map(1), map(2), map(13)});
        game().setCurrentMapId(1);
    }

    void invite(int64_t inviter = 5) { receive(12701, inviter, "<b>Ana"); }
};

TEST_F(Duel, AnInvitationIsAnswered)
{
    QiecuoInviteHandler::sendInvite(9);
    EXPECT_THAT(sent(), ElementsAre(written(12700, i64(9))));

    for (const auto& [button, reply] : {std::pair{MAlertFlag::ACCEPT, 1}, {MAlertFlag::REFUSE, 0}}) {
        // An id above 32 bits shows that the answer returns the inviter's id at full width. The
        // name is escaped, so its markup is shown as text.
        invite(5'000'000'000);
        EXPECT_THAT(asked(), ElementsAre("qiecuoInvite(&lt;b&gt;Ana)"));
        alerts->answer(button, false);
        EXPECT_THAT(sent(), ElementsAre(written(12702, i64(5'000'000'000), i8(reply))));
    }
    receive(12703, i8(3));
    EXPECT_THAT(noticed(), ElementsAre("qiecuoErrTip_3"));
}

// A busy player isn't asked, and the inviter gets no automatic refusal. An escort blocks the
// question on map type 1 but not on 13, whereas a tower sweep blocks it there as well.
TEST_F(Duel, IsNotOfferedToABusyPlayer)
{
    const auto escort = [] { selfPlayer().transportInfo.quality = 1; };
    const auto sweep = [] {
        game().setTowerInfo(create<TowerInfo>());
        game().towerInfo()->currSweepState = 1;
    };
    const std::tuple<int, Fn, bool> cases[]{{1, [] {}, true},
                                            {2, [] {}, false},
                                            {1, escort, false},
                                            {13, escort, true},
                                            {13, sweep, false},
                                            {1, [] { game().setting->getById(1009)->setData(1009, 1); }, false},
                                            {1, [] { game().godInfo->setIsInRoom(true); }, false},
                                            {1, [&] { modules->there = {183}; }, false},
                                            {1, [&] { modules->there = {171}; }, false}};
    int number = 0;
    for (const auto& [map, arrange, shown] : cases) {
        // Fresh data undoes what the previous case arranged. The open modules live outside it and
        // are cleared separately, and the map has to be chosen again.
        setCurrentData(create<GlobalData>());
        modules->there.clear();
        game().setCurrentMapId(map);
        arrange();
        sent();
        invite();
        EXPECT_EQ(!asked().empty(), shown) << "case " << number++;
        EXPECT_THAT(sent(), IsEmpty());
    }
}

TEST_F(Duel, LapsesAndIsReplacedWithoutAnAnswer)
{
    // Shows real alert boxes in place of the recorded ones, because the countdown on the button
    // and the escape key belong to the box itself.
    struct Boxes : IAlerts {
        Ref<Container> show(AlertOptions options) override { return last = ui::MAlert::show(std::move(options)); }
        Ref<ui::MAlert> last;
    };
    const auto boxes = create<Boxes>();
    api().alerts = boxes;
    const auto caption = [&] { return boxes->last->buttons().back()->labelField()->text(); };

    invite(5);
    const auto first = boxes->last;
    pass(9500);
    EXPECT_EQ(caption(), "Recusar(1)");
    // A new invitation takes the old box off the screen and counts from 10 again instead of going
    // on from 1.
    invite(6);
    EXPECT_FALSE(first->parent());
    EXPECT_EQ(caption(), "Recusar(10)");
    // After exactly ten seconds the box still stands; it goes with the next short step. Lapsing
    // sends nothing, unlike escape below, which counts as a refusal.
    pass(10'000);
    EXPECT_TRUE(boxes->last->parent());
    pass(40);
    EXPECT_FALSE(boxes->last->parent());
    EXPECT_THAT(sent(), IsEmpty());

    invite(7);
    boxes->last->doEscHandler();
    EXPECT_THAT(sent(), ElementsAre(written(12702, i64(7), i8(0))));
}

TEST_F(Duel, ModesOfFightingHaveNames)
{
    EXPECT_EQ(PKType::getModeName(4), "qorv.common.club2");
    // Modes without a name give an empty text, below the range as well as above it.
    EXPECT_EQ(PKType::getModeName(6) + PKType::getModeName(-1), "");
}

} // namespace
