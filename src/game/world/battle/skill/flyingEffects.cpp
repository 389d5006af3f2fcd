/*
 * Moves skill effects across the scene in three ways: one works out its place from the step it has
 * reached, one adds a velocity scaled by the tick's length, and one goes a fixed distance each
 * tick. framesArrived() does what needs the frames, and setToPos() corrects the drawn picture for
 * its scale. The two with an update() of their own hold a reference to themselves there, because a
 * reported hit may finish them.
 */
#include "game/world/battle/skill/flyingEffects.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/characters.h"
#include "game/world/effect/particle/RangeSetter.h"

using DirectType::getRadian;
using ParticleMath::polar;

void SkillScenePosEffectDecorator::framesArrived()
{
    // Needs the number of steps, so it can't be done in the constructor. A way of 600 pixels in 20
    // steps gives 30 a frame; an xSpeedRatio of 1.5 makes it 45, which carries the effect beyond
    // the target.
    const Point step = (target_ - actor_) * (1.0 / stepCount());
    travel_ = {step.x * effectInfo_.number("xSpeedRatio", 1), step.y * effectInfo_.number("ySpeedRatio", 1)};
    move(actor_);
    pointAlong(getRadian(actor_, target_));
}

void SkillScenePosEffectDecorator::setToPos()
{
    // Computed from the step, not added up, so skipped steps lose no distance.
    move(actor_ + travel_ * currentFrame_);
    setPos(framePos() + Point{0, frameSize().y * (1 - yScale())});
}

// --- The bullet ---

SkillP2pRationBulletEffect::SkillP2pRationBulletEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo,
                                                       Point actor, Point target)
    : BaseSkillEffect(std::move(movie), effectInfo), actor_(actor),
      target_(target), deflection_{effectInfo.number("xDeflection"), effectInfo.number("yDeflection")},
      radians_(getRadian(actor, target + Point{0, 20} + deflection_))
{
}

void SkillP2pRationBulletEffect::starting()
{
    // trunc() rounds towards zero, so between 810 and 1010 pixels the speed is that of the row. At
    // 600 pixels it is 3 tenths less, 85 becoming 59.5; at 1200 it is 2 tenths more, 102. At most
    // 9 tenths are taken, so the factor stays above 0.
    const double tenthsLess = std::trunc((MAX_S - (target_ - actor_).length()) / 100);
    velocity_ = polar(effectInfo_.number("speed", 85) * (1 - 0.1 * tenthsLess), radians_);
    phase_ = 0;
    pointAlong(radians_);
    move(actor_);
}

void SkillP2pRationBulletEffect::framesArrived()
{
    double widths = 0;
    int count = 0;
    for (const auto& frame : getDatas()) {
        if (!frame || !frame->getBD()) continue;
        widths += frame->getBD()->width();
        ++count;
    }
    // Without a usable frame the mean is 0, not a division by zero.
    meanWidth_ = widths / std::max(count, 1);
    applyScale();
}

void SkillP2pRationBulletEffect::setToPos()
{
    const Point size = frameSize();
    setPos(framePos()
           + Point{size.x * (1 - std::abs(scaleX())) / 2 * side(),
                   size.y * (1 - std::abs(scaleY())) / 2 + deflection_.y * (1 - yScale()) / 2});
}

bool SkillP2pRationBulletEffect::isPastTarget() const
{
    // With frames 200 wide, no deflection and scale 1 the line is -100, so the hit comes 100
    // pixels before the target; at scale 0.5 it is -50. side() makes the test hold for both
    // directions.
    const double line = deflection_.x - meanWidth_ / 2 + frameSize().x * (1 - std::abs(scaleX())) / 2;
    return (sceneX() - target_.x) * side() > line;
}

void SkillP2pRationBulletEffect::update(int times, double dt)
{
    constexpr int lastPhase = 40;
    constexpr double screenWidth = 1280;
    const Ref held(this);
    BaseSkillEffect::update(times, dt);
    if (finished_ || waiting()) return;

    // The tick after the hit either disposes of the effect or, at phase 2, gives it the smaller
    // shape. phase_ counts ticks, while the flight below is scaled by dt.
    if (phase_ > 0) {
        ++phase_;
        const bool gone = sceneX() < 0 || sceneX() > screenWidth || phase_ >= lastPhase;
        if (gone || !effectInfo_.param("flyaway").truth()) return dispose();
        if (phase_ == 2) takeAwayShape();
    } else if (isPastTarget()) {
        phase_ = 1;
        return reportHit();
    }
    move(scene_ + velocity_ * (dt / CommonConfig::tick));
}

void SkillP2pRationBulletEffect::takeAwayShape()
{
    const auto scaleOr = [this](std::string_view key, double otherwise) {
        const double scale = effectInfo_.number(key);
        return scale != 0 ? scale : otherwise;
    };
    setScaleX(scaleOr("awaysx", AWAY_SCALE_X) * side());
    setScaleY(scaleOr("awaysy", AWAY_SCALE_Y));
    // Reads the scale just set: going from xScale 1 to 0.7, a frame 200 wide jumps 30 pixels along
    // its path.
    move(scene_ + polar((xScale() - std::abs(scaleX())) / 2 * frameSize().x, radians_));
}

// --- Scale and move ---

namespace {

constexpr double fieldMiddle = 720;
constexpr double flightHeight = 630;

} // namespace

void SkillScaleMoveEfffect::starting()
{
    phase_ = Phase::approach;
    waited_ = 0;
    currentScale_ = 0.5;
    setScaleX(currentScale_);
    setScaleY(currentScale_);
}

void SkillScaleMoveEfffect::framesArrived()
{
    const auto* first = frameAt(0);
    move(fieldMiddle - (first ? first->getX() : 0) * side() / 2, flightHeight);
}

void SkillScaleMoveEfffect::setToPos()
{
    constexpr Point centre{250, 250};
    const Point corner{shownFrame()->getX(), shownFrame()->getY()};
    // Scales about the point 250, 250 of the sheet: at scale 0.5 a corner at x 50 goes to 150,
    // halfway to the middle.
    setPos(scene_ + corner + Point{1.0 * getXOffset(), 1.0 * getYOffset()} + (centre - corner) * (1 - currentScale_));
}

void SkillScaleMoveEfffect::update(int times, double dt)
{
    const Ref held(this);
    if (!waiting()) {
        if (phase_ == Phase::approach)
            approach();
        else if (phase_ == Phase::leave)
            move(sceneX() + 100 * side(), flightHeight);
        else if (2 * ++waited_ >= stepCount())
            phase_ = Phase::leave;
    }
    // The hit reported by approach() may have finished the effect.
    if (!finished_) BaseSkillEffect::update(times, dt);
}

void SkillScaleMoveEfffect::approach()
{
    constexpr double scaleRate = 0.2; // three steps, from 0.5 to 1.1
    // From 720, moves of 80 give 80, 160, 240 and 320. 240 isn't enough, so the hit comes on the
    // fourth tick, when the scale is already 1.1.
    const auto arrived = [this] { return (sceneX() - fieldMiddle) * side() > 240; };
    if (currentScale_ < 1) {
        currentScale_ += scaleRate;
        setScaleX(scaleX() + scaleRate);
        setScaleY(scaleY() + scaleRate);
    }
    if (!arrived()) move(sceneX() + 80 * side(), flightHeight);
    if (currentScale_ < 1 || !arrived()) return;
    phase_ = Phase::wait;
    reportHit();
}

void SkillScaleMoveEfffect::checkEnd()
{
    // Passes repeat until the effect is leaving; then the end of the running pass finishes it.
    if (!passIsOver()) return;
    if (phase_ == Phase::leave) return dispose();
    currentFrame_ = 0;
}
