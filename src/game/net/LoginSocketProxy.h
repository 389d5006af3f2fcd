#pragma once

#include "game/common/game.h"

// Takes over the launcher's connection.
namespace LoginSocketProxy {

// And logs the player in to the game.
void loginSocket(Ref<Object> socket);

} // namespace LoginSocketProxy
