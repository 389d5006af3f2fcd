#pragma once

#include "game/core/common/game.h"

// Calls `send` at once while the player's line stands, else when it has been restored. Use it for requests that no
// click repeats.
void whenConnected(Fn send);
