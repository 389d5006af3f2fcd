/*
 * Tests pools that take objects back and hand them out again. PoolManager gives out what was
 * returned first, while the shared pool of scene load effects goes by movie id and gives out what
 * was returned last. Both keep a limited number of objects. The effect pool also releases effects
 * as time passes, so its tests move the stage's time on.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/effectPools.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/host/TestStage.h"

#include <gtest/gtest.h>

namespace {

// Shows which hook ran last: reset() when handed out, dispose() on return, poolDispose() when the
// pool itself goes.
struct Pooled : BasePoolObj {
    void reset(const Value& param) override { use = param.text(); }
    void dispose() override { use = "idle"; }
    void poolDispose() override { use = "gone"; }
    std::string use;
};

using Effects = std::vector<Ref<BaseSceneLoadEffect>>;

struct Pools : testing::Test {
    Pools() { api().tickManager = create<TickManager>(); }
    ~Pools() override { pergame::end(); }

    static Effects used(int movieId, int count)
    {
        Effects effects(static_cast<size_t>(count));
        // All are taken before any is returned; otherwise the next call would get the same effect
        // again.
        for (auto& effect : effects) effect = get(movieId);
        for (const auto& effect : effects) effect->dispose();
        return effects;
    }
    static int cleared(const Effects& effects)
    {
        return static_cast<int>(
            std::count_if(effects.begin(), effects.end(), [](const auto& effect) { return !effect->info(); }));
    }
    static Ref<BaseSceneLoadEffect> get(int movieId) { return pool().get(create<MovieTemplateInfo>(movieId).get()); }
    static SceneEffectPoolManager& pool() { return SceneEffectPoolManager::inst(); }

    TestStage stage;
};

} // namespace

TEST_F(Pools, HandOutWhatHasWaitedLongest)
{
    classes::add<Pooled>("test.Pooled");
    const auto pool = create<PoolManager>(2);
    EXPECT_FALSE(pool->getObj());
    pool->setClass(classes::find("test.Pooled"));
    const auto a = pool->get<Pooled>("a");
    const auto b = pool->get<Pooled>("b");
    const auto c = pool->get<Pooled>("c");
    EXPECT_EQ(b->use, "b");
    // a is returned twice but kept once, so a and b fill the two places and c is disposed without
    // being kept.
    for (const auto& object : {a, a, b, c}) object->collect();
    EXPECT_EQ(pool->getItemCount(), 2);
    EXPECT_EQ(c->use, "idle");
    EXPECT_EQ(pool->getObj("again"), a);
    EXPECT_EQ(a->use, "again");
    pool->dispose();
    EXPECT_EQ(b->use, "gone");
    EXPECT_EQ(a->use, "again");
    classes::remove("test.Pooled");
}

TEST_F(Pools, HandOutTheLastEffectOfAMovieFirst)
{
    const auto effects = used(7, 2);
    // A second return must not store the effect twice, or the third get(7) below would hand it out
    // again.
    effects[1]->dispose();
    EXPECT_NE(get(8), effects[1]);
    EXPECT_EQ(get(7), effects[1]);
    EXPECT_EQ(get(7), effects[0]);
    EXPECT_NE(get(7), effects[1]);
    EXPECT_EQ(MovieCaches::getSelectedEffect(), MovieCaches::getSelectedEffect());
}

TEST_F(Pools, KeepSoManyEffectsAndNoMore)
{
    // One of 65 is over the limit of 64 for a movie. Eight movies then fill the pool with 8 * 64 =
    // 512, so even a single effect of a ninth is cleared.
    EXPECT_EQ(cleared(used(1, 65)), 1);
    for (int movie = 2; movie <= 8; ++movie) EXPECT_EQ(cleared(used(movie, 64)), 0);
    EXPECT_EQ(cleared(used(9, 1)), 1);
    pool().clearAll();
    EXPECT_EQ(cleared(used(9, 1)), 0);
}

TEST_F(Pools, ReleaseEffectsThatAreSeldomUsed)
{
    // Nine uses in a period of 120'000 are too few to stay, ten are enough. A second period
    // without uses releases the ten as well.
    const auto seldom = used(1, 9);
    const auto often = used(2, 10);
    stage.pass(119'999);
    EXPECT_EQ(cleared(seldom), 0);
    stage.pass(1);
    EXPECT_EQ(cleared(seldom), 9);
    EXPECT_EQ(cleared(often), 0);
    stage.pass(120'000);
    EXPECT_EQ(cleared(often), 10);
}

TEST_F(Pools, KeepAnObjectOnceAlsoWhenItsDisposalReturnsItToThePool)
{
    struct Eager : BasePoolObj {
        // collect() leads to dispose() and that to collect() again, before the first call is done.
        void dispose() override { collect(); }
    };
    const auto pool = create<PoolManager>();
    const auto object = create<Eager>();
    object->setManager(pool.get());
    object->collect();
    EXPECT_EQ(pool->getItemCount(), 1);
    pool->clear();
    EXPECT_EQ(pool->getItemCount(), 0);
}
