/*
 * Places skill effects on a fighter, at a target, over the screen or as a beam. Some constructors
 * choose feature and alignment bits and leave the shifts to the feature operations; other classes
 * override setToPos() and work out the shift for the scale themselves. starting() sets what is
 * known at once, framesArrived() what depends on the largest frame. The effects that can play
 * several passes decide in checkEnd() whether to start over or finish.
 */
#include "game/world/battle/skill/standingEffects.h"

#include "game/core/common/characters.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/event/types.h"

using namespace SkillEffectType;

namespace {

constexpr Point field{1440, 900};

} // namespace

// --- On a fighter ---

SkillBodyEffect::SkillBodyEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo)
    : BaseSkillEffect(std::move(movie), effectInfo, SF_IS_XSCALE | SF_IS_YSCALE, SC_IS_MIDDLE)
{
}

void SkillBodyHugeEffect::setToPos()
{
    constexpr Point sheet{1280, 800};
    constexpr double figureMiddle = 250, lift = 50;
    const Point size = frameSize();
    // At scale 1 this moves the picture 390 pixels back (640 - 250) and 100 down (400 - 250 - 50).
    // A smaller scale adds half of the lost width and height, so the picture shrinks about its
    // middle.
    setPos(framePos()
           + Point{(size.x * (1 - xScale()) / 2 - (sheet.x / 2 - figureMiddle)) * side(),
                   size.y * (1 - yScale()) / 2 + sheet.y / 2 - figureMiddle - lift});
}

SkillEffectLayerCloseBodyEffect::SkillEffectLayerCloseBodyEffect(MovieRef movie,
                                                                 const SkillEffectTemplateInfo& effectInfo,
                                                                 Ref<BaseSceneObjInfo> fighter)
    : SkillBodyEffect(std::move(movie), effectInfo), fighter_(std::move(fighter))
{
}

// Defined here because the header only declares BaseSceneObjInfo, and releasing fighter_ may need
// the whole type.
SkillEffectLayerCloseBodyEffect::~SkillEffectLayerCloseBodyEffect() = default;

void SkillEffectLayerCloseBodyEffect::starting()
{
    // Without a fighter the effect stays where it is.
    if (fighter_) move(fighter_->scenePos());
}

// --- Pinned to a target ---

SkillYCalibrationEffect::SkillYCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo,
                                                 Point target)
    : BaseSkillEffect(std::move(movie), effectInfo,
                      SF_IS_PIN_TARGET_X | SF_IS_XSCALE | SF_IS_YSCALE | SF_IS_X_DEFLECTION, SC_IS_HORIZONTAL),
      target_(target)
{
}

// SC_IS_VERTICAL makes XScaleOp centre the scaled picture, while YScaleOp shifts nothing: the pin
// already counts the height with yScale, and a shift there would count the scale twice.
SkillXCalibrationEffect::SkillXCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo,
                                                 Point target)
    : BaseSkillEffect(std::move(movie), effectInfo,
                      SF_IS_PIN_TARGET_Y | SF_IS_XSCALE | SF_IS_YSCALE | SF_IS_Y_CALIBRATION, SC_IS_VERTICAL),
      target_(target)
{
}

void SkillXCalibrationEffect::checkEnd()
{
    if (!passIsOver()) return;
    // After a volley currentFrame_ stays at the end, so the next tick comes here again and counts
    // the pass. A cycle_ of 2 becomes 1 and plays again, then 0 and ends; one that starts at 0 is
    // already past the test.
    if (std::exchange(volley_, false))
        emit(ev::change); // the next tick counts this pass
    else if (--cycle_ == 0)
        cycleEnd();
    else
        currentFrame_ = 0;
}

void SkillXCalibrationEffect::cycleEnd()
{
    if (!finEffect_) return dispose();
    // A second call while the finish effect plays does nothing.
    if (std::exchange(ending_, true)) return;
    const Ref held(this);
    // finEffectDone() may run inside playEffect() and clear finEffect_, so this copy keeps the
    // finish effect alive. The listener is added before it plays, so that such an early end isn't
    // missed.
    const auto last = finEffect_;
    if (auto* source = cast<Dispatcher>(last.get()))
        source->on(ev::complete, this, &SkillXCalibrationEffect::finEffectDone);
    last->setMyParent(layer_.get());
    last->playEffect();
    removeFromParent();
}

void SkillXCalibrationEffect::dispose()
{
    // Stops listening before the reference goes, so that a finish effect which plays on can't
    // dispose of this one later.
    if (auto* source = cast<Dispatcher>(finEffect_.get()))
        source->off(ev::complete, this, &SkillXCalibrationEffect::finEffectDone);
    finEffect_ = {};
    ending_ = false;
    BaseSkillEffect::dispose();
}

Point SkillXCaliNonAimEffect::getTargetPos() const
{
    constexpr double middle = 730;
    // Row index 0 is stored as 1, so with column 3 the cell is at 730 + 380 = 1110, or 350 when
    // mirrored, and at a height of 550. Each further column lies 130 pixels farther out.
    return {middle + (340 + 130 * (column_ - 3) + 40 * row_) * side(), 450 + 100 * row_};
}

// --- Over the whole screen ---

SkillFullScreenEffect::SkillFullScreenEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo)
    : BaseSkillEffect(std::move(movie), effectInfo), lift_(top_ * (yScale() - 1) / 4)
{
}

SkillFullScreenYCalibrationEffect::SkillFullScreenYCalibrationEffect(MovieRef movie,
                                                                     const SkillEffectTemplateInfo& effectInfo,
                                                                     double yCalibration)
    : SkillFullScreenEffect(std::move(movie), effectInfo)
{
    // Replaces the base class's values before starting() reads them. At yScale 1.2 and a
    // yCalibration of 50 the top is 900 * -0.2 / 2 + 50 = -40. This already allows for the scale,
    // so there is no lift.
    sheetWidth_ = field.x;
    top_ = field.y * (1 - yScale()) / 2 + yCalibration;
    lift_ = 0;
}

void SkillFullScreenEffect::starting()
{
    // At xScale 1.5 a sheet of 1280 hangs over by 320 on each side, so it starts at -320, or
    // mirrored at 1440 + 320 = 1760.
    const double overhang = sheetWidth_ * (xScale() - 1) / 2;
    move(isBaseScaleX_ ? field.x + overhang : -overhang, top_);
    applyScale();
}

void SkillFullScreenEffect::setToPos()
{
    const auto& frame = *shownFrame();
    // A frame's place within the sheet must grow with the scale: an x of 100 becomes 150 at xScale
    // 1.5, so 50 is added.
    setPos(framePos() + Point{frame.getX() * (xScale() - 1) * side(), frame.getY() * (yScale() - 1) - lift_});
}

// --- Beams ---

SkillP2pRotaionEffect::SkillP2pRotaionEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point actor,
                                             Point target)
    : BaseSkillEffect(std::move(movie), effectInfo), target_(target), radians_(DirectType::getRadian(actor, target)),
      drop_(target.x == actor.x ? 0 : std::max(target.y - actor.y, 0.0))
{
}

void SkillP2pRotaionEffect::framesArrived()
{
    const double length = largestFrame(*this).x;
    // A level beam starts one length before the target. At 60 degrees the cosine is 0.5, so a
    // length of 400 goes 600 back and 346 up; xDeflection shortens the way back.
    const double back = length * (2 - std::abs(std::cos(radians_))) - effectInfo_.number("xDeflection");
    move(target_.x - back * side(), target_.y - length * std::sin(radians_));
}

void SkillP2pRotaionEffect::setToPos()
{
    setPos(framePos() + Point{0, frameSize().y * (1 - yScale()) / 2 + drop_});
}

void SkillP2pRotationStackEffect::framesArrived()
{
    played_ = 0;
    SkillP2pRotaionEffect::framesArrived();
}

void SkillP2pRotationStackEffect::checkEnd()
{
    if (!passIsOver()) return;
    // With 3 targets the third pass ends it; with none the first does, as 1 >= 0.
    if (++played_ >= passes_) return dispose();
    starting();
    currentFrame_ = 0;
    // Forgets the marks of the finished pass, so that the next one reports again.
    callbackMarks_.clear();
    nextEffectMarks_.clear();
}
