/*
 * Checks in which order an ActionManager starts, updates and ends its actions, and what the
 * predefined action sets contain. Actions that write their name into a shared log make a whole
 * pass readable as one string. The tests add actions, run a pass through tick() and compare the
 * log, which is emptied each time. The queue manager is tested with the same tools, and the last
 * test compares frame lists without any manager.
 */
#include "game/world/figure/ActionManager.h"
#include "game/world/figure/actionSets.h"
#include "support/TickingGame.h"

namespace {

struct Actions : TickingGame {
    // An action that notes its name in the log, with "+" when it starts and "!" when it is disposed of.
    struct Logged : BaseAction {
        Logged(std::string& log, std::string name, int life) : BaseAction(life), log(log), name(std::move(name)) {}

        std::string_view type() const override { return name; }
        // With the default empty string this matches no named action, so an action refuses or
        // gives way only where a test sets these fields.
        bool beIgnore(IAction& other) override { return other.type() == ignores; }
        bool replace(IAction& other) override { return other.type() == yieldsTo; }
        void doInit() override
        {
            BaseAction::doInit();
            log += name + "+";
        }
        void update(int times, double dt) override
        {
            // The name is written after the base class has counted the time, and an action's end
            // shows as "!" after its name. The last update therefore still runs in full before the
            // action is disposed of.
            BaseAction::update(times, dt);
            log += name;
            if (onUpdate) onUpdate();
        }
        void dispose() override
        {
            log += name + "!";
            BaseAction::dispose();
        }

        std::string& log;
        std::string name, ignores, yieldsTo;
        Fn onUpdate;
    };

    Ref<Logged> add(const std::string& name, int life = BaseAction::unlimited)
    {
        // The manager has the action before the caller can set its rules, so they only work on
        // actions added later.
        auto action = create<Logged>(log, name, life);
        manager->addAction(action);
        return action;
    }
    std::string tick(int times = 1)
    {
        manager->update(times, 40);
        // Emptying the log here means the next result also holds what happens between two passes,
        // such as an action disposed of by addAction().
        return std::exchange(log, {});
    }

    // Declared before the manager and so destroyed after it, because the logged actions keep a
    // reference to this string.
    std::string log;
    Ref<ActionManager> manager = create<ActionManager>();
};

} // namespace

TEST_F(Actions, RunSideBySideTheNewestFirst)
{
    const auto a = add("a", 5);
    // Adding the same action twice has no effect, as the size of 1 below shows.
    manager->addAction(a);
    add("b", 2);
    add("c");
    // Actions start in their first pass, not when they are added, hence the "+" here.
    EXPECT_EQ(tick(), "c+cb+ba+a");
    EXPECT_EQ(tick(), "cbb!a");
    EXPECT_EQ(manager->getAction("a").size(), 1U);
    // Two ticks are used up, and these three complete the life of 5. An unlimited action survives
    // any number, as the next line shows.
    EXPECT_EQ(tick(3), "caa!");
    EXPECT_EQ(tick(1'000'000), "c");
    EXPECT_TRUE(manager->getAction("a").empty());
}

TEST_F(Actions, KeepOthersOutOrGiveWayToThem)
{
    add("a")->ignores = "x";
    add("b")->yieldsTo = "y";
    add("c");
    tick();
    // A refused action is left to its caller and isn't disposed of.
    EXPECT_FALSE(add("x")->hasdDispose());
    add("y");
    // b is disposed of as soon as y is added, before the pass. y takes b's place between c and a
    // instead of running first as the newest.
    EXPECT_EQ(tick(), "b!cy+ya");
}

TEST_F(Actions, MayChangeTheListInsideThePass)
{
    const auto a = add("a");
    add("b");
    const auto c = add("c");
    tick();
    c->onUpdate = [&] {
        a->dispose();
        add("d");
    };
    // a is gone before its turn comes, and d, added during the pass, waits for the next one.
    EXPECT_EQ(tick(), "ca!b");
    c->onUpdate = [&] { manager->dispose(); };
    // c disposes of the manager in the middle of the pass. b gets no more update, the rest are
    // disposed of from the oldest to the newest, and afterwards the manager takes nothing in.
    EXPECT_EQ(tick(), "d+dcb!c!d!");
    add("e");
    EXPECT_EQ(tick(), "");
}

TEST_F(Actions, InAQueueRunOneAfterTheOther)
{
    manager = create<QueueActionManager>();
    add("a", 2);
    add("b", 1);
    manager->unshiftAction(create<Logged>(log, "first", 2));
    EXPECT_EQ(tick(), "first+first");
    // The action that is running isn't interrupted: the new one goes behind it but ahead of a.
    manager->unshiftAction(create<Logged>(log, "second", 1));
    EXPECT_EQ(tick(), "firstfirst!");
    EXPECT_EQ(tick(), "second+secondsecond!");
    EXPECT_EQ(tick(), "a+a");
    EXPECT_EQ(tick(), "aa!");

    // From here the frame clock drives the manager, so the log is read directly; tick() would add
    // a pass of its own. After pause() the added c doesn't start.
    manager->resume();
    frame();
    manager->pause();
    add("c");
    frame();
    EXPECT_EQ(log, "b+bb!");
}

TEST(ActionSets, SpellOutTheirFrames)
{
    struct Case {
        Ref<CharacterActionInfo> action;
        int type, sets;
        size_t entries;
        int first, last;
    };
    // The columns are type, number of direction sets, length of the frame list, and its first and
    // last frame. The list holds all sets one after the other and repeats frames to slow them
    // down: the monster's walk has 20 frames, 55 to 74, in 60 entries, so three entries per frame
    // on average.
    for (const auto& [action, type, sets, entries, first, last] :
         std::vector<Case>{{SceneNpcCharacterActions::STAND, 1, 1, 28, 0, 3},
                           {SceneNpcCharacterActions::COMMON, -1, 2, 36, 0, 11},
                           {SceneNpcCharacterActions::HIT, 4, 1, 24, 12, 19},
                           {SceneMonsterActionInfos::STAND, 1, 5, 40, 0, 19},
                           {SceneMonsterActionInfos::WALK, 2, 5, 60, 55, 74},
                           {SceneMonsterActionInfos::hit(), 4, 5, 70, 20, 54},
                           {SceneMonsterActionInfos::beHit(), 6, 5, 10, 75, 79},
                           {SceneMountsActionInfo::walk(), 2, 5, 60, 30, 59},
                           {SceneSitActions::sit(), -1, 2, 5, 1, 1},
                           {SceneSpaActions::WALK, 2, 5, 80, 30, 69},
                           {SceneSwimActions::STAND, 1, 5, 80, 0, 19},
                           {SceneSwimActions::WALK, 2, 5, 120, 20, 59},
                           {SceneCarActionInfo::WALK, 2, 5, 80, 0, 39},
                           {SceneMarryWeddingActions::hug(), 14, 5, 90, 60, 89},
                           {SceneMarryWeddingActions::baitang(), 15, 5, 90, 90, 119},
                           {SceneMarryWeddingActions::dongfang(), 16, 1, 18, 120, 125},
                           {SceneMarryWeddingActions::marryparade(), 17, 5, 90, 126, 155},
                           {SceneMarryWeddingActions::kiss(), 18, 1, 18, 156, 160}}) {
        // An empty list must stop the test here, because front() and back() below need an entry.
        ASSERT_EQ(action->frames.size(), entries) << type;
        EXPECT_EQ(std::tuple(action->actionType, action->directType, action->frames.front(), action->frames.back()),
                  std::tuple(type, sets, first, last));
    }
    std::vector<int> types;
    for (int index = 1; index <= 5; ++index) types.push_back(SceneCharacterActions::getSkillAction(index)->actionType);
    // The fifth skill has the same action type as the first.
    EXPECT_EQ(types, (std::vector{4, 9, 10, 11, 4}));
    EXPECT_EQ(SceneCharacterActions::sitToStand()->actionType, 23);
}
