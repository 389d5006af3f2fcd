#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/effect/particle/particles.h"

// A light that flies from one point to another and sheds sparks, all in one bitmap. Goes when the last has faded.
class SceneCdOpenParticleEffect : public BitmapView, public ITick, public virtual IDispose {
public:
    // In its parent's coordinates, in `cost` milliseconds. Calls back on arrival. Shows nothing over too large an area.
    void play(Point from, Point to, double cost, Fn callBack = {});
    void update(int times, double dt) override;
    // Frees particles and pixels.
    void clear();
    void dispose() override;

private:
    void shed(int count);

    Ref<ParticleMoveWrapper> head_;
    std::vector<Ref<ParticleMoveWrapper>> sparks_;
    Fn callBack_;
};
