#pragma once

#include "game/core/art/NumberSprite.h"

// Makes floating numbers. All numbers share the same pictures.
namespace NumberCache {

// Call this once the art is loaded. Before that, numbers are empty.
void setup();
// Makes a number for an AttackTargetResultType. The colour "green" marks a gain, which gets a plus sign if its digits
// include one. `pure` below 0 shows only the digits, above 0 only the label. A type that shows no number gives an empty
// sprite.
Ref<NumberSprite> getNumber(int value, int type, std::string_view color = {}, int side = 1, int pure = 0);

// Each returns nullptr when the art lacks the picture.
Ref<Bitmap> getCriticalAsset();
Ref<Bitmap> getCtBgAsset();

} // namespace NumberCache
