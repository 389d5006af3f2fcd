#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Graphics.h"

// Whole pixels, or half ones too: panels at their first draw, result panels, the waiting box.
enum class Half { down, exact };
// In the middle of the game. Call it again on "gameSizeChange".
void centreInGame(DisplayObject& object, Half half = Half::down);

// Makes the drawing an unseen area that takes the pointer.
void hitArea(Graphics& graphics, const Rect& area);

struct Snapshot {
    Ref<Bitmap> picture; // none of what is empty or too large
    Point offset;        // of the picture, in the object's own coordinates
};
// The object's own place, scale, alpha and visibility don't count; its children's do. The caller owns the pixels.
Snapshot snapshot(DisplayObject& object);
