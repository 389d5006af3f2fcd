#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// Pictures of the common art that other views share.
namespace AssetSource {

// Call this when the common art has loaded.
void setup();
// Returns the picture beside the links that take the player to a quest's place, or nullptr before setup().
Ref<Bitmap> TaskTransfer();

} // namespace AssetSource
