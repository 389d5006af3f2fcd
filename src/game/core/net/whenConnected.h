#pragma once

#include "game/core/common/game.h"

// Calls `send` at once if the player is connected, else as soon as the connection has been restored. Use it for
// requests that the player can't repeat with a click.
void whenConnected(Fn send);

// Like whenConnected(), but calls `send` again after each later recovery, since the answer may have been lost with the
// line.
void atEachConnection(Fn send);
