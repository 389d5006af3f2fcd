#pragma once

#include "game/core/clock/ITick.h"

// The server's date for skill cooldowns, mails and chat lines. GameTime is a separate clock. After the first
// synchronisation this one emits DATETIME_UPDATE on each new day, and clears the list of guild enemies at 18:00.
class SystemDateInfo : public Object, public ITick {
public:
    SystemDateInfo();

    void syncSystemDate(Date date);
    // Returns the machine's date before the first synchronisation.
    Date getSystemDate() const;
    // Returns an invalid date before the first synchronisation.
    Date getKnownDate() const { return known_ ? getSystemDate() : Date(); }

    void update(int times, double dt) override;

private:
    Date serverDate_;
    bool known_ = false;
    int64_t synchronised_; // when, in milliseconds since program start
    double passed_ = 0;
    int weekday_ = -1; // at the last check
};
