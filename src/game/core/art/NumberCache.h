#pragma once

#include "game/core/art/NumberSprite.h"

// The pictures of the floating numbers: one of each, however many numbers show it.
namespace NumberCache {

// When the art is in. Before that, numbers are empty.
void setup();
// A gain ("green") has a plus sign where its digits have one. `pure` below 0 shows the digits alone, above 0 the label
// alone. A kind that shows nothing gives an empty sprite.
Ref<NumberSprite> getNumber(int value, int type, std::string_view color = {}, int side = 1, int pure = 0);

// None when the art lacks them.
Ref<Bitmap> getCriticalAsset();
Ref<Bitmap> getCtBgAsset();

} // namespace NumberCache
