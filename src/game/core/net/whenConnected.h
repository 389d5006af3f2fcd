#pragma once

#include "game/core/common/game.h"

// Sends at once over the player's line, or else when it has been restored. For requests that no click repeats.
void whenConnected(Fn send);
