#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"
#include "runtime/display/composite.h"

namespace rt {

struct Shown;

// Draws an object with all that it holds onto a picture, inside `clip` (pixels of the picture). `matrix` leads from the
// object's own coordinates to the picture's pixels. Its own place, alpha, colour transform, blend mode, mask and
// visibility don't count; its filters do, and all that its children have.
void render(DisplayObject& object, Pixels& picture, const Matrix& matrix, const Rect& clip, bool smooth = true);

// What has to be put onto a picture to draw these areas of it. The record is up to date.
std::vector<Sprite> flatten(const Shown& top, const Rect& picture, const std::vector<Rect>& areas, bool smooth);

} // namespace rt
