/*
 * Tests how moments are read from table texts and what is built on them: windows for the opening
 * of servers, tests for daily or shorter cycles, and calls that wait for the login. A text may
 * count seconds from the server's opening, days from its opening day, or name date and time in
 * braces. Since missing parts are filled in from the current server time, the fixture fixes both
 * that time and the opening.
 */
#include "game/core/clock/moments.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "support/TickingGame.h"
#include "support/TimeZone.h"

namespace {

// The time is 20 May 2015, 9:30. The server opened on 30 December 2014 at 10:00.
struct Moments : TickingGame {
    Moments()
    {
        set(localTime(2015, 5, 20, 9, 30));
        config().OPEN_SERVER_TIME = localTime(2014, 12, 30, 10).milliseconds;
    }
    static void set(Date now) { GameTime::synchronise(seconds(now), true); }
    static int32_t seconds(Date date) { return static_cast<int32_t>(date.milliseconds / 1000); }
};

} // namespace

TEST_F(Moments, AreReadFromTables)
{
    // Plain numbers count from the opening at 10:00, bracketed ones from midnight of that day. In
    // braces, leading zeros stand for today's year and month: {0,0,7} is 7 May. A zero after a
    // given field steps back instead: {0,7,0} is the day before 1 July, {2015,0,1} the month
    // before January.
    const std::pair<std::string_view, Date> texts[] = {
        {"", {}},
        {"soon", {}},
        {"[soon]", {}},
        {"[3", {}},
        {"{1,2}", {}},
        {"0", localTime(2014, 12, 30, 10)},
        {"86400", localTime(2014, 12, 31, 10)},
        {"[]", localTime(2014, 12, 30)},
        {"[3]", localTime(2015, 1, 2)},
        {"{{2015,6,1},{20,0,0}}", localTime(2015, 6, 1, 20)},
        {"{2015,6,1}", localTime(2015, 6, 1)},
        {"from {0,0,0} at {12,30,}", localTime(2015, 5, 20, 12, 30)},
        {"{0,7,15},{8,0,0}", localTime(2015, 7, 15, 8)},
        {"{0,0,7}", localTime(2015, 5, 7)},
        {"{0,7,0}", localTime(2015, 6, 30)},
        {"{2015,0,1}", localTime(2014, 12, 1)},
        {"{2015 ,6,1}", localTime(2015, 6, 1)},
        {"{x,7年,1}", localTime(2015, 5, 1)}, // a field that isn't a number counts as 0
        {"{2015 x,6,1}", {}},
        {"{2015,6,1 }", {}},
    };
    for (const auto& [text, date] : texts) {
        EXPECT_EQ(parseMoment(text).valid(), date.valid()) << text;
        EXPECT_EQ(parseMoment(text).text(), date.text()) << text;
    }
}

TEST_F(Moments, BoundTheOpeningOfServers)
{
    const Date first = localTime(2015, 6, 1);
    const Date last = localTime(2015, 7, 1);
    // The first moment belongs to the window, the last doesn't. A 0 leaves its side open, and a
    // text without two readable bounds gives a window that holds everything.
    const struct {
        std::string_view text;
        bool before, first, last;
    } windows[] = {
        {"{{2015,6,1},{2015,7,1}}", false, true, false},
        {"{{2015,6,1}, 0}", false, true, true},
        {"{0, {2015,7,1}}", true, true, false},
        {"{0,0}", true, true, true},
        {"", true, true, true},
        {"{{2015,6,1}}", true, true, true},
        {"{x,{2015,6,1}}", true, true, true},
    };
    for (const auto& each : windows) {
        const auto window = parseOpenWindow(each.text);
        EXPECT_EQ(window.holds(first + -1), each.before) << each.text;
        EXPECT_EQ(window.holds(first), each.first) << each.text;
        EXPECT_EQ(window.holds(last), each.last) << each.text;
    }
}

TEST_F(Moments, LieInCycles)
{
    // The test tells whether a time lies outside the current cycle. At 9:30 that cycle began at
    // 6:00 today, so 6:00 gives false while 5:59:59 and 6:00 tomorrow give true. The second
    // argument is the length in seconds, a day if left out.
    const auto test = cycleTest(localTime(2000, 1, 1, 6));
    EXPECT_TRUE(test(0));
    EXPECT_FALSE(test(seconds(localTime(2015, 5, 20, 6))));
    EXPECT_TRUE(test(seconds(localTime(2015, 5, 20, 5, 59, 59))));
    EXPECT_TRUE(test(seconds(localTime(2015, 5, 21, 6))));
    EXPECT_TRUE(cycleTest(localTime(2000, 1, 1), 3600)(seconds(localTime(2015, 5, 20, 8, 59))));
}

TEST_F(Moments, LieInTheSameCyclesInSummerTime)
{
    const TimeZone zone(TimeZone::berlin);
    set(localTime(2015, 5, 20, 0, 30));
    // The start lies in winter time. Counting plain 24 hours from it would begin each summer day
    // at 1:00 and put 23:59 and 0:30 into one cycle.
    const auto test = cycleTest(localTime(2000, 1, 1));
    EXPECT_FALSE(test(seconds(localTime(2015, 5, 20))));
    EXPECT_TRUE(test(seconds(localTime(2015, 5, 19, 23, 59))));
}

TEST(WhenClockSet, WaitsForTheLogin)
{
    int calls = 0;
    whenClockSet([&] { ++calls; });
    // Multiplying shows the order: 0 + 1, then * 10 gives 10, the other way round 1. If the second
    // login called them again, it would be 110.
    whenClockSet([&] { calls *= 10; });
    EXPECT_EQ(calls, 0);
    GameTime::synchronise(5000, true);
    bus::common().emit(CommonModuleEvent::LOGIN);
    bus::common().emit(CommonModuleEvent::LOGIN);
    EXPECT_EQ(calls, 10);
    // After the login there is nothing to wait for, so the call comes at once.
    whenClockSet([&] { ++calls; });
    EXPECT_EQ(calls, 11);
    pergame::end();
}
