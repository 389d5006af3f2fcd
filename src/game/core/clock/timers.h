#pragma once

#include "game/core/common/game.h"
#include "runtime/host/loop.h"

// The runtime's after() and Timer, but they end with the game. Game code uses no others; cancel() takes the handle.
TimerId afterInGame(int64_t milliseconds, Fn call);
Ref<Timer> timerInGame(double milliseconds, int times = 0);
