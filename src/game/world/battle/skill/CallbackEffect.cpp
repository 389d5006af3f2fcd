#include "game/world/battle/skill/CallbackEffect.h"

// doCallback() and doNextEffectCallBack() clear first and then call from copies, as whoever is called may dispose of
// this effect.

void CallbackEffect::doCallback(bool isSkip, int times, bool clearCallBack)
{
    const Report report = clearCallBack ? std::exchange(report_, {}) : report_;
    if (times > 0 && report) report({isSkip, targetId_, times});
}

void CallbackEffect::doNextEffectCallBack(int times, bool clearCallBack)
{
    const Effects next = clearCallBack ? std::exchange(nextEffects_, {}) : nextEffects_;
    if (times <= 0) return;
    for (const auto& effect : next) effect->playEffect();
}

void CallbackEffect::addNextEffects(const Effects& effects)
{
    for (const auto& effect : effects)
        if (effect) nextEffects_.push_back(effect);
}
