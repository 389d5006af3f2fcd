/*
 * Breaks a figure into its coloured pixels and animates them as particles on a bitmap.
 * takePicture() collects them, start() puts the bitmap into a layer and registers for ticks, and
 * the updates change the particles and redraw the whole bitmap. steps_ counts updates and decides
 * when to dispose, so the length depends on the number of ticks. A failed start() has already
 * disposed of the effect and let go of target_, so callers must return at once.
 */
#include "game/world/battle/death/pixelEffects.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/world/effect/particle/RangeSetter.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Container.h"

using RangeSetter::rangeRandom;

namespace {

// Effects that are only ornament draw nothing on a longer frame.
constexpr double fluentFrame = 42;

} // namespace

bool PixelEffect::takePicture()
{
    if (!target_) return false;
    const auto [picture, offset] = snapshot(*target_);
    if (!picture) return false;
    area_ = picture->rect().moved(offset.x, offset.y);
    for (int x = 0; x < picture->width(); ++x)
        for (int y = 0; y < picture->height(); ++y) {
            const Point at{1.0 * x, 1.0 * y};
            if (const uint32_t color = picture->pixel(x, y))
                particles_.push_back({.at = at, .color = color, .goal = at});
        }
    // Shifted by the margin that draw() adds, so particles drawn with MARGIN cover the figure's
    // own pixels.
    move(target_->position() + offset - Point{MARGIN, MARGIN});
    return true;
}

bool PixelEffect::start(DisplayObject* above, Point canvas)
{
    auto* layer = above ? above->parent() : nullptr;
    if (layer && !area_.empty()) setBitmap(Bitmap::make(canvas.x, canvas.y));
    if (!layer || !bitmap()) {
        dispose();
        return false;
    }
    layer->addAt(this, layer->indexOf(above));
    api().tickManager->addTick(cast<ITick>(this));
    return true;
}

void PixelEffect::draw(double margin)
{
    Bitmap& canvas = *bitmap();
    canvas.lock();
    canvas.fill(canvas.rect(), 0);
    for (const auto& particle : particles_)
        canvas.setPixel(toInt32(margin + particle.at.x), toInt32(margin + particle.at.y), particle.color);
    canvas.unlock();
}

void PixelEffect::dispose()
{
    const Ref held(this);
    // Called while target_ is still set and the effect still in its layer. Emptying done_ first
    // keeps it to one call when dispose() runs again.
    if (const Fn done = std::exchange(done_, {})) done();
    api().tickManager->removeTick(cast<ITick>(this));
    particles_ = std::vector<Particle>();
    target_ = nullptr;
    setFilters({});
    setBitmap(nullptr);
    removeFromParent();
}

// --- Deaths ---

void PixelDeath::init()
{
    takePicture();
}

void PixelDeath::play(int, int)
{
    if (bitmap()) return; // it plays already
    if (!start(target_.get(), prepare())) return;
    draw(); // takes the figure's place until the first tick
    target_->setVisible(false);
}

Point FallenEffect::prepare()
{
    for (auto& particle : particles_) {
        particle.speed = 2;
        particle.goal.y = area_.height - rangeRandom(0, area_.height / 20); // a ragged floor
    }
    return {3 * area_.width, area_.height + MARGIN};
}

void FallenEffect::update(int, double dt)
{
    constexpr double slowFrame = 60;
    // On slow frames just every second step moves the particles, yet all steps are counted, so the
    // work is halved without making the effect longer in ticks.
    step(dt < slowFrame || steps_ % 2 == 1);
}

void FallenEffect::step(bool moves)
{
    constexpr int jolts = 3, blackFrom = 13, length = 23;
    const auto fall = [this](Particle& particle) {
        if (steps_ >= blackFrom) particle.color = 0xFF000000;
        if (steps_ < jolts) {
            particle.at.y += rangeRandom(-20, 20);
            return;
        }
        // The speed grows before use, from 3 at step 3 to 22 at step 22, so a pixel falls at most
        // 250 pixels. Once past its goal it scatters sideways instead.
        ++particle.speed;
        if (particle.at.y <= particle.goal.y) {
            particle.at.y += particle.speed;
            return;
        }
        particle.at.x += rangeRandom(-8, 7) * dir_;
        if (particle.at.y <= area_.height) particle.at.y += rangeRandom(0, 1);
    };
    if (moves) redraw(fall);
    if (++steps_ >= length) dispose();
}

void CutEffect::init()
{
    if (!takePicture() || !target_->parent()) dispose();
}

void Diffuse::init()
{
    if (!takePicture() || !target_->parent()) dispose();
}

Point Diffuse::prepare()
{
    for (auto& particle : particles_) particle.speed = rangeRandom(-5, 5);
    return {2 * (area_.width + MARGIN), area_.height + 2 * MARGIN};
}

void Diffuse::update(int, double)
{
    constexpr int fadeFrom = 7, length = 12;
    redraw([this](Particle& particle) {
        // The alpha byte loses 50 in each of steps 7 to 11, so 255 ends at 5. The minimum keeps a
        // fainter pixel from wrapping round to opaque.
        if (steps_ >= fadeFrom) particle.color -= std::min(particle.color >> 24, 50U) << 24;
        particle.speed += 0.5;
        // Particles wait until their speed is above 0: one that starts at -5 first moves at the
        // 11th of 12 steps, so the figure comes off bit by bit.
        if (particle.speed > 0) particle.at = particle.at + Point{particle.speed * dir_, rangeRandom(-20, 20)};
    });
    if (++steps_ >= length) dispose();
}

// --- Bunch ---

void Bunch::init()
{
    takePicture();
    if (!start(target_.get(), {2 * (area_.width + MARGIN), area_.height + 2 * MARGIN})) return;
    target_->setAlpha(0);
    setFilters({blur(2, 2)});
    for (auto& [at, color, speed, goal] : particles_) {
        speed = rangeRandom(0, 25);
        at.x += xDir_ * (10 + 50 * goal.x / area_.width + rangeRandom(0, 100));
        at.y = rangeRandom(goal.y, area_.height / 2);
    }
}

void Bunch::update(int, double dt)
{
    constexpr int fadeIn = 10, length = 12;
    const auto gather = [](Particle& particle) {
        constexpr double snap = 5;
        particle.speed += 1.5;
        const Point way = particle.goal - particle.at;
        const auto along = [&](double left) {
            // Near the goal the rest is taken in one go, which also avoids dividing by a length of
            // 0. Otherwise the speed is split between the axes: 10 over a way of (30, 40) gives
            // (6, 8).
            return std::abs(left) < snap ? left : particle.speed * left / way.length();
        };
        particle.at = particle.at + Point{along(way.x), along(way.y)};
    };
    if (steps_ % 2 == 1 && dt < fluentFrame) redraw(gather, MARGIN + 1);

    // After the 4th step 6 is left: blur 6 and alpha 0.4. From the 10th on the figure is sharp and
    // opaque.
    const int left = std::max(fadeIn - ++steps_, 0);
    target_->setFilters(left > 0 ? Filters{blur(left, left)} : Filters{});
    target_->setAlpha(1 - 1.0 * left / fadeIn);
    if (steps_ < length) return;
    const auto image = target_;
    dispose();
    image->setVisible(true);
}

// --- Dissolving layers ---

void Dissolve::init()
{
    takePicture();
    auto* figure = target_ ? target_->parent() : nullptr;
    if (!start(figure, Point{area_.width, area_.height} * 1.5)) return;
    // The effect lies beside the target's parent and not beside the target, so its position is
    // worked out again from the parent's.
    move(figure->position() + Point{area_.x - MARGIN, area_.y - MARGIN});
    setFilters({blur(1, 1)});
}

bool Dissolve::step(bool myTurn, double dt, void (*scatter)(Particle&))
{
    if (myTurn && dt < fluentFrame) {
        redraw(scatter);
        setFilters({blur(steps_, steps_)});
        setAlpha(1 - 0.5 * steps_ / M);
    }
    if (++steps_ <= M) return false;
    dispose();
    return true;
}

void Peel::init()
{
    Dissolve::init();
    const Point size{area_.width + MARGIN, area_.height + MARGIN};
    // Speed grows with the distance from the middle and is 0 near it, so the figure frays from its
    // edge. After a failed start there are no particles and the loop does nothing.
    for (auto& particle : particles_)
        particle.speed = std::max((particle.at - size * 0.5).length() / size.length() * MAX_SPEED - 1, 0.0);
}

void Peel::update(int, double dt)
{
    // Redraws on even steps, Quantum on odd ones, so two layers started together spread the work
    // over different ticks.
    step(steps_ % 2 == 0, dt, [](Particle& particle) {
        particle.at = particle.at + Point{rangeRandom(-0.5, 0.5), rangeRandom(-0.5, 0.5)} * particle.speed;
    });
}

void Quantum::update(int, double dt)
{
    const auto drift = [](Particle& particle) {
        particle.at = particle.at + Point{rangeRandom(-0.5, 0), rangeRandom(-0.5, 0.5)};
    };
    // Kept because step() clears target_ at the end, when the figure's looks still have to be
    // reset.
    const auto image = target_;
    if (!step(steps_ % 2 == 1, dt, drift)) return;
    image->setFilters({});
    image->setAlpha(1);
    image->setVisible(true);
}
