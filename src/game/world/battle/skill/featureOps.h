#pragma once

#include "game/core/common/game.h"

class BaseSkillEffect;

// Adjusts the scale or the place of one skill effect.
class IFeatureOp : public Object, public virtual IDispose {
public:
    // Called when the frames have arrived.
    virtual void onInitPos() = 0;
    // Called after each placement, unless the effect's kind places by a rule of its own.
    virtual void onUpdatePos() = 0;
};

// Each operation takes its number from the effect's extra parameter of the same name, and changes nothing without it.
class FeatureOp : public IFeatureOp {
public:
    explicit FeatureOp(BaseSkillEffect* effect);

    void onInitPos() final;
    void onUpdatePos() final;
    void dispose() final { effect_ = nullptr; }

protected:
    virtual void start(BaseSkillEffect&) const {}
    virtual void placed(BaseSkillEffect&) const {}

private:
    Weak<BaseSkillEffect> effect_;
};

// These scale the picture, and keep its middle and its lower edge where the effect's alignment asks for it.
struct XScaleOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
    void placed(BaseSkillEffect& effect) const override;
};
struct YScaleOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
    void placed(BaseSkillEffect& effect) const override;
};

// These put the far end of the widest frame, or the foot of the tallest one, on the target.
struct PinTargetXOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
};
struct PinTargetYOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
};

// Does nothing: the kinds that point somewhere turn themselves.
struct RotateOp : FeatureOp {
    using FeatureOp::FeatureOp;
};

// These shift every frame.
struct XCalibrationOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void placed(BaseSkillEffect& effect) const override;
};
struct YCalibrationOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void placed(BaseSkillEffect& effect) const override;
};

// These move the effect once.
struct XDeflectionOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
};
struct YDeflectionOp : FeatureOp {
    using FeatureOp::FeatureOp;
    void start(BaseSkillEffect& effect) const override;
};

// Returns one operation for each feature bit of SkillEffectType, in the order in which they work.
std::vector<Ref<IFeatureOp>> makeFeatureOps(BaseSkillEffect* effect, unsigned features);
