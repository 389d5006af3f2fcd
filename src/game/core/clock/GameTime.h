#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/base/Callback.h"

// The server's clock: its time at the last synchronisation plus what has passed here since. Before the first one the
// seconds are 0 and the date is invalid. The one instance ticks, and runs the registered calls.
class GameTime : public Object, public ITick {
public:
    using Call = Callback<>;

    // From the login reply and from every heartbeat, in server seconds. The login's also begins `serverLoginTime`.
    static void synchronise(int32_t serverSeconds, bool login = false);
    // When these two were: by the server, in milliseconds, not-a-number before; and by this program's own timer.
    static double serverLoginTime();
    static int64_t clientLoginTimer();
    static double lastServerUpdateTime();
    static int64_t lastClientUpdateTimer();

    static int32_t currServerTime();
    static Date currServerDate();
    // Seconds until a moment; negative when it has passed.
    static int32_t remainTime(double time);
    // Local seconds of the day, both ends included; no wrap over midnight.
    static bool isDayTimeIn(Date date, Date from, Date to);
    // Later than, and not earlier than. False when one is no date.
    static bool greateOperateCompareDate(Date left, Date right) { return left.milliseconds > right.milliseconds; }
    static bool greateOrEqualCompareData(Date left, Date right) { return left.milliseconds >= right.milliseconds; }

    // Daily at the date's hour, minute and second. Who stays registered is called at that second and at the next one.
    static void registerTime(Date timeOfDay, Call call);
    static void unregisterTime(const Call& call);
    // Once for each date, when the server's time reaches it.
    static void registerAccurateTime(Date date, Call call);
    // Without a date, all of them.
    static void unregisterAccurateTime(const Call& call, Date date = {});

    void update(int times, double dt) override;

private:
    double seconds_ = 0; // since the last check
    Date checked_;       // server time of the last check
};
