/*
 * Tests the ticker that updates its members each frame, and the interval and one-time tickers that
 * run on it. Markers append their names to the fixture's log, so the log of a frame shows who was
 * updated and in which order. Several tests change the list of members, throw or end the game in
 * the middle of a frame, through the action a marker runs at the end of its update.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/clock/InfoTicker.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/LayerManager.h"
#include "runtime/host/TestStage.h"
#include "runtime/package/Domain.h"
#include "support/TickingGame.h"

namespace {

// Writes its name down, then acts.
struct Marker : Object, ITick {
    Marker(std::string& log, std::string name, std::function<void()> act = {})
        : log(log), name(std::move(name)), act(std::move(act))
    {
    }
    void update(int times, double dt) override
    {
        lastTimes = times;
        lastDt = dt;
        log += name;
        // Comes last because the action may remove this marker or throw.
        if (act) act();
    }

    // Belongs to the fixture, so the marker must not be updated once that is gone.
    std::string& log;
    std::string name;
    std::function<void()> act;
    int lastTimes = 0;
    double lastDt = 0;
};

struct Ticker : TickingGame {
    Ref<Marker> add(std::string name, std::function<void()> act = {})
    {
        auto marker = create<Marker>(log, std::move(name), std::move(act));
        ticks->addTick(marker.get());
        return marker;
    }
    // Passes one frame of 40 ms and empties the log, so each call returns the names of its own
    // frame.
    std::string passed()
    {
        frame();
        return std::exchange(log, {});
    }

    std::string log;
};

} // namespace

TEST_F(Ticker, MakesUpLateFramesOnlyWhileInactive)
{
    const auto marker = add("a");
    // times is the number of 40 ms frames made up, 125 / 40 = 3 and 520 / 40 = 13, while dt stays
    // the full length. Not each late frame is made up: 160 ms stays at 1.
    const struct {
        bool active;
        int milliseconds, times;
    } frames[] = {{true, 2000, 1}, {false, 40, 1},  {false, 100, 1}, {false, 125, 3},
                  {false, 160, 1}, {false, 300, 1}, {false, 500, 1}, {false, 520, 13}};
    for (const auto& each : frames) {
        config().ISACTIVITY = each.active;
        frame(each.milliseconds);
        EXPECT_EQ(marker->lastTimes, each.times) << each.milliseconds;
        EXPECT_EQ(marker->lastDt, each.milliseconds);
    }
}

TEST_F(Ticker, RunsTheNewestFirstAndNewOnesInTheNextFrame)
{
    add("a");
    const auto b = add("b");
    const auto d = create<Marker>(log, "d");
    add("c", [&] { ticks->addTick(d.get()); });
    // Adding b again neither doubles it nor moves it to the front.
    ticks->addTick(b.get());
    EXPECT_EQ(passed(), "cba");
    EXPECT_EQ(passed(), "dcba");
}

TEST_F(Ticker, UpdatesTwiceWhoRemovesAnEarlierOne)
{
    const auto a = add("a");
    add("b");
    add("c", [&] { ticks->removeTick(a.get()); });
    // The update goes down from the end. When c, at index 2, removes a, c slips to index 1, which
    // is next, and is updated again; b follows at index 0.
    EXPECT_EQ(passed(), "ccb");
    EXPECT_EQ(passed(), "cb");
}

TEST_F(Ticker, LivesThroughItsOwnEnd)
{
    add("a");
    ITick* last = nullptr;
    // The ticker holds the only lasting reference to this marker. It must keep it until the update
    // returns, since the action still uses its captures after the removal.
    last = add("b", [&] {
               ticks->removeTick(last);
               log += "!";
           }).get();
    EXPECT_EQ(passed(), "b!a");
    EXPECT_EQ(passed(), "a");
}

TEST_F(Ticker, GoesOnWhenOneFails)
{
    const auto a = add("a");
    add("b", [] { throw Error("broken"); });
    EXPECT_EQ(passed(), "ba");
    EXPECT_EQ(passed(), "ba");
    EXPECT_EQ(a->lastDt, 40);
}

TEST_F(Ticker, KeepsTheParityOfFrames)
{
    for (int i = 0; i < 10001; ++i) ticks->pass();
    EXPECT_EQ(ticks->tickTimes(), 10001U);
    ticks->pass();
    // Beginning again at 1 would put two odd frames in a row; 2 follows the odd 10001 as an even
    // count should.
    EXPECT_EQ(ticks->tickTimes(), 2U);

    config().GAME_HALF_WIDTH = 500;
    // Up to 60 everything is drawn. At 61 what is nearer than half the width is drawn in even
    // frames and the rest in odd ones.
    EXPECT_TRUE(mayDraw(600, 60));
    EXPECT_TRUE(mayDraw(499.9, 61));
    EXPECT_FALSE(mayDraw(500, 61));
    ticks->pass();
    EXPECT_FALSE(mayDraw(499.9, 61));
    EXPECT_TRUE(mayDraw(500, 61));
}

TEST_F(Ticker, EndsWithItsGame)
{
    // Weak, as a Ref would keep the marker alive and hide whether the ticker let go of it.
    const Weak<Marker> a = add("a").get();
    add("b", [] { pergame::end(); });
    EXPECT_EQ(passed(), "b");
    EXPECT_FALSE(a);
}

TEST(TickManager, FollowsTheModuleLayer)
{
    TestStage stage;
    api().layerManager = create<LayerManager>(*stage);
    features();
    api().tickManager = Domain::program()->make<ITickManager>("qorv.tick.TickManager");
    stage.frame(3);
    EXPECT_EQ(api().tickManager->tickTimes(), 3U);
    pergame::end();
    // Frames still come after the game has ended and must get by without its ticker.
    stage.frame();
}

TEST_F(Ticker, CallsEverySoManyMilliseconds)
{
    std::vector<int> calls;
    const auto second = create<InfoTicker>(1000, [&](int passed) { calls.push_back(passed); });
    second->start();
    for (int i = 0; i < 33; ++i) frame(30);
    EXPECT_TRUE(calls.empty());
    frame(30); // 1020 ms: the rest is dropped
    for (int i = 0; i < 33; ++i) frame(30);
    EXPECT_EQ(calls, std::vector{1020});
    second->stop();
    frame(5000);
    second->start();
    frame(30); // goes on from before
    EXPECT_EQ(calls, (std::vector{1020, 1020}));

    calls.clear();
    // With true the interval counts as already over, so the first frame calls with 1000 + 40. The
    // ticker keeps the object alive, for nothing here holds it.
    create<InfoTicker>(
        1000, [&](int passed) { calls.push_back(passed); }, true)
        ->start();
    frame();
    EXPECT_EQ(calls, std::vector{1040});
}

TEST_F(Ticker, CallsOnce)
{
    int calls = 0;
    const auto once = create<OnceTicker>(750, [&] { ++calls; });
    once->start();
    // 18 * 40 = 720 ms is short of 750; the next frame makes it 760.
    for (int i = 0; i < 18; ++i) frame();
    EXPECT_EQ(calls, 0);
    frame();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(once->active());
    once->start();
    frame(700);
    // Starting again counts from zero, unlike InfoTicker: 700 + 700 doesn't call, but 700 + 50
    // does.
    once->start();
    frame(700);
    EXPECT_EQ(calls, 1);
    frame(50);
    EXPECT_EQ(calls, 2);
}
