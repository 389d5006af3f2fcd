#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/base/Callback.h"

// The server's clock: the server's time at the last synchronisation, plus what has passed since. Before the first
// synchronisation the seconds are 0 and the date is invalid. Its one instance is a ticker that runs the registered
// calls.
class GameTime : public Object, public ITick {
public:
    using Call = Callback<>;

    // Sets the clock to the server's time, which comes with the login reply and with every heartbeat. `login` also sets
    // serverLoginTime().
    static void synchronise(int32_t serverSeconds, bool login = false);
    // The moments of the login and of the last synchronisation. The server's times are in milliseconds, and
    // not-a-number before that moment; the client's come from clock::millis().
    static double serverLoginTime();
    static int64_t clientLoginTimer();
    static double lastServerUpdateTime();
    static int64_t lastClientUpdateTimer();

    static int32_t currServerTime();
    static Date currServerDate();
    // Returns the seconds until `time`, which is in server seconds; negative when it has passed.
    static int32_t remainTime(double time);
    // Compares only the local time of day. Both ends belong to the span, which can't reach over midnight.
    static bool isDayTimeIn(Date date, Date from, Date to);
    // These tell whether `left` is later, and whether it is later or equal. They return false when a date is invalid.
    static bool greateOperateCompareDate(Date left, Date right) { return left.milliseconds > right.milliseconds; }
    static bool greateOrEqualCompareData(Date left, Date right) { return left.milliseconds >= right.milliseconds; }

    // Runs the call every day at the date's hour, minute and second, and again one second later unless it has been
    // unregistered by then.
    static void registerTime(Date timeOfDay, Call call);
    static void unregisterTime(const Call& call);
    // Runs the call once, when the server's time reaches the date. One call may be registered for several dates.
    static void registerAccurateTime(Date date, Call call);
    // Without a date, the call is removed for all its dates.
    static void unregisterAccurateTime(const Call& call, Date date = {});

    void update(int times, double dt) override;

private:
    double seconds_ = 0; // since the last check
    Date checked_;       // server time of the last check
};
