#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Graphics.h"

// Whole pixels, or half ones too: panels at their first draw, result panels.
enum class Half { down, exact };
// In the middle of the game. Call it again on "gameSizeChange".
void centreInGame(DisplayObject& object, Half half = Half::down);
// By the size of its layout, for what draws beyond that. Half pixels are kept.
void centreInGame(DisplayObject& object, Point size);

// Moves and sizes it: a text field gets that box, anything else is scaled.
void setBox(DisplayObject& object, const Rect& box);

// The window, in the coordinates of something on the stage: the game may be scaled and shifted.
Rect windowIn(const DisplayObject& space);

// The pointer passes through it, and through all that it holds.
void ignorePointer(Container& container);

// Both add a rectangle to the drawing. The picture is repeated from where the matrix puts it.
void paintRect(Graphics& graphics, const Rect& area, uint32_t color, double alpha = 1);
void paintRect(Graphics& graphics, const Rect& area, Bitmap& picture, const Matrix& matrix = {});
// Makes the drawing a black veil over the whole window, wherever the object lies and however the game is scaled.
void paintVeil(Graphics& graphics, double alpha);
// Makes the drawing an unseen area that takes the pointer.
void hitArea(Graphics& graphics, const Rect& area);

struct Snapshot {
    Ref<Bitmap> picture; // none of what is empty or too large
    Point offset;        // of the picture, in the object's own coordinates
};
// The object's own place, scale, alpha and visibility don't count; its children's do. The caller owns the pixels.
Snapshot snapshot(DisplayObject& object);
// Of that part alone.
Snapshot snapshot(DisplayObject& object, const Rect& area);
