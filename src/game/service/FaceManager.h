#pragma once

#include "game/effect/IEffects.h"

// The small animations in chat lines and other texts.
namespace FaceManager {

// By number, from 1 on.
const std::vector<MovieTemplateInfo>& faces();

} // namespace FaceManager
