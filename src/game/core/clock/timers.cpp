/*
 * Makes timers that belong to one owner per game, whose destructor cancels whatever was started
 * with its address.
 */
#include "game/core/clock/timers.h"

#include "game/core/common/PerGame.h"

namespace {

struct Owner {
    ~Owner() { cancelAll(this); }
};
PerGame<Owner> owner;

} // namespace

TimerId afterInGame(int64_t milliseconds, Fn call)
{
    return after(milliseconds, std::move(call), &owner());
}

Ref<Timer> timerInGame(double milliseconds, int times)
{
    return create<Timer>(milliseconds, times, &owner());
}
