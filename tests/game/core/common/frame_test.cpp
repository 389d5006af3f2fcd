/*
 * Checks what lives as long as one game: models made on first use, timers, the frame clock and the
 * start steps. pergame::end() is the common end that these objects must follow.
 */
#include "game/core/app/SystemDateInfo.h"
#include "game/core/clock/timers.h"
#include "game/core/common/Registrar.h"
#include "runtime/event/types.h"
#include "support/LoggedInGame.h"

namespace {

using Frame = LoggedInGame;

struct SelfReading : Object {
    // init() takes no arguments, so the slot reaches it through this static.
    static inline LazySlot<SelfReading>* slot;
    void init() override { found = slot->get(); }
    SelfReading* found = nullptr;
};

} // namespace

TEST_F(Frame, LetsAModelBeFoundWhileItsConstructorRuns)
{
    LazySlot<SelfReading> slot;
    SelfReading::slot = &slot;
    // The arrow makes the object, whose init() asks the same slot again. It must get the object
    // under construction, not a second one.
    EXPECT_EQ(slot->found, slot.get());
}

TEST_F(Frame, GivesNewGlobalDataModelsOfItsOwn)
{
    setCurrentData(create<GlobalData>());
    receive(30006, Date(86'400'000));
    EXPECT_EQ(game().systemDate->getSystemDate().milliseconds, 86'400'000);
}

TEST_F(Frame, EndsItsTimersWithTheGame)
{
    int calls = 0;
    const auto timer = timerInGame(100);
    timer->on(ev::timer, [&] { ++calls; });
    timer->start();
    afterInGame(100, [&] { ++calls; });
    afterInGame(200, [&] { ++calls; });
    // At 120 the timer and the first delayed call have run once each, which makes 2. The call due
    // at 200 is still pending when the game ends.
    pass(120);
    EXPECT_EQ(calls, 2);
    pergame::end();
    pass(200);
    EXPECT_EQ(calls, 2);
}

TEST(GameEnd, LeavesTheFrameClockToTheLast)
{
    static bool found;
    struct Early {
        // Runs inside pergame::end(), when the tick manager must still be there.
        ~Early() { found = api().tickManager != nullptr; }
    };
    static PerGame<Early> early;
    early();
    api().tickManager = create<TickManager>();
    pergame::end();
    EXPECT_TRUE(found);
    EXPECT_FALSE(api().tickManager);
    pergame::end();
}

TEST(StartSteps, CostThemselvesWhenTheyThrow)
{
    static bool reached;
    Registrar registrar;
    // The error must neither leave run() nor stop the step after it.
    registrar.at(Moment::init, [] { throw Error("broken"); });
    registrar.at(Moment::init, [] { reached = true; });
    registrar.run(Moment::init);
    EXPECT_TRUE(reached);
}
