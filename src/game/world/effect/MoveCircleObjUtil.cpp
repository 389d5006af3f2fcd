#include "game/world/effect/MoveCircleObjUtil.h"

#include "game/core/app/GlobalAPI.h"
#include "game/world/effect/BaseEffect.h"
#include "runtime/base/numbers.h"

void MoveCircleObjUtil::startMoveObj(Held<IEffect> effect, int widthRadius, int heightRadius, int interval,
                                     Callback<> circuitDone)
{
    effect_ = std::move(effect);
    stepX_ = widthRadius / QUARTER_FRAME;
    stepY_ = heightRadius / QUARTER_FRAME;
    interval_ = interval;
    circuitDone_ = std::move(circuitDone);
    waited_ = 0;
    if (effect_) api().tickManager->addTick(this);
}

void MoveCircleObjUtil::endMoveObj()
{
    circuitDone_ = {};
    effect_ = {};
    api().tickManager->removeTick(this);
}

void MoveCircleObjUtil::update(int, double dt)
{
    if (!inCircuit_) {
        waited_ = notMoveCircle ? 0 : toInt32(waited_ + dt);
        if (notMoveCircle || waited_ < interval_) return;
        waited_ = frame_ = 0;
        inCircuit_ = true;
        return;
    }

    // The effect goes left for one half of the circuit and comes back for the other. It is above home on the way out,
    // and below it on the way back.
    constexpr int half = 2 * QUARTER_FRAME;
    ++frame_;
    const int left = half - std::abs(half - frame_);
    const int down = (QUARTER_FRAME - std::abs(QUARTER_FRAME - left)) * (frame_ < half ? -1 : 1);
    if (effect_) effect_->move(home_.x - stepX_ * left, home_.y + stepY_ * down);
    if (frame_ < 2 * half) return;
    inCircuit_ = false;
    circuitDone_();
}
