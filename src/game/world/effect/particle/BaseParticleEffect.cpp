/*
 * Flies a frame effect along a straight line and scatters fading copies of its picture around it.
 * Each update() first moves the effect or ends the flight, then takes the picture once a frame is
 * there, and from the next tick on adds copies to the parent. The copies are independent objects
 * with their own ticks, so they outlast the effect. Both kinds of flight use stepped() and
 * arrived().
 */
#include "game/world/effect/particle/BaseParticleEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Geometry.h"
#include "game/world/effect/particle/RangeSetter.h"

namespace {

using RangeSetter::rangeRandom;

Point stepped(Point at, Point source, Point destination, double speed)
{
    return Geometry::getNextPoint(at, Geometry::getRadian(source, destination), speed);
}

// Measured from the source, so overshooting counts as arrival: a way of 25 at speed 10 ends at 30.
// A way of length 0 has arrived at once.
bool arrived(Point at, Point source, Point destination)
{
    return (at - source).length() >= (destination - source).length();
}

} // namespace

namespace trail {

void BaseParticle::init()
{
    add(bitmap_);
    move(sourcePoint_);
    api().tickManager->addTick(this);
}

void BaseParticle::update(int, double)
{
    move(stepped(position(), sourcePoint_, destPoint_, speed_));
    // The longest way that makeParticle() gives is about 57 pixels, or 19 ticks at speed 3. A
    // picture starting at alpha 1 is then still at about 0.43 when it disappears.
    bitmap_->setAlpha(bitmap_->alpha() - 0.03);
    if (arrived(position(), sourcePoint_, destPoint_)) dispose();
}

void BaseParticle::dispose()
{
    const Ref<BaseParticle> held(this);
    api().tickManager->removeTick(this);
    removeFromParent();
}

} // namespace trail

void BaseParticleEffect::move(double x, double y)
{
    if (effect_) effect_->move(x, y);
}

void BaseParticleEffect::moveTo(double x, double y, bool needClean)
{
    if (!effect_) return;
    // The start is fixed here, because both the direction and the arrival test are worked out from
    // it on each later tick.
    sourcePoint_ = effectPoint();
    destPoint_ = Point{x, y};
    needClean_ = needClean;
}

void BaseParticleEffect::play(int clearType)
{
    if (!effect_) return;
    api().tickManager->addTick(this);
    if (parent()) parent()->add(effect_);
    effect_->play(clearType);
}

void BaseParticleEffect::update(int, double)
{
    constexpr int particlesPerTick = 10;
    if (!effect_) return;
    if (destPoint_ && !arrived(effectPoint(), sourcePoint_, *destPoint_)) {
        effect_->move(stepped(effectPoint(), sourcePoint_, *destPoint_, speed_));
    } else if (needClean_) {
        // dispose() clears the callback, so it is taken out first. It is called last, when
        // effect() already returns nullptr. A dispose() from elsewhere drops it uncalled.
        const auto finished = std::exchange(finishCallbackFun_, nullptr);
        dispose();
        if (finished) finished(*this);
        return;
    }
    if (!bitmapData_) {
        // The picture is cloned, for the last copies outlive the effect's package.
        if (const auto* frame = effect_->getDataBD()) bitmapData_ = frame->clone();
        return;
    }
    // The parent is asked for each copy, so scattering pauses while this container is off the
    // display.
    for (int i = 0; i < particlesPerTick && parent(); ++i) parent()->add(makeParticle());
}

// Makes a copy that starts on a small circle around the effect and flies outwards.
Ref<trail::BaseParticle> BaseParticleEffect::makeParticle() const
{
    constexpr double radius = 10;
    const auto picture = create<BitmapView>(bitmapData_);
    picture->setScaleX(rangeRandom(0, 0.4));
    picture->setScaleY(rangeRandom(0, 0.4));
    // The start lies on a circle of radius 10: x = 6 gives y = 8 or -8. The signs of x and y also
    // choose the direction, so copies fly away from the middle.
    const double x = rangeRandom(-radius, radius);
    const double y = std::sqrt(radius * radius - x * x) * (rt::random() >= 0.5 ? -1 : 1);
    const Point way{rangeRandom(0, x > 0 ? 40 : -40), rangeRandom(0, y > 0 ? 40 : -40)};
    const Point start = effectPoint() + Point{x - 3, y - 3};
    return create<trail::BaseParticle>(picture, start, start + way, 3);
}

void BaseParticleEffect::dispose()
{
    const auto effect = std::exchange(effect_, nullptr);
    bitmapData_ = nullptr;
    finishCallbackFun_ = nullptr;
    api().tickManager->removeTick(this);
    if (effect) effect->dispose();
}
