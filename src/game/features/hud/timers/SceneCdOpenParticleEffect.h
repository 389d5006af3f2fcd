#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/effect/particle/particles.h"

// A light that flies from one point to another and sheds sparks, all drawn in one bitmap. The effect removes itself
// when the last spark has faded.
class SceneCdOpenParticleEffect : public BitmapView, public ITick, public virtual IDispose {
public:
    // Flies in `cost` milliseconds, in the parent's coordinates, and calls `callBack` on arrival. When the area is too
    // large for a bitmap, nothing is shown and nothing is called.
    void play(Point from, Point to, double cost, Fn callBack = {});
    void update(int times, double dt) override;
    void clear();
    void dispose() override;

private:
    void shed(int count);

    Ref<ParticleMoveWrapper> head_;
    std::vector<Ref<ParticleMoveWrapper>> sparks_;
    Fn callBack_;
};
