#include "game/core/clock/InfoTicker.h"

#include "game/core/app/GlobalAPI.h"
#include "runtime/base/numbers.h"

void InfoTicker::start()
{
    if (const auto& ticks = api().tickManager) ticks->addTick(this);
}

void InfoTicker::stop()
{
    if (const auto& ticks = api().tickManager) ticks->removeTick(this);
}

bool InfoTicker::active() const
{
    const auto& ticks = api().tickManager;
    return ticks && ticks->inTick(this);
}

void InfoTicker::update(int, double dt)
{
    passed_ = toInt32(passed_ + dt);
    if (passed_ >= period_) call_(std::exchange(passed_, 0));
}
