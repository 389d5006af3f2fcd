#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Graphics.h"

// Whether the object's position is rounded down to whole pixels, or may lie at half a pixel.
enum class Half { down, exact };
// Moves the object to the middle of the game. Call this again on "gameSizeChange".
void centreInGame(DisplayObject& object, Half half = Half::down);
// Centres by `size` in place of the object's own size, for objects that draw beyond their layout. The object may then
// stand on half a pixel.
void centreInGame(DisplayObject& object, Point size);

// Moves and sizes the object: a text field gets that box, anything else is scaled.
void setBox(DisplayObject& object, const Rect& box);

// Returns the window's area in the coordinates of `space`, which must be on the stage. The game may be scaled and
// shifted.
Rect windowIn(const DisplayObject& space);

// Lets the pointer pass through the container and through everything in it.
void ignorePointer(Container& container);

// Adds a rectangle to the drawing. A picture fills it with copies side by side, of which the matrix places the first.
void paintRect(Graphics& graphics, const Rect& area, uint32_t color, double alpha = 1);
void paintRect(Graphics& graphics, const Rect& area, Bitmap& picture, const Matrix& matrix = {});
// Makes the drawing a black veil over the whole window, wherever the object lies and however the game is scaled.
void paintVeil(Graphics& graphics, double alpha);
// Makes the drawing an unseen area that takes the pointer.
void hitArea(Graphics& graphics, const Rect& area);

struct Snapshot {
    Ref<Bitmap> picture; // none when the object is empty or too large
    Point offset;        // place of the picture in the object's own coordinates
};
// Draws the object into a new bitmap, which belongs to the caller. The object's own place, scale, alpha and visibility
// don't count; those of its children do.
Snapshot snapshot(DisplayObject& object);
// Draws only that part of the object.
Snapshot snapshot(DisplayObject& object, const Rect& area);
