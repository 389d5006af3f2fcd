/*
 * Tests the helpers that hold something back: throttles, cooldowns, a queue of callbacks, marks on
 * frame numbers and the trimming of caches. Throttles only compare times, so advancing the time is
 * enough for them. Cooldowns and the trimming need frames to notice that their time is over.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/clock/CallBackList.h"
#include "game/core/clock/Cooldown.h"
#include "game/core/clock/FrameCallBackUtil.h"
#include "game/core/clock/GCUtil.h"
#include "game/core/clock/Throttle.h"
#include "runtime/host/app.h"
#include "support/TickingGame.h"

using Waits = TickingGame;

TEST_F(Waits, ThrottlePassesOnceInItsInterval)
{
    // Edge::at lets pass when exactly 1000 ms have gone by, Edge::after only at 1001. First::ready
    // passes at once, while First::counts has to wait out an interval first.
    Throttle at(1000, Edge::at, First::ready);
    Throttle after(1000, Edge::after, First::counts);
    EXPECT_TRUE(at.pass());
    EXPECT_FALSE(after.pass());
    time.advance(999);
    EXPECT_FALSE(at.pass());
    time.advance(1);
    EXPECT_TRUE(at.ready());
    EXPECT_FALSE(after.ready());
    time.advance(1);
    EXPECT_TRUE(after.pass());

    // The server's clock counts in seconds, so 60 is a minute here.
    Throttle minute(60, Edge::after, First::ready, Clock::server);
    GameTime::synchronise(5000);
    minute.stamp();
    GameTime::synchronise(5060);
    EXPECT_FALSE(minute.ready());
    GameTime::synchronise(5061);
    EXPECT_TRUE(minute.ready());
}

TEST_F(Waits, CooldownTellsItsBeginningAndItsEnd)
{
    std::vector<Value> told;
    Cooldown cooldown([] { return 3000; }, [&](const Value& begin) { told.push_back(begin); });
    const auto use = [&] {
        // Has to be set before the cooldown begins, which ends by this time: 3000 ms and another
        // 200 after it.
        cooldown.lastUse = game().systemDate->getSystemDate().milliseconds;
        cooldown.set(true);
    };
    use();
    cooldown.set(true);
    EXPECT_EQ(told.size(), 1U);
    frame(3199);
    EXPECT_TRUE(cooldown.running());
    frame(1);
    EXPECT_FALSE(cooldown.running());
    EXPECT_EQ(told.size(), 2U);

    // Forcing tells each time, even without a change: 2 + 2 = 4. The last use is long over, so the
    // next frame ends the forced cooldown and tells the fifth.
    cooldown.force(false, 7);
    cooldown.force(true, 8);
    EXPECT_EQ(told.back().real(), 8);
    frame();
    EXPECT_FALSE(cooldown.running());
    EXPECT_EQ(told.size(), 5U);
}

TEST_F(Waits, CallBackListRunsOneCallForEachEvent)
{
    std::string log;
    const auto list = create<CallBackList>();
    list->callBacks.emplace_back(); // an empty callback takes its turn like any other
    list->callBacks.emplace_back([&] { log += "b"; });
    list->callBacks.emplace_front([&] {
        log += "a";
        // The running callback must already be off the list, or taking the first one off
        // afterwards would drop this new one instead.
        list->callBacks.emplace_front([&] { log += "+"; });
    });
    for (const char* expected : {"a", "a+", "a+", "a+b", "a+b"}) {
        EXPECT_NO_THROW(list->emit(CallBackEvent::GO_TO_NEXT));
        EXPECT_EQ(log, expected);
    }
}

TEST(FrameMarks, AreToldOnceAlsoWhenFramesAreSkipped)
{
    FrameCallBackUtil marks({10, 5, 5});
    // check() returns how many marks were reached since the last call. Frame 7 passes both marks
    // at 5, and asking again finds none.
    for (const auto& [frame, passed] : {std::pair(4, 0), {7, 2}, {7, 0}, {30, 1}})
        EXPECT_EQ(marks.check(frame), passed);
    EXPECT_TRUE(marks.hasDone());
    marks.clear();
    EXPECT_EQ(marks.check(10), 3);
    marks.clear();
    marks.allDone();
    EXPECT_EQ(marks.check(9999), 0);
}

TEST_F(Waits, CachesAreTrimmedAtTheirInterval)
{
    static int trimmed = 0;
    onTrimCaches([] { ++trimmed; });
    game().GCTIME = 100;
    GCUtil::instance().start();
    // Frames of 40 ms reach the interval of 100 at 120 and again at 240, so 280 ms trim twice.
    for (int i = 0; i < 7; ++i) frame();
    EXPECT_EQ(trimmed, 2);
    // An interval of 0 turns off the trimming by frames and by gc(), but not by gc2().
    game().GCTIME = 0;
    frame(1000);
    GCUtil::gc();
    EXPECT_EQ(trimmed, 2);
    GCUtil::gc2();
    EXPECT_EQ(trimmed, 3);
}
