#include "game/core/clock/TickManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>

TickManager::TickManager() : last_(clock::millis()) {}

void TickManager::init()
{
    // Whoever still holds the clock of an ended game, or runs in its last pass, finds it empty.
    pergame::onEnd([self = Weak<TickManager>(this)] {
        if (const auto held = self.lock()) std::exchange(held->ticks_, {});
    });
}

void TickManager::follow(Dispatcher& frames)
{
    frames.on(ev::frame, this, &TickManager::pass);
}

void TickManager::addTick(ITick* tick)
{
    if (tick && !inTick(tick)) ticks_.emplace_back(tick);
}

void TickManager::removeTick(ITick* tick)
{
    const auto it = std::find(ticks_.begin(), ticks_.end(), tick);
    if (it == ticks_.end()) return;
    const auto held = std::move(*it); // may end here, and take others off
    ticks_.erase(it);
}

bool TickManager::inTick(const ITick* tick) const
{
    return holds(ticks_, tick);
}

void TickManager::pass()
{
    const int64_t now = clock::millis();
    const auto dt = static_cast<double>(now - std::exchange(last_, now));
    if (tickTimes_ > 10000) tickTimes_ %= 10000;
    ++tickTimes_;
    const bool catchUp = !config().ISACTIVITY && ((dt > 100 && dt < 160) || dt > 500);
    const int times = catchUp ? toInt32(dt / enterFrameTick) : 1;

    // By position in the list as it is now: who is added waits for the next frame, and when an earlier ticker is taken
    // off, the one that did so moves into the next position and is updated again.
    for (size_t i = ticks_.size(); i-- > 0;) {
        if (i >= ticks_.size()) continue;
        const auto tick = ticks_[i];
        guarded([&] { tick->update(times, dt); });
    }
}

void takeOffClock(ITick* tick)
{
    if (const auto& ticks = api().tickManager) ticks->removeTick(tick);
}

bool mayDraw(double stageX, double dt)
{
    if (dt <= SKIP_TIME) return true;
    const bool left = toInt32(stageX) < config().GAME_HALF_WIDTH;
    return left == (api().tickManager->tickTimes() % 2 == 0);
}
