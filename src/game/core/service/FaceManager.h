#pragma once

#include "game/core/common/game.h"

#include <vector>

class BaseEffect;
struct MovieTemplateInfo;

// The small animations in chat lines and other texts.
namespace FaceManager {

// Loads the package that holds the frames of all.
void setup();
// By number, from 1 on.
const std::vector<Ref<const MovieTemplateInfo>>& faces();
// Playing, until whoever asked for it disposes of it. None for a number without a face, and until the package is in.
Ref<BaseEffect> getFace(int number);

} // namespace FaceManager
