/*
 * Tests the server clock and the calls registered with it, daily ones by time of day and accurate
 * ones for a single moment. The server time is static and runs on from the last synchronise(),
 * while each GameTime object counts for itself what it has already passed. The fixture puts its
 * first clock on the ticker, so frame() both advances the time and updates that clock. Tests that
 * replace the clock have to call update() themselves.
 */
#include "game/core/clock/GameTime.h"
#include "runtime/base/dates.h"
#include "support/TickingGame.h"
#include "support/TimeZone.h"

namespace {

const Date noon = localTime(2024, 3, 5, 12);

struct ServerClock : TickingGame {
    ServerClock() { ticks->addTick(gameTime.get()); }

    // The server time has whole seconds, so milliseconds are cut off. The flag makes this the time
    // of login too, which a plain synchronise() leaves alone.
    static void set(Date date) { GameTime::synchronise(static_cast<int32_t>(date.milliseconds / 1000), true); }
    // Sets the clock from one date to the other, as a heartbeat does, and returns the calls that came with the second.
    int callsBetween(Date from, Date to)
    {
        set(from);
        gameTime = create<GameTime>();
        gameTime->update(1, 1000);
        // A new clock may already call at the first date: at two seconds past midnight it still
        // makes the midnight call. Such calls don't count here.
        calls = 0;
        set(to);
        gameTime->update(1, 1000);
        return calls;
    }

    Ref<GameTime> gameTime = create<GameTime>();
    int calls = 0;
};

} // namespace

TEST_F(ServerClock, RunsOnFromItsLastSynchronisation)
{
    EXPECT_EQ(GameTime::currServerTime(), 0);
    EXPECT_FALSE(GameTime::currServerDate().valid());
    GameTime::synchronise(5000, true);
    time.advance(1500);
    EXPECT_EQ(GameTime::currServerTime(), 5001);
    // The half second counts and the rest is cut towards zero: 5010 - 5001.5 = 8.5 gives 8, and
    // 4990 - 5001.5 = -11.5 gives -11.
    EXPECT_EQ(GameTime::remainTime(5010), 8);
    EXPECT_EQ(GameTime::remainTime(4990), -11);
    GameTime::synchronise(4999);
    EXPECT_EQ(GameTime::currServerTime(), 4999);
    EXPECT_EQ(GameTime::serverLoginTime(), 5'000'000);
    EXPECT_EQ(GameTime::lastServerUpdateTime(), 4'999'000);
    EXPECT_EQ(GameTime::lastClientUpdateTimer() - GameTime::clientLoginTimer(), 1500);
}

TEST_F(ServerClock, KnowsTimesOfDay)
{
    // The day is ignored, for noon is in 2024 and the bounds are in 2012. Both bounds belong to
    // the span, but one that runs over midnight, such as 22 to 2, holds nothing.
    const auto at = [](int hour) { return localTime(2012, 1, 1, hour); };
    EXPECT_TRUE(GameTime::isDayTimeIn(noon, at(12), at(13)));
    EXPECT_TRUE(GameTime::isDayTimeIn(noon, at(11), at(12)));
    EXPECT_FALSE(GameTime::isDayTimeIn(at(23), at(22), at(2)));
    EXPECT_FALSE(GameTime::isDayTimeIn({}, at(0), at(2)));
}

TEST_F(ServerClock, CallsDailyUntilTheMinuteEnds)
{
    GameTime::registerTime(localTime(2012, 12, 1, 12, 0, 58), [&] { ++calls; });
    GameTime::registerTime(localTime(2012, 12, 1), [] { FAIL() << "midnight, before the clock was set"; });
    frame(1000);
    // from counts seconds after noon. The call is due at second 58, and a new clock still makes it
    // until the minute ends: 57 s + 2500 ms is 59.5 and calls, 58 s + 3500 ms is 61.5 and doesn't.
    const struct {
        int from, milliseconds, calls;
    } checks[] = {{10, 1000, 0}, {57, 1000, 1}, {58, 1000, 1}, {59, 1000, 0}, {57, 2500, 1}, {58, 3500, 0}};
    for (const auto& check : checks) {
        set(noon + 1000.0 * check.from);
        gameTime = create<GameTime>(); // a new clock has counted no seconds yet
        calls = 0;
        time.advance(check.milliseconds);
        gameTime->update(1, check.milliseconds);
        EXPECT_EQ(calls, check.calls) << check.from << " s, " << check.milliseconds << " ms";
    }
}

TEST_F(ServerClock, CallsDailyWhateverIsSkipped)
{
    const Date midnight = localTime(2024, 3, 6);
    GameTime::registerTime(localTime(2012, 12, 1), [&] { ++calls; });
    // A clock that has already counted makes up the midnight it jumped over, even five hours
    // later, unlike a new one. A jump back over midnight calls nothing.
    const struct {
        double from, to; // seconds after midnight
        int calls;
    } jumps[] = {{-2, 3, 1}, {-30, 90, 1}, {-1, 5 * 3600, 1}, {-90, -1, 0}, {2, 90, 0}, {5, -5, 0}};
    for (const auto& [from, to, expected] : jumps) {
        EXPECT_EQ(callsBetween(midnight + 1000 * from, midnight + 1000 * to), expected)
            << from << " s to " << to << " s";
    }
}

TEST_F(ServerClock, BeginsEachDayOnceWhereSummerTimeChangesAtMidnight)
{
    // Must come before the dates, since localTime() reads them in the current zone.
    const TimeZone zone(TimeZone::santiago);
    GameTime::registerTime(localTime(2012, 12, 1), [&] { ++calls; });
    const Date noMidnight = localTime(2024, 9, 8, 1); // comes a second after 23:59:59
    EXPECT_EQ(callsBetween(noMidnight + -1000, noMidnight), 1);
    EXPECT_EQ(callsBetween(noMidnight, noMidnight + 1000), 0);

    const Date midnight = localTime(2024, 4, 7); // 23:00 to 23:59 came twice
    // The step from the first 23:59:59 to the second 23:00:00 goes back on the clock face and must
    // not begin a day.
    EXPECT_EQ(callsBetween(midnight + -3'601'000, midnight + -3'600'000), 0);
    EXPECT_EQ(callsBetween(midnight + -1000, midnight), 1);
}

TEST_F(ServerClock, CallsTheOthersWhenOneFails)
{
    set(noon);
    frame(1000);
    for (const bool broken : {true, false, true}) {
        const auto act = [this, broken] {
            // Counted before the throw, so failing calls show too: three rounds of one daily and
            // one accurate call make 6.
            ++calls;
            if (broken) throw Error("broken");
        };
        GameTime::registerTime(noon + 5000, act);
        GameTime::registerAccurateTime(noon + 5000, act);
    }
    frame(4000);
    EXPECT_EQ(calls, 6);
}

TEST_F(ServerClock, CallsOnceForEachMoment)
{
    set(noon);
    const GameTime::Call call = [&] { ++calls; };
    // The moments are 1.5 s, twice, 2.5 s and 99.5 s after noon, so each falls between two frames.
    for (const int second : {2, 2, 3, 100}) GameTime::registerAccurateTime(noon + (1000.0 * second - 500), call);
    GameTime::registerAccurateTime(noon + -5000, call);
    for (int i = 0; i < 4; ++i) frame(1000);
    EXPECT_EQ(calls, 3);

    // A registration is found by its call and its moment together. The next frame reaches 100 s,
    // where the call would have been due.
    GameTime::unregisterAccurateTime(call, noon + 99'500);
    frame(96'000);
    EXPECT_EQ(calls, 3);
}

TEST_F(ServerClock, PassesNoMomentOverWhateverTheFrames)
{
    set(noon);
    frame(30);
    for (int i = 1; i <= 100; ++i) GameTime::registerAccurateTime(noon + 100.0 * i, [&] { ++calls; });
    for (int i = 0; i < 200; ++i) frame(30);
    set(noon + 5000); // a heartbeat sets the clock back
    // The clock went from 6.03 s back to 5 s and now runs to 12 s. The moments between 5 and 6 s
    // come by again but must not call twice.
    for (int i = 0; i < 200; ++i) frame(35);
    EXPECT_EQ(calls, 100);
}

TEST_F(ServerClock, LetsCallsChangeWhatIsRegistered)
{
    set(noon);
    std::string log;
    GameTime::Call one;
    GameTime::Call other;
    const auto leave = [&](const char* name) {
        log += name;
        GameTime::unregisterTime(one);
        GameTime::unregisterTime(other);
        // Neither these nor the other call, removed while its turn is due, may run in the same
        // pass. So many additions would also move the elements of a vector that is being walked.
        for (int i = 0; i < 100; ++i) GameTime::registerTime(noon, [&] { log += "new"; });
    };
    one = [&] { leave("x"); };
    other = [&] { leave("x"); };
    GameTime::registerTime(noon + 1000, one);
    GameTime::registerTime(noon + 1000, other);
    frame(1000);
    EXPECT_EQ(log, "x");
}
