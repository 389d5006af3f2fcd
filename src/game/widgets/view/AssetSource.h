#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// Pictures of the common art that other views share.
namespace AssetSource {

// When the common art is in.
void setup();
// Beside the links that take the player to a quest's place. None before setup().
Ref<Bitmap> TaskTransfer();

} // namespace AssetSource
