#pragma once

#include "game/core/art/PoolManager.h"
#include "runtime/host/loop.h"

#include <map>

class BaseLoadEffect;
class BaseSceneLoadEffect;
struct MovieTemplateInfo;

// The pools that all short effects share. They exist once the game login has been sent. The comment behind each pool
// shows the list that its getObj() takes.
struct CommonEffectPoolManager {
    Ref<IPoolManager> baseEffectManager;         // [movie, frames]
    Ref<IPoolManager> baseLoaderEffectManager;   // [movie]
    Ref<IPoolManager> baseCountEffectManager;    // [movie, x, y, function that adds a child to the scene]
    Ref<IPoolManager> baseLoadMoveEffectManager; // [movie, distance, scale at the end]

    static CommonEffectPoolManager& inst();
    static void setup();
};

// Keeps used effects of icons and cells together with their frames, so that the next one plays at once.
class SceneEffectPoolManager : public Object {
public:
    static SceneEffectPoolManager& inst();
    SceneEffectPoolManager();
    ~SceneEffectPoolManager() override;
    void init() override;

    // Returns the idle effect that came back last, or a new one. Returns nullptr when `info` is nullptr.
    Ref<BaseSceneLoadEffect> get(const MovieTemplateInfo* info);
    // Takes an effect back. Effects call this from their own dispose().
    void collect(BaseSceneLoadEffect* effect);
    // Lets go of an effect that its earlier owner plays again.
    void remove(BaseSceneLoadEffect* effect);
    void clearAll();

private:
    static constexpr size_t STACK_MAX = 64;   // most idle effects of one movie
    static constexpr size_t EFFECT_MAX = 512; // most idle effects of all movies together
    static constexpr int GC_TIME = 120 * 1000;
    static constexpr int GC_RATE = 10;

    struct Stack {
        std::vector<Ref<BaseSceneLoadEffect>> idle;
        int gets = 0; // since the last purge
    };

    // Releases the idle effects of movies that were seldom asked for.
    void purge();
    void clear(Stack& stack);

    std::map<int, Stack> stacks_;
    size_t idle_ = 0;
    Ref<Timer> purgeTimer_;
};

namespace MovieCaches {

// Returns the frame that marks the selected item. There is only one.
Ref<BaseLoadEffect> getSelectedEffect();

} // namespace MovieCaches
