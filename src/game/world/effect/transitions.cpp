/*
 * Opens a two-part cover by bending its inner edges apart, then fades it. Each tick moves
 * controlPointHeight_ and either redraws both halves or, once the opening is high enough, lowers
 * their alpha. When alpha falls below 0 the transition leaves the tick manager and emits its
 * completion event.
 */
#include "game/world/effect/transitions.h"

#include "game/core/app/GlobalAPI.h"

namespace {

struct Movement {
    int speed;
    int heightDivisor; // the movement ends at this part of half the height
};

constexpr Movement movements[] = {{8, 6}, {-3, 10}, {12, 1}};

} // namespace

void BezierTransition::startOpenBezierEff(int width, int height, int speed, Container& displayObj)
{
    width_ = width;
    height_ = height;
    speed_ = speed;
    controlPointHeight_ = 0;
    alpha_ = 0.8;
    displayObj.add(topSprite_ = create<Shape>());
    displayObj.add(buttomSprite_ = create<Shape>());
    redraw();
    api().tickManager->addTick(this);
}

void BezierTransition::redraw()
{
    const int half = height_ / 2;
    const int middleX = width_ / 2;
    // Draws one half of the cover, from the straight outer edge to the line in the middle, which bulges towards that
    // edge.
    const auto lid = [&](Graphics& g, int outerY, int innerY, int bulge) {
        g.clear();
        g.fill(0, alpha_);
        g.moveTo(0, outerY);
        g.lineTo(0, innerY);
        // A quadratic curve reaches only half as far as its control point, which is why
        // middleHeight() halves controlPointHeight_.
        g.curveTo(middleX, innerY + bulge, width_, innerY);
        g.lineTo(width_, outerY);
        g.endFill();
    };
    lid(topSprite_->graphics(), 0, half, -controlPointHeight_);
    lid(buttomSprite_->graphics(), half, 0, controlPointHeight_);
    buttomSprite_->setY(half);
}

void BezierTransition::fade()
{
    alpha_ -= 0.1;
    if (alpha_ >= 0) {
        topSprite_->setAlpha(alpha_);
        buttomSprite_->setAlpha(alpha_);
        return;
    }
    // A listener may release the last reference to the transition during the emit.
    const Ref<BezierTransition> held(this);
    api().tickManager->removeTick(this);
    emit(OPEN_BEZIER_COMPLETE);
}

void BezierTransition::update(int, double)
{
    controlPointHeight_ += speed_;
    // With height 600 and speed 8 the middle gains 4 a tick, so fading begins at tick 75.
    if (middleHeight() >= height_ / 2)
        fade();
    else
        redraw();
}

void BezierTransition::dispose()
{
    topSprite_ = nullptr;
    buttomSprite_ = nullptr;
    api().tickManager->removeTick(this);
}

// --- OpenEyeTransition ---

void OpenEyeTransition::startOpenBezierEff(int width, int height, int speed, Container& displayObj)
{
    BezierTransition::startOpenBezierEff(width, height, speed, displayObj);
    alpha_ = 1;
    // Needs the height that the base call has just stored, and replaces the speed it was given.
    beginMovement(0);
}

// The running movement keeps its old openHeight_; only the next beginMovement() uses the new
// height.
void OpenEyeTransition::resetDisplaySize(int width, int height)
{
    width_ = width;
    height_ = height;
}

void OpenEyeTransition::beginMovement(size_t number)
{
    openTime_ = number;
    if (number >= std::size(movements)) return;
    speed_ = movements[number].speed;
    openHeight_ = height_ / (2 * movements[number].heightDivisor);
}

// When a movement ends, the next one begins in the same tick.
void OpenEyeTransition::update(int, double)
{
    for (; openTime_ < std::size(movements); beginMovement(openTime_ + 1)) {
        controlPointHeight_ += speed_;
        // At height 600 the limits are 50, 30 and 300. Tick 13 reaches 104 / 2 = 52, so closing
        // starts at once with 101 / 2 = 50 and is redrawn.
        if (speed_ > 0 ? middleHeight() < openHeight_ : middleHeight() > openHeight_) return redraw();
    }
    fade();
}
