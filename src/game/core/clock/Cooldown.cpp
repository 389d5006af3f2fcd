/*
 * Keeps a running flag that callers set and that a check in every frame clears again.
 */
#include "game/core/clock/Cooldown.h"

#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"

Cooldown::Cooldown(std::function<int()> length, std::function<void(Value)> announce)
    : length_(std::move(length)), announce_(std::move(announce)),
      ticker_(create<InfoTicker>(0, [this](int) { check(); }))
{
}

void Cooldown::set(bool running)
{
    if (running != running_) store(running, {});
}

void Cooldown::force(bool running, double begin)
{
    store(running, begin);
}

void Cooldown::store(bool running, const Value& begin)
{
    running_ = running;
    // A change to false leaves the ticker on; check() stops it later.
    if (running) ticker_->start();
    announce_(begin);
}

void Cooldown::check()
{
    constexpr int margin = 200;
    const double passed = game().systemDate->getSystemDate().milliseconds - lastUse;
    // With a length of 1000, 1199 ms still wait and 1200 end it.
    if (passed < length_() + margin) return;
    ticker_->stop();
    set(false);
}
