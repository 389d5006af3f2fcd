/*
 * Adds up frame times and calls back when they reach the period.
 */
#include "game/core/clock/InfoTicker.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "runtime/base/numbers.h"

void InfoTicker::start()
{
    api().tickManager->addTick(this);
}

void InfoTicker::stop()
{
    takeOffClock(this);
}

bool InfoTicker::active() const
{
    return api().tickManager->inTick(this);
}

void InfoTicker::update(int, double dt)
{
    passed_ = toInt32(passed_ + dt);
    // The count is cleared first, so the callback may restart the ticker.
    if (passed_ >= period_) call_(std::exchange(passed_, 0));
}
