/*
 * Keeps used effects for another showing. The common pools are plain PoolManagers, one for each
 * effect class. The scene pool keeps a stack for each movie id: get() takes from it, collect()
 * returns to it, and a timer empties the stacks that saw little use. `idle_` counts the effects in
 * all stacks together, so whatever changes a stack must change it too.
 */
#include "game/core/art/effectPools.h"

#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/types/EffectType.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

CommonEffectPoolManager& CommonEffectPoolManager::inst()
{
    static PerGame<CommonEffectPoolManager> pools;
    return pools();
}

void CommonEffectPoolManager::setup()
{
    const auto pool = [](std::string_view effect, int maxCount) {
        auto made = create<PoolManager>(maxCount);
        made->setClass(classes::find("qorv.core.view.effects." + std::string(effect)));
        return made;
    };
    // Assigns a whole new set, so a second call replaces the pools of the first.
    inst() = {pool("BaseEffectPool", 12), pool("BaseLoadEffectPool", 50), pool("BaseCountEffectPool", 6),
              pool("BaseLoadMoveEffectPool", 15)};
}

SceneEffectPoolManager& SceneEffectPoolManager::inst()
{
    static PerGame<SceneEffectPoolManager> pool;
    return pool();
}

SceneEffectPoolManager::SceneEffectPoolManager() : purgeTimer_(timerInGame(GC_TIME)) {}

SceneEffectPoolManager::~SceneEffectPoolManager() = default;

// The timer is made with the object but runs only after this call. Until then no stack is purged
// by itself.
void SceneEffectPoolManager::init()
{
    purgeTimer_->on(ev::timer, this, &SceneEffectPoolManager::purge);
    purgeTimer_->start();
}

Ref<BaseSceneLoadEffect> SceneEffectPoolManager::get(const MovieTemplateInfo* info)
{
    if (!info) return nullptr;
    // The lookup makes an empty stack for a new id. Each request is counted, even when nothing is
    // idle, because purge() measures demand.
    auto& [idle, gets] = stacks_[info->id];
    ++gets;
    if (idle.empty()) return create<BaseSceneLoadEffect>(info);
    // Takes the effect that was returned last.
    auto effect = std::move(idle.back());
    idle.pop_back();
    --idle_;
    effect->handOut();
    return effect;
}

void SceneEffectPoolManager::collect(BaseSceneLoadEffect* effect)
{
    if (!effect->info()) return;
    auto& idle = stacks_[effect->info()->id].idle;
    // An effect listed twice could be handed to two users at once and would count twice in
    // `idle_`.
    if (holds(idle, effect)) return;
    // Either limit, that of all stacks or that of one, makes the effect clear itself instead of
    // being kept.
    if (idle_ >= EFFECT_MAX || idle.size() >= STACK_MAX) return effect->clear();
    idle.emplace_back(effect);
    ++idle_;
}

void SceneEffectPoolManager::remove(BaseSceneLoadEffect* effect)
{
    // The erase returns how many entries it removed, so the count stays right for an effect that
    // isn't idle.
    if (effect->info()) idle_ -= std::erase(stacks_[effect->info()->id].idle, effect);
}

void SceneEffectPoolManager::clear(Stack& stack)
{
    // The list is taken out first, so an effect that calls remove() while it is cleared finds no
    // entry and isn't subtracted twice.
    const auto idle = std::exchange(stack.idle, {});
    idle_ -= idle.size();
    for (const auto& effect : idle) effect->clear();
}

void SceneEffectPoolManager::purge()
{
    for (auto& [movieId, stack] : stacks_) {
        // Only requests since the last purge count. A stack below GC_RATE loses all its idle
        // effects, and every stack starts again from 0.
        if (stack.gets < GC_RATE) clear(stack);
        stack.gets = 0;
    }
}

void SceneEffectPoolManager::clearAll()
{
    for (auto& [movieId, stack] : stacks_) clear(stack);
}

Ref<BaseLoadEffect> MovieCaches::getSelectedEffect()
{
    static PerGame<Ref<BaseLoadEffect>> shared;
    auto& effect = shared();
    // Made on the first call and then kept, so all callers share one effect and its state.
    if (!effect) effect = create<BaseLoadEffect>(MovieTemplateList::getMovie(EffectType::SElECT_EFFECT));
    return effect;
}
