#pragma once

#include "game/core/common/game.h"

namespace LoginSocketProxy {

// Takes over the launcher's connection, and logs the player in to the game.
void loginSocket(Ref<Object> socket);

} // namespace LoginSocketProxy
