#pragma once

#include "game/core/common/game.h"

#include <vector>

class BaseEffect;
struct MovieTemplateInfo;

// The small animations in chat lines and other texts.
namespace FaceManager {

// Loads the package that holds the frames of all faces.
void setup();
// All faces in order. The first one has the number 1.
const std::vector<Ref<const MovieTemplateInfo>>& faces();
// Returns the face of this number, playing. The caller disposes of it. Returns nullptr for a number without a face, and
// as long as the package isn't loaded.
Ref<BaseEffect> getFace(int number);

} // namespace FaceManager
