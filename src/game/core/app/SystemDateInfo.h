#pragma once

#include "game/core/clock/ITick.h"

// The server's date, as skill cooldowns, mails and chat lines see it; GameTime is another clock. From its first
// synchronisation on it ticks, and looks for the daily moments.
class SystemDateInfo : public Object, public ITick {
public:
    SystemDateInfo();

    void syncSystemDate(Date date);
    // Before the first synchronisation, the machine's.
    Date getSystemDate() const;
    // The same, but invalid until the server has told it.
    Date getKnownDate() const { return known_ ? getSystemDate() : Date(); }

    void update(int times, double dt) override;

private:
    Date serverDate_;
    bool known_ = false;
    int64_t synchronised_; // when, in milliseconds since program start
    double passed_ = 0;
    int weekday_ = -1; // at the last check
};
