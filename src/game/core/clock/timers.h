#pragma once

#include "game/core/common/game.h"
#include "runtime/host/loop.h"

// These work like the runtime's after() and Timer, but end with the game. Game code uses no others. cancel() takes the
// returned id.
TimerId afterInGame(int64_t milliseconds, Fn call);
Ref<Timer> timerInGame(double milliseconds, int times = 0);
