/*
 * Checks how battle actions are queued, run and ended, and what they do to a fighter: casting,
 * attacking, being hit, dying and winning. Actions go to a BattleActionManager, begin in the next
 * frame rather than when they are added, and leave notes in the fixture's log or visible marks on
 * the role's layers. Many expectations are exact frame counts, so a change to the length of an
 * animation or to the order of steps within a tick shows up here. Several cases dispose of the
 * manager or the role in the middle of an action, since callbacks can do that during a battle.
 */
#include "Battle.h"
#include "game/core/service/PathManager.h"
#include "game/world/battle/BattleActionManager.h"
#include "game/world/battle/PlayerAttackAction.h"
#include "game/world/battle/RoleBlurEffect.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/battle/characterActions.h"
#include "game/world/battle/skill/ICallbackEffect.h"
#include "game/world/effect/particle/moves.h"
#include "runtime/base/Xml.h"
#include "support/HttpServer.h"
#include "support/wait.h"

using namespace BattleRoleLayerIndex;
using testing::DoubleNear;
using testing::ElementsAre;
using testing::Pointwise;

namespace {

// An action that notes what its manager does with it.
struct Probe : BaseAction {
    // Keeps a reference to the fixture's log, so notes of several probes mix in the order in which
    // things happen. In update() the note comes before the base class ages the action, hence
    // "tick" stands ahead of the "call" and "gone" of the same frame.
    Probe(Texts& log, std::string name, int life) : BaseAction(life), log(log), name(std::move(name)) {}
    void doInit() override
    {
        BaseAction::doInit();
        write("init");
    }
    void reInit() override { write("again"); }
    void update(int times, double dt) override
    {
        write("tick");
        BaseAction::update(times, dt);
    }
    void skip() override
    {
        write("skip");
        BaseAction::skip();
    }
    void callBack() override { write("call"); }
    void dispose() override
    {
        write("gone");
        BaseAction::dispose();
    }
    void write(const char* what) { log.push_back(name + ' ' + what); }

    Texts& log;
    std::string name;
};

// An effect that reports when it is played and never says that it has finished, so an attack that
// waited for its end would not get further.
struct Pack : Object, IEffectPack {
    explicit Pack(Fn played) : played(std::move(played)) {}
    void play() override { played(); }
    void pause() override {}
    void resume() override {}
    bool hasFinish() const override { return false; }
    void dispose() override {}
    Fn played;
};

struct Actions : Battle {
    // Runs after the members below have been created, and sets the manager going so that frames
    // drive its actions.
    Actions() { manager->resume(); }

    // Bits, so a probe can be both inserted and clearing.
    enum Flags { plain = 0, inserts = 1, clears = 2 };
    Ref<Probe> probe(const char* name, int flags = plain, int life = BaseAction::unlimited)
    {
        auto action = create<Probe>(log, name, life);
        action->isInsert = flags & inserts;
        action->isClear = flags & clears;
        manager->addAction(action);
        return action;
    }
    template <class A, class... Args> Ref<A> act(Args&&... args)
    {
        auto action = create<A>(std::forward<Args>(args)...);
        // The role is set before the manager gets the action. The returned reference lets a test
        // look at the action after the manager has let go of it.
        action->setCharacter(role.get());
        manager->addAction(action);
        return action;
    }
    // Writes both tables and prepares the view before the action is created. Fields such as the
    // path, the sound or an effect pack can still be set on the result, because the action begins
    // with the next frame.
    Ref<PlayerAttackAction> attack(const SkillRow& row)
    {
        skill(row.skillId);
        table("SkillActionTemeplateList.txt", {row});
        view->direct = DirectType::LEFT;
        view->actor = role->info();
        // The target's id needs more than 32 bits. Cut to 32 bits it would become 0, and the check
        // in the callback below would fail.
        view->addTargets(int64_t{1} << 40);
        view->hitCallback = [this] { write("hit"); };
        view->countCallback = [this](bool skipped, int64_t target, int count) {
            EXPECT_EQ(std::pair(skipped, target), std::pair(false, int64_t{1} << 40));
            // "x2" stands for two hits told in one call.
            write("x" + std::to_string(count));
        };
        return act<PlayerAttackAction>(view);
    }
    // Returns where the figure's layer stands after each of the next frames.
    std::vector<double> offsets(int count)
    {
        std::vector<double> all;
        for (; count > 0; --count) {
            frame();
            all.push_back(role->getRoleLayer(ROLE_LAYER)->x());
        }
        return all;
    }

    Ref<BattleActionManager> manager = create<BattleActionManager>();
    Ref<Fighter> role = fighter();
    Ref<ActionViewInfo> view = create<ActionViewInfo>(1);
    Ref<AttackActionInfo> blow = create<AttackActionInfo>();
};

} // namespace

// --- The manager ---

TEST_F(Actions, EndWhenTheNextOneComes)
{
    const auto first = probe("a");
    frame();
    // Adding an action that is already running changes nothing: it neither ends nor begins anew.
    manager->addAction(first);
    EXPECT_FALSE(first->isFinished);
    probe("b");
    frames(2);
    // The old action is finished after the new one has begun and ticked once, so for one frame
    // both are alive. It still gets its callback before it is disposed of.
    EXPECT_THAT(log, ElementsAre("a init", "a tick", "b init", "b tick", "a call", "a gone", "b tick"));
}

TEST_F(Actions, WaitForThoseThatAreInserted)
{
    probe("a");
    frame();
    probe("b", inserts);
    probe("c", inserts, 1);
    news();
    frame();
    // The action inserted last runs first. It lives for one tick, and in that frame neither "b"
    // nor "a" moves.
    EXPECT_THAT(news(), ElementsAre("c init", "c tick", "c call", "c gone"));
    frame();
    // Now "b" begins and "a" is taken up again through reInit(), not through a second doInit().
    // From here both tick in the same frame.
    EXPECT_THAT(news(), ElementsAre("b init", "a again", "a tick", "b tick"));
}

TEST_F(Actions, AreClearedWithoutTheirCallbacks)
{
    probe("parked");
    const auto call = create<CallbackAction>(writes("called"), 100);
    call->isInsert = true;
    manager->addAction(call);
    probe("new", clears);
    frame();
    // The parked probe is disposed of without its "call". A CallbackAction is different: its
    // function runs although its 100 ticks have not passed, so clearing the queue doesn't lose it.
    EXPECT_THAT(log, ElementsAre("called", "parked gone", "new init", "new tick"));
}

TEST_F(Actions, CallBackOnceAtTheEndOfTheirLife)
{
    // Each action is added by the callback of the previous one, while the manager still holds that one.
    manager->addAction(create<CallbackAction>(
        [this] {
            write("first");
            manager->addAction(
                create<CallbackAction>([this](const Value& param) { write(param.text()); }, 0, 0, "next"));
        },
        5));
    frames(10);
    // A life of 5 ends in tick 5. The action added from inside that callback has no delay, yet has
    // to wait for tick 6.
    EXPECT_THAT(news(), ElementsAre("5 first", "6 next"));

    manager->addAction(create<CallbackAction>(writes("never"), 5));
    // Disposing of the manager drops the waiting callback, and an action added afterwards is not
    // run either.
    manager->dispose();
    probe("late");
    frames(10);
    EXPECT_THAT(log, ElementsAre());
}

TEST_F(Actions, SurviveWhenTheirCallbackDisposesOfTheManager)
{
    const auto action = act<PlayerDeadAction>(blow);
    action->addCallBack(writes("first"));
    action->addCallBack([&](const Value& word) { log.push_back(word.text()); }, "second");
    // Callbacks run in reverse order, so this one comes first. It takes away the manager, and the
    // fixture's reference to it, while the manager is still at work, and the other two must follow
    // all the same.
    action->addCallBack([this] {
        std::exchange(manager, nullptr)->dispose();
        EXPECT_EQ(role->deaths, 0);
    });
    EXPECT_EQ(framesUntil([&] { return role->deaths > 0; }), 50);
    // A second dispose() must not report a second death.
    action->dispose();
    EXPECT_THAT(log, ElementsAre("second", "first"));
    EXPECT_EQ(role->deaths, 1);
}

TEST_F(Actions, ShakeAnObjectAndLeaveItWhereItWas)
{
    const auto shake = create<ShakeAction>();
    field->setY(100);
    shake->configure(field);
    ticks->addTick(shake.get());
    frame();
    // Configured again in mid-shake. The object must first return to its place, or else the shaken
    // position would become the new centre; the values below still swing around 100.
    shake->configure(field);
    for (const double y : {90, 100, 100, 96, 100, 96, 100}) {
        frame();
        EXPECT_EQ(field->y(), y);
    }
    EXPECT_FALSE(shake->isFinished);
    frame();
    EXPECT_TRUE(shake->isFinished && !ticks->inTick(shake.get()));

    shake->setShakeOffsetXY({1, 2, 4}, {8});
    shake->configure(field);
    // Two steps at once add up: x gets 1 + 2 = 3. The list for y has a single entry, so its second
    // step adds nothing and y is 108.
    shake->update(2, 80);
    EXPECT_EQ(field->position(), (Point{3, 108}));
    // skip() puts the object back, and an update that comes late must not move it again.
    shake->skip();
    shake->update(1, 40);
    EXPECT_EQ(field->position(), (Point{0, 100}));

    const auto early = create<ShakeAction>();
    early->configure(field);
    manager->addAction(early);
    frame();
    EXPECT_EQ(field->y(), 90);
    // The next action ends the shake after its first step, and that too has to restore the
    // position.
    probe("next");
    frame();
    EXPECT_EQ(field->y(), 100);
}

// --- Casting and winning ---

TEST_F(Actions, CastWithTheCareersAura)
{
    movies({29001102, 29001202});
    stock(29001102, 100);
    const auto lower = stock(29001202, 100);
    const auto info = create<CastActionInfo>();
    info->addCastCallBack(writes("cast"));
    const auto auras = [&] {
        return role->getRoleLayer(EFFECT_AURA_LAYER)->count() + role->getRoleLayer(EFFECT_CAST_LAYER)->count();
    };

    act<PartnerCastAction>(info, 2);
    frames(2);
    EXPECT_EQ(std::tuple(auras(), role->pose(), log.size()), std::tuple(2, CharacterType::STAND_TYPE, 0U));

    // The auras of the partner's cast give way to new ones: there are two, not four. Unlike that
    // cast, this one changes the pose and calls back.
    act<PlayerCastAction>(info, 2);
    frames(2);
    EXPECT_EQ(std::tuple(auras(), role->pose(), log.size()), std::tuple(2, CharacterType::READY_TYPE, 1U));
    EXPECT_EQ(cast<BitmapView>(role->getRoleLayer(EFFECT_AURA_LAYER)->child(0))->bitmap(),
              lower->datas[0]->getBD().get());

    const auto hit = create<PlayerBehitAction>(blow);
    hit->setCharacter(role.get());
    // The flag must be set before the manager gets the action, so act() can't be used here. The
    // cast waits below the hit and takes its pose back in the 17th frame.
    hit->isInsert = true;
    manager->addAction(hit);
    frames(16);
    EXPECT_EQ(role->pose(), CharacterType::BEHIT_TYPE);
    frame();
    EXPECT_EQ(role->pose(), CharacterType::READY_TYPE);

    act<PlayerCastAction>(info, 2);
    frame();
    const auto victory = act<PlayerVictoryAction>();
    EXPECT_EQ(framesUntil([&] { return victory->isFinished; }), 10);
    EXPECT_EQ(std::pair(auras(), role->pose()), std::pair(0, +CharacterType::VICTOR_TYPE));
    // The second call finds nothing left, so each path is given back once.
    PlayerCastAction::clearEffect();
    PlayerCastAction::clearEffect();
    EXPECT_THAT(shelf->dropped, ElementsAre("http://site/artResources/fx/skill/29001202.swf",
                                            "http://site/artResources/fx/skill/29001102.swf"));
}

TEST_F(Actions, GiveTheArtOfAPartnersAuraBack)
{
    movies({29001102, 29001202});
    // No art is in stock, and still the two paths have to be given back: the debt arises from the
    // request, not from the picture.
    act<PartnerCastAction>(create<CastActionInfo>(), 2);
    frame();
    PlayerCastAction::clearEffect();
    EXPECT_EQ(shelf->dropped.size(), 2U);
}

// --- Attacking ---

TEST_F(Actions, AttackByTheScheduleOfTheirSkill)
{
    // The frames of the hits are neither sorted nor unique: 0 falls on tick 1, and the two 5s
    // become one call with a count of 2. Up to 6, frames and ticks agree; then frame 7 falls on
    // tick 10 and frame 8, where the role reappears, on tick 11. Ten steps thus end at tick 13,
    // and the delay of 2 gives 15.
    const auto action = attack({.attackMode = 101,
                                .attackParam = "actionMove:1|5|3|8,vanishFrames:3|8,esoteric:pauseFrame$6",
                                .callbackFrames = "7|0|5|5",
                                .overDelay = 2});
    action->actionFomula = view->getTemplate()->attackParam.getActionMoveFomula({100, 100}, {700, 100});
    action->addCallBack([this] { write("end"); });
    view->on("actionPause", [this](DataEvent& event) { write(event.data.text()); });

    std::string seen;
    std::vector<double> way;
    for (int i = 0; i < 16; ++i) {
        frame();
        seen += role->visible() ? 'o' : '-';
        way.push_back(role->sceneX());
        if (i == 0) {
            EXPECT_EQ(std::pair(role->pose(), role->dir()), std::pair(+CharacterType::SKILL_TYPE_2, 5));
        }
    }
    EXPECT_THAT(log, ElementsAre("1 hit", "1 x1", "5 x2", "6 pauseFrame", "10 x1", "15 end"));
    // Hidden from tick 3 to tick 10, which are eight marks.
    EXPECT_EQ(seen, "oo--------oooooo");
    // The 600 pixels are covered in six equal steps of 100, on ticks 6 to 11.
    EXPECT_THAT(way, Pointwise(DoubleNear(1e-6),
                               {100, 100, 100, 100, 100, 200, 300, 400, 500, 600, 700, 700, 700, 700, 700, 700}));
}

TEST_F(Actions, LetAnEffectPackTakeTheFirstHit)
{
    const auto action = attack({.callbackFrames = "2|4"});
    action->effectPack = create<Pack>([this] { write("pack"); });
    action->actionFomula = create<LinearMove>(Point{}, Point{9, 9}, 100); // ignored, since the skill doesn't move
    frames(12);
    // Frame 2 plays the pack instead of delivering a hit, so the first and only count comes with
    // frame 4.
    EXPECT_THAT(log, ElementsAre("2 pack", "4 hit", "4 x1"));
    EXPECT_EQ(role->sceneX(), 100);
}

TEST_F(Actions, DeliverTheHitsOfAnInterruptedAttack)
{
    attack({.attackParam = "vanishFrames:1|9,esoteric:pauseFrame$2,ghostParam:1", .callbackFrames = "2|7|8"});
    view->on("actionPause", writes("pause"));
    // The manager goes away during the first hit, before its count has been told. Disposing of the
    // attack delivers the hits of frames 7 and 8 as "x2", and then the interrupted call goes on
    // with its own "x1". The pause of frame 2 is no longer announced.
    view->hitCallback = [this] { manager->dispose(); };
    frame();
    EXPECT_FALSE(role->visible());
    frames(20);
    EXPECT_THAT(log, ElementsAre("2 x2", "2 x1"));
    EXPECT_TRUE(role->visible());
    EXPECT_EQ(field->count(), 1); // the afterimage has been removed
}

TEST_F(Actions, LeaveOneTrailOverTheWindowOfAnAttack)
{
    const auto action = attack({.attackMode = 1, .attackParam = "actionMove:1|2|4|8,ghostParam:1|3"});
    action->actionFomula = view->getTemplate()->attackParam.getActionMoveFomula({100, 100}, {500, 100});
    const auto& trails = RoleBlurEffect::instance().handlers;
    EXPECT_EQ(framesUntil([&] { return !trails.empty(); }), 7);
    // A copy of the list's entry, so the trail can still be examined after it has left the list.
    const auto trail = trails.front();
    EXPECT_EQ(trail->size, (Point{900, 500}));
    EXPECT_EQ(framesUntil([&] { return trail->off; }), 7);
    // The figure is 20 wide, so one copy alone could not span more than 100.
    EXPECT_GT(trail->cache->visibleBounds().width, 100); // the trail holds several copies
}

TEST_F(Actions, DoNothingWithoutAnAttackSkillOrAScene)
{
    const auto passive = attack({});
    // The table changes after the action was made but before it begins, so the type of the skill
    // is looked up at the start.
    skill(1, "passive_skill");
    frames(30);
    EXPECT_FALSE(passive->isFinished);

    role->setScene(nullptr);
    const auto away = attack({});
    frames(30);
    EXPECT_FALSE(away->isFinished);
    // Unlike an attack that was interrupted, one that never began delivers no hits when it is
    // disposed of.
    manager->dispose();
    EXPECT_THAT(log, ElementsAre());
    EXPECT_EQ(role->pose(), CharacterType::STAND_TYPE);
}

TEST_F(Actions, OutliveTheirRole)
{
    // Functions instead of finished actions, because each round has to create its action for the
    // role of that round.
    const std::function<Ref<BaseCharacterAction>()> kinds[] = {
        [&] { return attack({.attackParam = "ghostParam:1", .callbackFrames = "9"}); },
        [&] { return act<PlayerBehitAction>(blow, true); }, [&] { return act<MonsterDeadAction>(blow, 1, 1); },
        [&] { return act<MonsterDeadAction>(blow); }, [&] { return act<PlayerVictoryAction>(); }};
    for (const bool dropped : {false, true})
        for (const auto& start : kinds) {
            // A fresh view, since attack() adds a target to it and ties it to the current role.
            view = create<ActionViewInfo>(1);
            const auto action = start();
            frames(2);
            role->dispose();
            // In the first round the test still holds the disposed role; in the second it lets go,
            // so an action that relied on others to keep the role alive would fail.
            if (dropped) role = nullptr;
            frames(40);
            EXPECT_TRUE(action->hasdDispose());
            EXPECT_EQ(field->count(), 0);
            role = fighter();
        }
}

// --- Being hit ---

TEST_F(Actions, KnockARoleBackAndForward)
{
    role->getRoleLayer(LABEL_NAME_LYAER)->setX(7);
    act<PlayerBehitAction>(blow);
    // After three frames at rest the layer slows down towards −40 over six frames: 40 · (1 −
    // (5/6)²) = 12.22 after the first of them and 40 · (1 − (4/6)²) = 22.22 after the second.
    EXPECT_THAT(offsets(9), Pointwise(DoubleNear(0.01), {0., 0., 0., -12.22, -22.22, -30., -35.56, -38.89, -40.}));
    // Layers that move along keep their own place: 7 − 40 = −33. The aura's layer stays where it
    // is.
    EXPECT_EQ(role->getRoleLayer(LABEL_NAME_LYAER)->x(), -33);
    EXPECT_EQ(role->getRoleLayer(EFFECT_AURA_LAYER)->x(), 0);
    // The way back starts slowly, by 40/16 = 2.5 and then 10 in all. The 16th frame ends the
    // action and sets the layer to its place, whatever remains.
    EXPECT_THAT(offsets(7), Pointwise(DoubleNear(0.01), {-40., -40., -40., -40., -37.5, -30., 0.}));
    EXPECT_EQ(role->getRoleLayer(LABEL_NAME_LYAER)->x(), 7);
    // 0.64 seconds are 16 frames of 40 ms, the length of the whole action.
    EXPECT_THAT(role->shines, ElementsAre(0.64));
}

TEST_F(Actions, MergeWithAFurtherHitThatKills)
{
    role->updateDir(DirectType::LEFT);
    const auto first = act<PlayerBehitAction>(blow);
    frames(14);
    const auto second = act<PlayerBehitAction>(blow, true);
    // A role that looks left is pushed to the right. The second hit finds the layer at 37.5 and
    // jolts it by 3, 6, 3 and 0, after which it joins the usual way out at 35.56.
    EXPECT_THAT(offsets(6), Pointwise(DoubleNear(0.01), {40.5, 43.5, 40.5, 37.5, 35.56, 38.89}));
    EXPECT_EQ(framesUntil([&] { return first->isFinished; }), 6);
    // The second hit was made with `true`, so the layer stays at 40 instead of returning. The
    // running action took that over, and the second one never begins itself.
    EXPECT_EQ(role->getRoleLayer(ROLE_LAYER)->x(), 40);
    EXPECT_FALSE(second->hadDoInit());
    EXPECT_EQ(role->shines.size(), 2U);
}

TEST_F(Actions, DoNotLoseAHitToOneThatHasEnded)
{
    act<PlayerBehitAction>(blow);
    frames(9);
    // The first action is gone with the layer pushed out. A merge into it would lose the new hit,
    // so the second runs its full 16 frames and must end at 0, not at the place where it found the
    // layer.
    manager->clear();
    const auto second = act<PlayerBehitAction>(blow);
    EXPECT_EQ(framesUntil([&] { return second->isFinished; }), 16);
    EXPECT_EQ(role->getRoleLayer(ROLE_LAYER)->x(), 0);
}

// --- Dying ---

TEST_F(Actions, DieByTheirKindOfDeath)
{
    const struct {
        int deadType;
        double chance;
        int posing;
        int dying;
    } cases[] = {{1, 0, 5, 25}, {2, 0, 1, 26}, {4, 0.9, 5, 12}, {0, 0.9, 5, 23}, {3, 0.5, 5, 12}};
    // Both counts follow each other: the second begins where the action has finished, so kind 1
    // dies after 5 + 25 = 30 frames.
    for (const auto& [deadType, chance, posing, dying] : cases) {
        SCOPED_TRACE(deadType);
        const FakeRandom dice{chance};
        role = fighter();
        const auto action = act<MonsterDeadAction>(blow, -1, deadType);
        EXPECT_EQ(framesUntil([&] { return action->isFinished; }), posing);
        EXPECT_EQ(role->pose(), CharacterType::BEHIT_TYPE);
        // Kind 2 hides the whole role and leaves the figure's layer alone; the others hide that
        // layer and keep the role visible.
        EXPECT_EQ(role->visible(), deadType != 2);
        EXPECT_EQ(role->getRoleLayer(ROLE_LAYER)->visible(), deadType == 2);
        EXPECT_EQ(framesUntil([&] { return role->deaths > 0; }), dying);
    }
    role = fighter({}, MapElementType::BOSS);
    act<PlayerDeadAction>(blow);
    frame();
    EXPECT_EQ(role->pose(), CharacterType::HITDOWN_TYPE);
}

TEST_F(Actions, PlayTheSoundOfTheirFighter)
{
    // A local server that refuses everything is enough, since the requested paths are compared and
    // no sound has to play.
    HttpServer site{[](const auto&, auto&) { return HttpServer::reply("", 404); }};
    api().pathManager =
        create<PathManager>(Xml::read("<root><config><SITE value='" + site.address() + "'/></config></root>"));
    table("SoundCharacterList.txt",
          {{1, 1, 2, 0, 3, 1, "shout.mp3"}, {2, 3, 0, 305, 0, 2, "yelp.mp3"}, {3, 3, 0, 306, 0, 3, "howl.mp3"}});
    // The attack finds its row by sex and career, the other two theirs by the model. One frame
    // after each lets it begin before the next action takes its place.
    attack({})->soundParams = {.type = 1, .sex = 2, .career = 3};
    frame();
    act<PlayerBehitAction>(blow)->soundParams = {.type = 2, .modelId = 305};
    frame();
    act<PlayerDeadAction>(blow)->soundParams = {.type = 3, .modelId = 306};
    frame();
    // Requests arrive in the background, so the test waits for three of them and leaves their
    // order open.
    waitFor([&] { return site.requests().size() >= 3; });
    Texts heard;
    for (const auto& request : site.requests()) heard.push_back(request.target);
    EXPECT_THAT(heard, testing::UnorderedElementsAre("/sound/shout.mp3", "/sound/yelp.mp3", "/sound/howl.mp3"));
}
