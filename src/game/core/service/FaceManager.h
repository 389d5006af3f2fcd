#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

#include <vector>

struct MovieTemplateInfo;

// The small animations in chat lines and other texts.
namespace FaceManager {

// Loads the package that holds the frames of all.
void setup();
// By number, from 1 on.
const std::vector<MovieTemplateInfo>& faces();
// None for a number without a face, and until the package is in.
Ref<DisplayObject> getFace(int number);

} // namespace FaceManager
