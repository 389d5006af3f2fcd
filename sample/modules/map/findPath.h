#pragma once

#include "game/world/scene/objects/BaseSceneObjInfo.h"

class SceneMapInfo;

// Finds a way around obstacles that ends within `reach` pixels of the goal, or as near to it as one can get. Returns an
// empty path when no step is needed or possible.
WalkPath findPath(const SceneMapInfo& map, Point from, Point goal, double reach = 0);
