#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

// Each setter replaces all filters of the object. For grey beside a glow, set a list of both.
namespace ColorUtils {

Filter grayMatrix();

void setGray(DisplayObject& object);
void setGreen(DisplayObject& object);
void setFiltersNull(DisplayObject& object);

} // namespace ColorUtils
