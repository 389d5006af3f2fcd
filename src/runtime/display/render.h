#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

namespace rt {

// Draws an object with all that it holds onto a picture, inside `clip` (pixels of the picture). `matrix` leads from the
// object's own coordinates to the picture's pixels; its own place in its parent doesn't count.
void render(DisplayObject& object, Pixels& picture, const Matrix& matrix, const Rect& clip, bool smooth = true);

} // namespace rt
