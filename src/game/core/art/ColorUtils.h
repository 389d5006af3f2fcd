#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

// Each setter replaces all filters of the object. For grey beside a glow, set a list of both.
namespace ColorUtils {

Filter grayMatrix();

// Each replaces the object's filters; `gray` false takes them away.
void setGray(DisplayObject& object, bool gray = true);
void setGreen(DisplayObject& object);
void setFiltersNull(DisplayObject& object);

} // namespace ColorUtils
