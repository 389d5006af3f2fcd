#pragma once

#include "game/common/game.h"
#include "runtime/display/DisplayObject.h"

#include <vector>

class PackageData;

// An animation out of a frame package.
struct MovieTemplateInfo {
    int id = 0;
    std::vector<int> frames; // one for each tick
    int time = -1;           // for so many milliseconds it repeats; −1 is once through
};

class IEffects : public Object {
public:
    // Playing, without a parent, at 0, 0. An IDispose: it ends when whoever asked for it disposes of it.
    virtual Ref<DisplayObject> play(const MovieTemplateInfo& movie, const Ref<PackageData>& frames) = 0;
};
