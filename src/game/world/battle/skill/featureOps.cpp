/*
 * Turns the feature bits of a skill effect into small operations that correct its scale and place.
 * start() runs when the frames have arrived, since the pins need the largest frame; placed() runs
 * after a placement and adds to the x or y just set. The operations keep no numbers of their own
 * but read them from the effect at each call, and do nothing once the effect is gone.
 */
#include "game/world/battle/skill/featureOps.h"

#include "game/world/battle/skill/BaseSkillEffect.h"

#include <bit>

using namespace SkillEffectType;

FeatureOp::FeatureOp(BaseSkillEffect* effect) : effect_(effect) {}

void FeatureOp::onInitPos()
{
    if (effect_) start(*effect_.get());
}

void FeatureOp::onUpdatePos()
{
    if (effect_) placed(*effect_.get());
}

void XScaleOp::start(BaseSkillEffect& effect) const
{
    // Multiplies, so a mirrored scale of -1 with an xScale of 0.5 becomes -0.5 and keeps its sign.
    // A second run on top would shrink it to -0.25.
    effect.setScaleX(effect.scaleX() * effect.xScale());
}

void XScaleOp::placed(BaseSkillEffect& effect) const
{
    // One flag moves the picture by half the width it loses, both by all of it: at width 200 and
    // xScale 0.5 that is 50 or 100 pixels.
    const int shifts = std::popcount(effect.control() & (SC_IS_MIDDLE | SC_IS_VERTICAL));
    effect.setX(effect.x() + shifts * effect.frameSize().x * (1 - effect.xScale()) / 2 * effect.side());
}

void YScaleOp::start(BaseSkillEffect& effect) const
{
    effect.setScaleY(effect.scaleY() * effect.yScale());
}

void YScaleOp::placed(BaseSkillEffect& effect) const
{
    // A flag counts the whole lost height here, not half: with one, a frame 100 high at yScale 0.8
    // goes down 20 pixels, which keeps its lower edge.
    const int shifts = std::popcount(effect.control() & (SC_IS_MIDDLE | SC_IS_HORIZONTAL));
    effect.setY(effect.y() + shifts * effect.frameSize().y * (1 - effect.yScale()));
}

void PinTargetXOp::start(BaseSkillEffect& effect) const
{
    const double reach = largestFrame(effect).x * effect.xScale() - effect.getXOffset();
    effect.move(effect.getTargetPos() - Point{reach * effect.side(), 0});
}

void PinTargetYOp::start(BaseSkillEffect& effect) const
{
    effect.move(effect.getTargetPos() - Point{0, largestFrame(effect).y * effect.yScale()});
}

void XCalibrationOp::placed(BaseSkillEffect& effect) const
{
    effect.setX(effect.x() + effect.effectInfo().number("xCalibration") * effect.side());
}

void YCalibrationOp::placed(BaseSkillEffect& effect) const
{
    effect.setY(effect.y() + effect.effectInfo().number("yCalibration"));
}

void XDeflectionOp::start(BaseSkillEffect& effect) const
{
    effect.move(effect.sceneX() + effect.effectInfo().number("xDeflection") * effect.side(), effect.sceneY());
}

void YDeflectionOp::start(BaseSkillEffect& effect) const
{
    effect.move(effect.sceneX(), effect.sceneY() + effect.effectInfo().number("yDeflection"));
}

std::vector<Ref<IFeatureOp>> makeFeatureOps(BaseSkillEffect* effect, unsigned features)
{
    // A pin sets both coordinates, so it must come before the deflections, which add to the place
    // they find.
    std::vector<Ref<IFeatureOp>> ops;
    if (features & SF_IS_XSCALE) ops.emplace_back(create<XScaleOp>(effect));
    if (features & SF_IS_YSCALE) ops.emplace_back(create<YScaleOp>(effect));
    if (features & SF_IS_PIN_TARGET_X) ops.emplace_back(create<PinTargetXOp>(effect));
    if (features & SF_IS_PIN_TARGET_Y) ops.emplace_back(create<PinTargetYOp>(effect));
    if (features & SF_IS_ROTATE) ops.emplace_back(create<RotateOp>(effect));
    if (features & SF_IS_Y_CALIBRATION) ops.emplace_back(create<YCalibrationOp>(effect));
    if (features & SF_IS_X_CALIBRATION) ops.emplace_back(create<XCalibrationOp>(effect));
    if (features & SF_IS_X_DEFLECTION) ops.emplace_back(create<XDeflectionOp>(effect));
    if (features & SF_IS_Y_DEFLECTION) ops.emplace_back(create<YDeflectionOp>(effect));
    return ops;
}
