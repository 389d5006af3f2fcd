/*
 * Draws a flying light and its sparks into one bitmap that covers the flight's rectangle. play()
 * sizes the bitmap, builds the path and registers for ticks; update() then redraws the whole
 * picture on each tick. The callback runs once on arrival, while sparks may still be fading, and a
 * later tick that finds nothing left disposes of the effect.
 */
#include "game/features/hud/timers/SceneCdOpenParticleEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/clock.h"

#include <numbers>

namespace {

struct Light {
    Ref<Bitmap> picture = SimpleParticleCreator::createRoundParticle(6, 0xFFF68F);
};
PerGame<Light> light;

} // namespace

void SceneCdOpenParticleEffect::play(Point from, Point to, double cost, Fn callBack)
{
    clear();
    // The rim keeps the light whole at both ends. With a rim of 6, a flight from (100, 50) to (40,
    // 90) gets a canvas of 72 by 52 at (34, 44), and runs from (66, 6) to (6, 46) inside it.
    const int rim = std::max(light->picture->width(), light->picture->height()) / 2;
    const auto canvas = Bitmap::make(std::abs(to.x - from.x) + 2 * rim, std::abs(to.y - from.y) + 2 * rim);
    if (!canvas) return;
    setBitmap(canvas);
    const Point corner{std::min(from.x, to.x) - rim, std::min(from.y, to.y) - rim};
    move(corner);

    const Point start = from - corner;
    const Point end = to - corner;
    const Point middle = (start + end) * 0.5;
    const BaseCombineMove::Members way{create<AccelerateMove>(start, middle, cost / 2, 0, true),
                                       create<AccelerateMove>(middle, end, cost / 2, 0, false)};
    head_ = create<ParticleMoveWrapper>(light->picture, create<BaseCombineMove>(way));
    callBack_ = std::move(callBack);
    api().tickManager->addTick(this);
}

void SceneCdOpenParticleEffect::shed(int count)
{
    const Point from = head_->now();
    for (int i = 0; i < count; ++i) {
        const double distance = 100 * rt::random();
        const double angle = 2 * std::numbers::pi * rt::random();
        const Point to = from + Point{std::cos(angle), std::sin(angle)} * distance;
        sparks_.push_back(create<ParticleMoveWrapper>(light->picture, create<LinearMove>(from, to, 1000)));
        sparks_.back()->setScale(rt::random() / 1.8);
    }
}

void SceneCdOpenParticleEffect::update(int, double dt)
{
    if (!head_ && sparks_.empty()) return dispose();
    auto& canvas = *bitmap();
    canvas.lock();
    canvas.fill(canvas.rect(), 0);
    if (head_) {
        head_->setLocByTimePass(dt);
        head_->appendTo(canvas);
        // Sparks shed now are also moved and drawn by the loop below, in this same tick.
        shed(head_->over() ? 14 : 4);
        if (head_->over()) head_ = nullptr;
    }
    std::erase_if(sparks_, [](const auto& spark) { return spark->over(); });
    for (size_t i = sparks_.size(); i-- > 0;) {
        const auto& spark = sparks_[i];
        spark->setLocByTimePass(dt);
        // A spark fades evenly over its path: 250 of 1000 milliseconds leave an alpha of 0.75.
        spark->setAlpha(1 - spark->pass() / spark->cost());
        spark->appendTo(canvas);
    }
    canvas.unlock();
    // The callback is taken out before it runs, so it can't run twice, and it may start a new
    // flight.
    if (!head_ && callBack_) std::exchange(callBack_, nullptr)();
}

void SceneCdOpenParticleEffect::clear()
{
    head_ = nullptr;
    sparks_.clear();
    // Calling play() during a flight comes through here, so the earlier callback is dropped
    // without a call.
    callBack_ = nullptr;
    setBitmap(nullptr);
}

void SceneCdOpenParticleEffect::dispose()
{
    const Ref<SceneCdOpenParticleEffect> held(this);
    api().tickManager->removeTick(this);
    clear();
    removeFromParent();
}
