#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"
#include "runtime/display/composite.h"

namespace rt {

struct Shown;

// Draws an object with all that it holds onto a picture, inside `clip`, which is in the picture's pixels. `matrix`
// leads from the object's own coordinates to these pixels. The object's own place, alpha, colour transform, blend mode,
// mask and visibility don't count; its filters do, and all that its children have.
void render(DisplayObject& object, Pixels& picture, const Matrix& matrix, const Rect& clip, bool smooth = true);

// Returns what has to be put onto a picture to draw these areas of it. The record must be up to date.
std::vector<Sprite> flatten(const Shown& top, const Rect& picture, const std::vector<Rect>& areas, bool smooth);

} // namespace rt
