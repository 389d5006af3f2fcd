/*
 * Tests the roles of a scene as records and as views. A record walks along its path frame by
 * frame, announces each stage of the walk, and for the player's own role also reports the way to
 * the server; an Actor shows the record with a puppet in place of a real figure. The fixture logs
 * a player in and holds one record and its view, and tests that need another kind of role replace
 * them or build their own. Further tests cover life, names, quest marks, the states that forbid
 * walking, and the bubble, name and disposal of the view.
 */
#include "SceneTest.h"
#include "game/core/module/ModuleType.h"
#include "game/features/battlefield/BattleFieldInfo.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/buffs.h"
#include "game/world/battle/BaseCharacterAction.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/objects/DoubleSitChecker.h"
#include "game/world/scene/objects/Role.h"
#include "game/world/scene/objects/roleInfos.h"
#include "game/world/scene/objects/walking.h"
#include "runtime/text/TextField.h"
#include "support/questRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A figure without graphics. It remembers the direction it was given and whether it was disposed,
// and its top edge can be set, which is what the tests of the view look at.
struct Puppet : ICharacter {
    ICharacterInfo* characterInfo() const override { return nullptr; }
    void show(int) override {}
    void doAction(const Ref<CharacterActionInfo>&) override {}
    CharacterActionInfo* currentAction() const override { return nullptr; }
    void updateDir(int to) override { facing = to; }
    int dir() const override { return facing; }
    void setFrame(int) override {}
    void setFigureVisible(bool) override {}
    int currentX() const override { return 0; }
    int currentY() const override { return top; }
    void pauseAction() override {}
    void resumeAction() override {}
    bool getIsAlpha(double, double) const override { return true; }
    void setMouseEnabeld(bool) override {}
    void dispose() override { disposed = true; }

    int facing = 0;
    int top = -120;
    bool disposed = false;
};

struct Actor : Role {
    using Role::nick_;
    using Role::Role;
    using Role::setNickText;

    // The puppet is a member of the derived class and is created only after the Role part, so this
    // must run after construction. It is in place before the base method is called, so that the
    // base finds a figure to work with.
    void newCharacter() override
    {
        character_ = puppet;
        add(puppet);
        Role::newCharacter();
    }

    Ref<Puppet> puppet = create<Puppet>();
};

struct Roles : LoggedInGame {
    // The role is placed at (0, 0) on purpose, because one that was never placed would begin at
    // its first waypoint instead. Each role gets a walk action of its own.
    static Ref<BaseScenePlayerInfo> player(int64_t userId, const std::string& platform = "")
    {
        const auto record = create<FigurePlayerInfo>();
        record->userId = userId;
        record->platform = platform;
        auto info = create<BaseScenePlayerInfo>(record, create<CharacterWalkActionII>());
        info->setScenePos(0, 0);
        return info;
    }

    // Returns where the role stands after each frame.
    WalkPath walk(const std::vector<int>& frames)
    {
        WalkPath places;
        for (const int milliseconds : frames) {
            frame(milliseconds);
            places.push_back(self->scenePos());
        }
        return places;
    }
    // Builds the expected message with the map that is current at the time of the call, so the map
    // has to be set before.
    static auto report(int x, int y, int index) { return written(12011, game().currentMapId(), x, y, i16(index)); }

    Ref<BaseScenePlayerInfo> self = player(selfId);
    // Declared after the record, since it is created from it. A test that replaces the record
    // alone leaves this view with the old one.
    Ref<Actor> view = create<Actor>(self);
};

// --- Walking ---

TEST_F(Roles, AWalkGoesByWholePixelsAndCatchesUpLongFrames)
{
    // A frame of 40 ms is worth 6 pixels. In the second case each step is (3.6, 4.8), and the
    // fractions add up unseen: (7.2, 9.6) is shown as (7, 9) and (10.8, 14.4) as (10, 14). In the
    // third, 56 ms give 8.4 and 120 ms another 18, while the short frame of 20 ms still counts as
    // a full step of 6. In the last, the step ends at the waypoint, and the 4 pixels left over are
    // not carried round the corner.
    const struct {
        WalkPath path;
        std::vector<int> frames;
        WalkPath places;
    } cases[] = {{{{20, 0}}, {40, 40, 40, 40, 40}, {{6, 0}, {12, 0}, {18, 0}, {20, 0}, {20, 0}}},
                 {{{30, 40}}, {40, 40, 40, 40}, {{3, 4}, {7, 9}, {10, 14}, {14, 19}}},
                 {{{900, 0}}, {56, 120, 20}, {{8, 0}, {26, 0}, {32, 0}}},
                 {{{8, 0}, {8, 50}}, {40, 40, 40}, {{6, 0}, {8, 0}, {8, 6}}}};
    for (const auto& [path, frames, places] : cases) {
        self = player(1);
        self->setPath(path);
        EXPECT_EQ(walk(frames), places);
    }
    EXPECT_THAT(sent(), IsEmpty()) << "others walk in silence";
}

TEST_F(Roles, ThePlayerReportsEvery160PixelsAndAtTheEnd)
{
    game().setCurrentMapId(100);
    self->setPath(WalkPath{{300, 0}, {400, 0}});
    pass(3000);
    // With steps of 6 the limit of 160 is first passed after 27 steps, at 162, and again at 324.
    // The index tells the stretch of the path, which is 1 beyond x 300. The end is reported
    // whatever the distance.
    EXPECT_THAT(sent(), ElementsAre(report(162, 0, 0), report(324, 0, 1), report(400, 0, 1)));

    // Since the last report 72 pixels have been counted, without the last step of the walk.
    self->setPath(WalkPath{{900, 0}});
    // These are 15 frames, or 90 pixels. Together with the 72 already counted they make 162, so
    // the report comes at 490 and not at 562.
    pass(600);
    EXPECT_THAT(sent(), ElementsAre(report(490, 0, 0)));
}

TEST_F(Roles, AFighterNeverReports)
{
    // Has the id and the type of the player, so the battle flag is the only thing that can keep it
    // silent.
    struct Fighter : BaseRoleInfo {
        Fighter() : BaseRoleInfo(create<CharacterWalkActionII>()) { isBattleRole_ = true; }
        int64_t getObjId() const override { return selfId; }
        int getObjType() const override { return MapElementType::PLAYER; }
    };
    const auto fighter = create<Fighter>();
    fighter->setScenePos(0, 0);
    fighter->setPath(WalkPath{{200, 0}});
    pass(2000);
    EXPECT_EQ(fighter->sceneX(), 200);
    EXPECT_THAT(sent(), IsEmpty());
}

// A role counts as the player only if type, id and platform all match. The walk of 20 pixels is
// too short for a report on the way, so one message at its end is all that the player sends.
TEST_F(Roles, ThePlayersIdAloneDoesNotMakeThePlayer)
{
    struct Monster : BaseRoleInfo {
        Monster() : BaseRoleInfo(create<CharacterWalkActionII>()) {}
        int64_t getObjId() const override { return selfId; }
        int getObjType() const override { return MapElementType::MONSTER; }
    };
    selfPlayer().platform = "here";
    const auto namedLater = player(selfId);
    // Set on the role after creation and not in its record, so the platform has to be compared
    // anew and not just once when the role is made.
    namedLater->platform = "there";
    const std::pair<Ref<BaseRoleInfo>, size_t> cases[] = {
        {create<Monster>(), 0}, {player(selfId, "there"), 0}, {namedLater, 0}, {player(selfId, "here"), 1}};
    for (const auto& [role, reports] : cases) {
        role->setScenePos(0, 0);
        role->setPath(WalkPath{{20, 0}});
        pass(200);
        EXPECT_EQ(sent().size(), reports) << role->platform;
    }
    EXPECT_FALSE(player(selfId, "there")->isSame(&selfPlayer()));
    EXPECT_TRUE(player(selfId, "here")->isSame(&selfPlayer()));
}

// The first waypoint takes the place of the position that was never set, and the walk leads on
// from there.
TEST_F(Roles, ARoleThatWasNeverPlacedBeginsAtItsFirstWaypoint)
{
    const auto role = create<BaseRoleInfo>(create<CharacterWalkActionII>());
    role->setPath(WalkPath{{10, 10}, {20, 10}});
    pass(200);
    EXPECT_EQ(role->scenePos(), (Point{20, 10}));
}

TEST_F(Roles, TheEndOfAWalkComesInItsOrder)
{
    watch(*self, {"walkStart", "doWalkAction", "dirUpdate", "move", "walkComplete", "moveTypeUpdate"});
    Texts beforeCallback;
    // The callback empties the list of events when it runs. What it takes came before it, and what
    // is left for the later check came after it.
    self->setPath(
        WalkPath{{0, 4}, {-4, 4}}, [&] { beforeCallback = announced(); }, 30);
    EXPECT_THAT(announced(), ElementsAre("moveTypeUpdate", "walkStart", "dirUpdate"));
    EXPECT_EQ(view->dir(), DirectType::BOTTOM);

    // This frame is worth two steps, enough for both waypoints with the turn to the left between
    // them, and still there is just one move event.
    frame(80);
    EXPECT_THAT(beforeCallback, ElementsAre("doWalkAction", "dirUpdate", "move"));
    EXPECT_THAT(announced(), ElementsAre("moveTypeUpdate", "walkComplete"));
    EXPECT_EQ(view->dir(), DirectType::LEFT);
    EXPECT_FALSE(self->path);
    EXPECT_EQ(self->moveType(), MoveType::STAND);
}

// Both calls run their callback although neither brings a way to walk. Without a path the role
// goes on to x 6, and with an empty one it stays there. The callback of the first path is dropped
// and must not run at its end.
TEST_F(Roles, NoPathLeavesAWalkAloneAndAnEmptyOneEndsIt)
{
    int calls = 0;
    self->setPath(WalkPath{{100, 0}}, [] { ADD_FAILURE() << "the callback of a replaced path"; });
    self->setPath(std::nullopt, [&] { ++calls; });
    EXPECT_THAT(walk({40}), ElementsAre(Point{6, 0}));
    self->setPath(WalkPath{}, [&] { ++calls; });
    EXPECT_EQ(calls, 2);
    EXPECT_THAT(walk({40}), ElementsAre(Point{6, 0}));
}

// The position (50, 0) lies on the way from the first waypoint to the second, so the role goes
// straight on to 56. With true as the last argument it makes for the first waypoint after all, and
// one step leads back to 50.
TEST_F(Roles, WhoStandsOnThePathDoesNotGoBackToItsStart)
{
    self->setScenePos(50, 0);
    const WalkPath path{{0, 0}, {100, 0}};
    self->setPath(path);
    EXPECT_THAT(walk({40}), ElementsAre(Point{56, 0}));
    self->setPath(path, {}, 0, true);
    EXPECT_THAT(walk({40}), ElementsAre(Point{50, 0}));
}

TEST_F(Roles, ForbiddingThePlayerToWalkStopsItWithoutAWord)
{
    // The ban is set on the player's data, and this is how it finds the role that has to stop.
    game().selfScenePlayer = view;
    self->setPath(WalkPath{{100, 0}}, [] { ADD_FAILURE(); });
    frame();
    selfPlayer().setCanWalk(false);
    // The long second frame would be enough to reach the goal, but the role stays at 6, and
    // neither the callback nor a report follows.
    EXPECT_THAT(walk({40, 4000}), ElementsAre(Point{6, 0}, Point{6, 0}));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Roles, AVerySlowWalkerDoesNotMissItsGoal)
{
    // Eleven goals in different directions, each counted from where the last walk ended, so a walk
    // that stopped short would fail at once and not shift the next one.
    for (int y = 1; y < 12; ++y) {
        const Point goal = self->scenePos() + Point{7, 1.0 * y};
        self->setSpeed(0.3);
        self->setPath(WalkPath{goal});
        pass(4000);
        EXPECT_EQ(self->scenePos(), goal);
    }
}

// The goal is only 4 pixels away, so the first step is also the last. The new path arrives inside
// its move event, and the end of the old walk must not wipe it out.
TEST_F(Roles, APathGivenInTheLastStepIsWalked)
{
    self->once("move", [&] { self->setPath(WalkPath{{4, 60}}); });
    self->setPath(WalkPath{{4, 0}});
    pass(1000);
    EXPECT_EQ(self->scenePos(), (Point{4, 60}));
}

// Nothing but the walk itself may keep the role alive while it announces its events. The listener
// gives up the view and disposes it in the middle of the event, and afterwards neither object may
// exist and the action may no longer be ticking.
TEST_F(Roles, ARoleMayBeDisposedInAnyEventOfItsWalkAndLeavesNothingBehind)
{
    for (const char* type : {"walkStart", "doWalkAction", "dirUpdate", "move", "walkComplete"}) {
        // Kept by the test so that its address is still valid when the ticks are asked about it.
        const auto action = create<CharacterWalkActionII>();
        auto info = create<BaseRoleInfo>(action);
        auto actor = create<Actor>(info);
        const Weak<BaseRoleInfo> weakInfo = info;
        const Weak<Actor> weakActor = actor;
        info->setScenePos(0, 0);
        info->once(type, [&] { std::exchange(actor, nullptr)->dispose(); });
        // The record is handed over as a temporary that lives until setPath returns, which covers
        // events sent from within the call. The first waypoint is the role's own position, and
        // true keeps it in the path.
        std::exchange(info, nullptr)->setPath(WalkPath{{0, 0}, {5, 0}}, {}, 0, true);
        pass(200);
        EXPECT_FALSE(weakInfo || weakActor) << type;
        EXPECT_FALSE(ticks->inTick(action.get())) << type;
    }
}

TEST_F(Roles, TheSimulatorWalksEverySecondFrame)
{
    const auto simulator = create<CharacterWalkComulator>();
    simulator->config({{5, 5}});
    simulator->start();
    frame();
    EXPECT_EQ(simulator->currentPos(), (Point{5, 5}));

    simulator->config({{0, 0}, {40, 0}});
    std::vector<double> places;
    for (int i = 0; i < 7; ++i) {
        frame();
        places.push_back(simulator->currentPos().x);
    }
    // The position changes on every second frame, by 12 pixels at a time, and stops at 40 instead
    // of running on to 42.
    EXPECT_THAT(places, ElementsAre(18, 18, 30, 30, 40, 40, 40));

    simulator->config({{0, 0}, {400, 0}});
    // A single point only moves the simulator and leaves the earlier waypoint (400, 0) in force.
    // Two frames later it has come 12 pixels nearer: -100 + 12 = -88.
    simulator->config({{400, -100}});
    pass(80);
    EXPECT_EQ(simulator->currentPos(), (Point{400, -88})) << "on to its waypoint, from where it was put";
}

// --- The record ---

TEST_F(Roles, LifeMayExceed32Bits)
{
    // The total has to be set first, because the current value is bounded by it: 7e9 becomes 6e9.
    self->setTotalHp(6e9);
    self->setCurrentHp(7e9);
    EXPECT_EQ(self->currentHp(), 6e9);
    self->setCurrentHp(4e9);
    // 4e9 of 6e9 is 66.67 percent, and the fraction is cut off.
    EXPECT_EQ(self->getHpPercent(), 66);
    self->updateHP(29, 100);
    // Guards the order of the calculation: 0.29 * 100 comes out just below 29 in floating point
    // and would be cut to 28.
    EXPECT_EQ(self->getHpPercent(), 29);
    // A total of zero must give 0 percent and not a division by zero.
    self->updateHP(5, 0);
    EXPECT_EQ(self->getHpPercent(), 0);
}

// The totals have to change before the current values. Life of 150 would be cut to the old total
// of 10 otherwise, while 80 is bounded by the new total of 50.
TEST_F(Roles, ANewLevelBoundsByTheNewTotals)
{
    self->updateHP(10, 10);
    watch(*self, {"totalHpUpdate", "totalMpUpdate", "infoUpdate", "upgrade"});
    self->doUpgrade(9, 200, 50, 150, 80);
    EXPECT_EQ(std::tuple(self->getLevel(), self->currentHp(), self->currentPhysical()), std::tuple(9, 150, 50));
    EXPECT_THAT(announced(), ElementsAre("totalHpUpdate", "totalMpUpdate", "infoUpdate", "infoUpdate", "upgrade"));
}

TEST_F(Roles, ARemovedBuffIsAnnouncedOnce)
{
    auto buff = create<BuffItemInfo>();
    buff->templateId = 4;
    // The record gets the only reference, so the buff that comes with the announcement must be
    // kept alive beyond its removal from the record.
    self->addBuff(std::exchange(buff, nullptr));
    watch(*self, {"removeBuff"});
    self->removeBuff(4);
    self->removeBuff(4);
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(data.as<BuffItemInfo>()->templateId, 4);
    EXPECT_FALSE(self->getBuff(4));
}

TEST_F(Roles, ANameTellsServerAndOperatorWhereTheyMeet)
{
    table("MapTemplateList.txt", {mapRow(1, 1), mapRow(4, 4), mapRow(12, 12), mapRow(15, 15)});
    self->info->nick = "Ana";
    self->info->platform = "op";
    game().battleFieldInfo = create<BattleFieldInfo>();
    modules->there.insert(ModuleType::GODS_BATTLE_FIELD);
    // Site S7 contributes the 7, followed by the text key as it stands. The opening bracket is
    // left out here because the operator may come between it and the server.
    const std::string server = "7qorv.common.serverShort]Ana";
    // Each map heeds its own flag: 4 follows the battlefield record and 15 the module, and the
    // other flag is set the opposite way to show that it is ignored. On map 12 the server appears
    // without the operator, and without a site the name stays plain.
    const std::tuple<int, const char*, bool, bool, std::string> cases[] = {{1, "S7", true, true, "Ana"},
                                                                           {4, "S7", false, true, "Ana"},
                                                                           {4, "S7", true, false, "[op-" + server},
                                                                           {12, "S7", false, false, "[" + server},
                                                                           {12, "", false, false, "Ana"},
                                                                           {15, "S7", true, false, "Ana"},
                                                                           {15, "S7", false, true, "[op-" + server}};
    for (const auto& [mapId, site, mixedField, mixedGods, name] : cases) {
        game().setCurrentMapId(mapId);
        self->info->setSite(site);
        game().battleFieldInfo->isMixPlatform = mixedField;
        modules->module->data->set("isMixPlatform", mixedGods);
        EXPECT_EQ(self->getName(), name) << mapId;
    }
}

TEST_F(Roles, AnNpcShowsItsMostUrgentQuest)
{
    // The NPC takes back the quests 1 and 2. It offers quest 5 after quest 3, and quest 6 after quest 4.
    questTable({{.id = 1, .to = 1},
                {.id = 2, .to = 1},
                {.id = 3},
                {.id = 4},
                {.id = 5, .type = 2, .from = 1, .after = 3},
                {.id = 6, .from = 1, .after = 4}});
    table("NpcTemplateList.txt", {npcRow(1, 100, 0, 0)});
    const auto npc = create<NpcRoleInfo>(NpcTemplateList::getNpc(1));

    const Fields done = questRecord(1, 4), begun = questRecord(2, 3), side = questRecord(3, 5),
                 main = questRecord(4, 5);
    // Each list starts with the number of records in it. The begun quest alone gives 3, finishing
    // quest 3 besides gives 2, and a quest ready to be handed in outranks both with 1.
    const std::pair<Fields, int> cases[] = {{{i16(3), done, begun, main}, 1},
                                            {{i16(1), begun}, 3},
                                            {{i16(2), begun, side}, 2},
                                            {{i16(3), begun, side, main}, 4},
                                            {{i16(1), main}, 0}};
    for (const auto& [quests, mark] : cases) {
        receive(24007, quests);
        // The mark is worked out again on this call, so it has to follow the new records.
        npc->checkNotSubmitTask();
        EXPECT_EQ(npc->taskState(), mark);
    }
}

// --- States ---

TEST_F(Roles, AWeddingOrAnActKeepsARoleFromWalking)
{
    auto& state = *self->state;
    watch(state, {"stateChange"});
    state.setState(9);
    EXPECT_TRUE(self->getIsCommon() && !self->getCanWalk());
    state.setMarrying(true);
    state.setMarryParading(false);
    EXPECT_FALSE(self->getCanWalk());
    state.setMarrying(false);
    state.setCollecting(true);
    state.setCommon(true);
    EXPECT_TRUE(self->getCanWalk());
    EXPECT_EQ(announced().size(), 1U);
}

TEST_F(Roles, AnArrivalIsOnlyTakenDuringAnAutomaticWalk)
{
    auto& state = *self->state;
    watch(state, {"clientStateChange"});
    std::vector<size_t> arguments;
    const auto arrive = [&](const std::vector<Value>& given) { arguments.push_back(given.size()); };
    selfPlayer().setCanWalk(false);
    state.setFindPath(true);
    state.setCallBack(arrive);
    // The automatic walk was refused because the player cannot walk, so this must not call back. A
    // call would show up below as a 0 in front of the 2.
    state.executeCallBack();
    EXPECT_THAT(announced(), IsEmpty());

    selfPlayer().setCanWalk(true);
    state.setFindPath(true);
    for (const auto& [first, second] : {std::pair<Value, Value>{1, 2}, {1, {}}, {{}, 2}}) {
        state.setCallBack(arrive, first, second);
        state.executeCallBack();
    }
    // The arguments end at the first empty value: a second one given without a first is not passed
    // on.
    EXPECT_THAT(arguments, ElementsAre(2, 1, 0));
    EXPECT_EQ(announced().size(), 1U);

    // Given false as its second argument, the call neither ends the automatic walk nor announces
    // anything.
    state.setFindPath(false, false);
    state.executeCallBack();
    EXPECT_TRUE(state.getFindPath());
    EXPECT_THAT(announced(), IsEmpty());
}

// All obstacles but the levels are set up at the start and then cleared one after the other, so
// each answer shows which check comes first. At 14 against 10 both levels are too low, and the
// player's own is named.
TEST_F(Roles, SittingTogetherNamesTheFirstObstacle)
{
    const auto obstacle = [](int level = 99) {
        return replaceFirst(DoubleSitChecker::check(level), "qorv.core.data.sit.DoubleSitChecker.", "");
    };
    table("MapTemplateList.txt", {mapRow(1, 1)});
    // The test and the game share this object, so later changes to it count for the next check.
    const auto parade = game().marryInfo->marryWeedingParadeSceneInfo = create<MarryWeddingParadeSceneInfo>();
    parade->stage = 2;
    parade->brideId = selfId;
    parade->isBrideReady = parade->isGroomReady = true;
    modules->there = {ModuleType::JJC, ModuleType::TOWER};

    selfPlayer().setLevel(14);
    EXPECT_EQ(obstacle(10), "lan0");
    selfPlayer().setLevel(15);
    EXPECT_EQ(obstacle(14), "lan1");
    EXPECT_EQ(obstacle(), "lan2");
    game().setCurrentMapId(1);
    EXPECT_EQ(obstacle(), "lan3");
    modules->there.erase(ModuleType::JJC);
    EXPECT_EQ(obstacle(), "lan4");
    parade->brideId = 1;
    EXPECT_EQ(obstacle(), "");
    // The tower module was there all along without being in the way. It becomes an obstacle only
    // when its panel is on.
    modules->module->data->set("isTowerPanelOn", true);
    EXPECT_EQ(obstacle(), "lan3");
}

// --- The view ---

TEST_F(Roles, OnlyItsRecordTurnsAWalkingRole)
{
    self->setPath(WalkPath{{100, 0}});
    // During a walk the record decides the direction, so a direct call on the view is ignored and
    // it keeps facing right.
    view->updateDir(3);
    EXPECT_EQ(view->dir(), 1);
    self->updateDir(3);
    EXPECT_EQ(view->dir(), 3);
    EXPECT_EQ(create<Actor>(player(1))->dir(), 0);

    const auto facingLeft = player(2);
    // Set before the view exists, so no event tells it; the view has to read the direction when it
    // is created.
    facingLeft->dir = 5;
    EXPECT_EQ(create<Actor>(facingLeft)->dir(), 5);
}

TEST_F(Roles, TheNameIsPlainTextCentredOverTheHead)
{
    view->setNickText("<b>Ana</b>");
    const auto& nick = *view->nick_;
    EXPECT_EQ(nick.text(), "<b>Ana</b>");
    // The tolerance of half a pixel leaves room for rounding the position.
    EXPECT_NEAR(nick.x(), -nick.width() / 2, 0.5);
    EXPECT_EQ(view->child(view->count() - 1), &nick);

    // Changing the top announces nothing. The name moves when the figure starts an action, and
    // then stands 25 above the top: -200 - 25, less the height of the text.
    view->puppet->top = -200;
    view->puppet->emit(CharacterEvent::CHARACTER_ACTIONSTART);
    EXPECT_EQ(nick.y(), -225 - nick.textHeight());
}

TEST_F(Roles, ASecondMessageTakesOverTheBubbleAndItsTime)
{
    const int silent = view->count();
    view->showPaopao("one");
    const int speaking = view->count();
    EXPECT_GT(speaking, silent);
    pass(4000);
    view->showPaopao("two");
    // By now 8000 have passed since the first message but only 4000 since the second. The same
    // number of children shows that the bubble was reused, and it goes once the second message has
    // had its own time, before 5100.
    pass(4000);
    EXPECT_EQ(view->count(), speaking);
    pass(1100);
    EXPECT_EQ(view->count(), silent);
}

TEST_F(Roles, ActionsOfTheRecordArePlayedAndEndWithTheRole)
{
    // The shadow has to be there before the view is created. It is shared by all roles, so
    // disposing one of them must leave the picture intact.
    loaders->art["qorv.scene.ShadowAsset"] = plain(0x80000000, 64, 24);
    view = create<Actor>(self = player(1));
    const auto action = create<BaseCharacterAction>();
    self->addAction(action);
    frame();
    EXPECT_TRUE(action->hadDoInit());

    view->dispose();
    // A second call must do no harm, since a role may be disposed by more than one owner.
    view->dispose();
    EXPECT_TRUE(action->hasdDispose() && view->puppet->disposed);
    EXPECT_EQ(view->scenePos(), (Point{-500, -500}));
    EXPECT_EQ(cast<Bitmap>(loaders->art["qorv.scene.ShadowAsset"])->width(), 64) << "others still have their shadows";
}

} // namespace
