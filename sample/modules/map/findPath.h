#pragma once

#include "game/world/scene/objects/BaseSceneObjInfo.h"

class SceneMapInfo;

// Round what blocks the way, until it is within `reach` pixels of the goal, or else as near as one gets. Empty when
// there is no step to take.
WalkPath findPath(const SceneMapInfo& map, Point from, Point goal, double reach = 0);
