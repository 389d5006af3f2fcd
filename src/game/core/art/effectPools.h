#pragma once

#include "game/core/art/PoolManager.h"
#include "runtime/host/loop.h"

#include <map>

class BaseLoadEffect;
class BaseSceneLoadEffect;
struct MovieTemplateInfo;

// The pools that all short effects share, from enter-game on.
struct CommonEffectPoolManager {
    Ref<IPoolManager> baseEffectManager;         // reset with [movie, frames]
    Ref<IPoolManager> baseLoaderEffectManager;   // [movie]
    Ref<IPoolManager> baseCountEffectManager;    // [movie, x, y, function that adds a child to the scene]
    Ref<IPoolManager> baseLoadMoveEffectManager; // [movie, distance, scale at the end]

    static CommonEffectPoolManager& inst();
    static void setup();
};

// Effects on icons and cells, kept with their frames, so that the next one plays at once.
class SceneEffectPoolManager : public Object {
public:
    static SceneEffectPoolManager& inst();
    SceneEffectPoolManager();
    ~SceneEffectPoolManager() override;
    void init() override;

    // The one that came back last, else a new one; none without a template.
    Ref<BaseSceneLoadEffect> get(const MovieTemplateInfo* info);
    // Effects call it from their own dispose().
    void collect(BaseSceneLoadEffect* effect);
    void clearAll();

private:
    static constexpr size_t STACK_MAX = 64;   // idle ones of a movie
    static constexpr size_t EFFECT_MAX = 512; // and of all together
    static constexpr int GC_TIME = 120 * 1000;
    static constexpr int GC_RATE = 10;

    struct Stack {
        std::vector<Ref<BaseSceneLoadEffect>> idle;
        int gets = 0; // since the last purge
    };

    // Movies that are seldom asked for give their frames back.
    void purge();
    void clear(Stack& stack);

    std::map<int, Stack> stacks_;
    size_t idle_ = 0;
    Ref<Timer> purgeTimer_;
};

namespace MovieCaches {

// The frame around what is selected: one for all.
Ref<BaseLoadEffect> getSelectedEffect();

} // namespace MovieCaches
