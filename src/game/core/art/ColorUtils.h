#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

// Each setter replaces all filters of the object. To show grey together with a glow, set a list of both filters.
namespace ColorUtils {

Filter grayMatrix();

// Removes all filters when `gray` is false.
void setGray(DisplayObject& object, bool gray = true);
void setGreen(DisplayObject& object);
void setFiltersNull(DisplayObject& object);

} // namespace ColorUtils
