#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/display/Container.h"

namespace trail {

// A picture that flies off at once, fades, and is gone at its destination.
class BaseParticle : public Container, public ITick, public virtual IDispose {
public:
    // `speed` is in pixels a tick.
    BaseParticle(Ref<BitmapView> bitmap, Point source, Point destination, double speed)
        : bitmap_(std::move(bitmap)), sourcePoint_(source), destPoint_(destination), speed_(speed)
    {
    }
    void init() override;

    void update(int times, double dt) override;
    void dispose() override;

private:
    Ref<BitmapView> bitmap_;
    Point sourcePoint_;
    Point destPoint_;
    double speed_;
};

} // namespace trail

// A frame effect that flies to a point and scatters small copies of itself. This container stays empty: the effect and
// its copies are added to its parent, so add it there before you play it.
class BaseParticleEffect : public Container, public ITick, public virtual IDispose {
public:
    using Finished = std::function<void(BaseParticleEffect&)>;

    // `speed` is in pixels a tick.
    explicit BaseParticleEffect(MovieRef info, Finished finished = {}, double speed = 10)
        : effect_(create<BaseLoadEffect>(std::move(info))), finishCallbackFun_(std::move(finished)), speed_(speed)
    {
    }

    // Returns nullptr after dispose().
    BaseLoadEffect* effect() const { return effect_.get(); }
    // Places the effect.
    using Container::move;
    void move(double x, double y) override;
    // Lets the effect fly from its present place to this point. With `needClean` it ends there and calls `finished`,
    // else it goes on scattering copies.
    void moveTo(double x, double y, bool needClean = true);
    void play(int clearType = EffectClearType::NORMAL_EFFECT);
    void update(int times, double dt) override;
    // Copies that have started fly on.
    void dispose() override;

private:
    Point effectPoint() const { return {effect_->sceneX(), effect_->sceneY()}; }
    Ref<trail::BaseParticle> makeParticle() const;

    Ref<BaseLoadEffect> effect_;
    Ref<Bitmap> bitmapData_; // the first frame that the effect has shown
    Finished finishCallbackFun_;
    double speed_;
    Point sourcePoint_;
    std::optional<Point> destPoint_;
    bool needClean_ = false;
};
