#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

#include <vector>

class PackageData;

// An animation out of a frame package.
struct MovieTemplateInfo {
    int id = 0;
    std::vector<int> frames; // one for each tick
    int time = -1;           // for so many milliseconds it repeats; −1 is once through
};

// A frame effect that fetches its frames itself.
class ILoadEffect : public BitmapView, public virtual IDispose {
public:
    virtual int movieId() const = 0;
    virtual void playEffect(int priority = 1) = 0;
    // Gives its frames back; it won't play again.
    virtual void clear() = 0;
};

class IEffects : public Object {
public:
    // Playing, without a parent, at 0, 0. An IDispose: it ends when whoever asked for it disposes of it.
    virtual Ref<DisplayObject> play(const MovieTemplateInfo& movie, const Ref<PackageData>& frames) = 0;
    // None for an unknown movie.
    virtual Ref<ILoadEffect> makeLoadEffect(int movieId) = 0;
    // The same, but dispose() keeps the frames and gives it to the SceneEffectPoolManager.
    virtual Ref<ILoadEffect> makeSceneEffect(int movieId) = 0;
};
