/*
 * Plays the effects of the world and of buttons tick by tick, against a site that hands over a
 * package when the test tells it to. A test plays an effect, delivers or fails its package, and
 * compares the pictures shown, the events announced and the holds left on the site. Much depends
 * on the order of these calls: a package may come before play, long after it, or after the effect
 * is gone. Later tests do the same for effects that pools hand out again, and for highlights,
 * which must leave their object as it was.
 */
#include "game/core/art/effectPools.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/loader/preload/PreloadArt.h"
#include "game/core/service/FaceManager.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/StrengthenTables.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/effect/NavigationEffect.h"
#include "game/world/effect/auras.h"
#include "game/world/effect/pooledEffects.h"
#include "runtime/event/types.h"
#include "support/FramePackages.h"

#include <bit>
#include <numeric>

using testing::ElementsAre;

namespace {

using Ints = std::vector<int>;

constexpr int battle = EffectClearType::BATTLE_EFFECT;
const std::string path = "artResources/fx/buff/7.swf";

struct Effects : StagedGame {
    Effects()
    {
        table("MovieTemplateList.txt", {row(1), row(5003)});
        movie = MovieTemplateList::getMovie(1);
    }

    static Fields row(int id, int type = 2, float fadeOut = 0)
    {
        // The offset is (10, 20), the count 3, and the time -1 lets an effect play its pictures
        // once. The float travels as the bits of an int.
        return {id, 10, 20, 7, 3, 0, -1, 0, false, 0, false, static_cast<int8_t>(type), std::bit_cast<int>(fadeOut)};
    }
    static Ref<PackageData> package(int count = 3)
    {
        Ints order(count);
        std::iota(order.begin(), order.end(), 0);
        // Key -1 holds the order in which the pictures are shown, here each once. Picture n of
        // these packages lies at (100 + n, 200), so picture 1 of an effect that wasn't moved
        // stands at (10 + 101, 20 + 200).
        return FramePackages::frames(count, FramePackages::Table{{-1, order}});
    }
    template <class Effect = BaseLoadEffect, class... Args> Ref<Effect> add(Args... args)
    {
        auto effect = create<Effect>(movie, args...);
        stage->add(effect);
        // announced() hands out what was noted since it was last asked, so each check covers just
        // the time after the one before.
        watch(*effect, {"complete", "loadDataComplete", "loadOneTimeComplete", "loadComp"});
        return effect;
    }
    Ints play(const BaseEffect& effect, int count)
    {
        Ints frames;
        for (; count > 0; --count) {
            tick();
            frames.push_back(effect.getCurrentIndex());
        }
        return frames;
    }

    Ref<MovieTemplateInfo> movie;
};

} // namespace

TEST_F(Effects, ComeFromTheirTable)
{
    // Id 2 comes twice and the later row wins. Loading replaces the whole table, so movie 1 of the
    // fixture is gone. Movie 104 is put 258 higher than its row says: 20 becomes -238.
    table("MovieTemplateList.txt",
          {row(2), row(104), row(3, -1), {2, -1, -2, -5, 4, 9, 800, 1, true, 6, true, int8_t{4}, 0x3FB33333}});
    const auto& later = *MovieTemplateList::getMovie(2);
    EXPECT_EQ((Ints{later.xoffset, later.yoffset, later.count, later.bound, later.time, later.addMode, later.isMove,
                    later.completeEffect, later.isActorEffect}),
              (Ints{-1, -2, 4, 9, 800, 1, 1, 6, 1}));
    EXPECT_EQ(later.fadeOut, 1.4F);
    EXPECT_EQ(MovieTemplateList::getMovie(104)->yoffset, -238);
    EXPECT_EQ(MovieTemplateList::getMovie(3)->getEffectType(), "");
    EXPECT_FALSE(MovieTemplateList::getMovie(1));

    const auto packages = PreloadArt::effects({1, 2});
    ASSERT_EQ(packages.size(), 1U);
    EXPECT_EQ(packages[0].path, "http://site/artResources/fx/other/-5.swf");
}

TEST_F(Effects, PlayOnceAndGiveTheirPackageBack)
{
    movie->addMode = 1;
    const auto effect = add<BaseLoadCallbackEffect>();
    // The handler belongs to the effect, so it takes a bare pointer: a Ref in it would make the
    // effect hold itself.
    effect->on(ev::complete, [effect = effect.get()] { effect->dispose(); });
    effect->move(1, 2);
    effect->play();
    // The second play takes no second hold, so the one given back at the end leaves none.
    effect->play();
    tick(2);
    EXPECT_EQ(site->files[path].className, "EffectSourceData_7");
    EXPECT_EQ(site->holds(), 1);
    site->deliver(path, package());
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete", "loadComp"));
    EXPECT_EQ(play(*effect, 2), (Ints{0, 1}));
    EXPECT_EQ(effect->position(), (Point{112, 222}));
    EXPECT_EQ(effect->blendMode(), "add");
    tick();
    EXPECT_THAT(announced(), ElementsAre("complete"));
    EXPECT_FALSE(effect->parent());
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Effects, WithATimeRepeatFromTheArrivalOn)
{
    movie->time = 300;
    movie->isActorEffect = true;
    const auto effect = add();
    effect->doBodyEffectScaleX(true);
    effect->play();
    // The time of 300 counts from the delivery on, so these ticks cost the effect nothing.
    tick(20);
    const auto data = package(4);
    // Entry 1 has no picture and entry 3 points past the four there are. In both cases the picture
    // before stays, hence 0, 0, 2, 2.
    data->datas[1] = nullptr;
    data->frameDic->at(-1)[3] = 99;
    site->deliver(path, data);
    EXPECT_EQ(play(*effect, 5), (Ints{0, 0, 2, 2, 0}));
    // The numbers fit a shift by 250 both ways and then a mirroring: 110 - 250 = -140 turns into
    // 140, and 220 - 250 is -30.
    EXPECT_EQ(effect->position(), (Point{140, -30}));
    EXPECT_TRUE(effect->smooth());
    EXPECT_EQ(play(*effect, 3), (Ints{0, 2, -1}));
}

TEST_F(Effects, FadeOnceForAllWhoShareAPackage)
{
    movie->fadeOut = 0.2F;
    const auto data = package();
    site->deliver(path, data);
    add()->play();
    add()->play();
    // A fade of 0.2 a picture needs 1 / 0.2 = 5 more, so three become eight, and the second effect
    // adds none. The copies of the last picture start at full alpha and lose 51 each: 255, 204,
    // and about 51 at the end.
    EXPECT_EQ(data->frameDic->at(-1), (Ints{0, 1, 2, 3, 4, 5, 6, 7}));
    for (const auto& [frame, alpha] : {std::pair{2, 255}, {3, 255}, {4, 204}, {7, 52}})
        EXPECT_NEAR(data->datas[frame]->getBD()->pixel(5, 5) >> 24, alpha, 1) << frame;
}

TEST_F(Effects, CatchUpOnTheirNextSlowTick)
{
    movie->time = 100'000;
    site->deliver(path, FramePackages::frames(2, FramePackages::Table{{-1, {0, 1, 1, 1}}}));
    // Catching up depends on whether the number of ticks is odd or even, so the test starts from
    // an odd one. The last three entries of the order show the same picture, so it doesn't matter
    // how many of them are skipped.
    if (ticks->tickTimes() % 2 == 0) tick();
    const auto effect = add();
    effect->play();
    Ints lefts;
    for (int i = 0; i < 3; ++i) {
        frame(80);
        lefts.push_back(static_cast<int>(effect->x()));
    }
    EXPECT_EQ(lefts, (Ints{110, 110, 111}));
}

TEST_F(Effects, CanHoldTheirLastFrame)
{
    movie->time = 1000;
    const auto held = add();
    held->play();
    // Asked for before the package is there, the end is remembered: picture 2 shows on delivery,
    // at 10 + 102, without a tick.
    held->gotoEndFrame();
    const auto once = add();
    once->play();
    once->playOneTime();
    site->deliver(path, package());
    EXPECT_EQ(held->x(), 112);
    EXPECT_EQ(play(*once, 4), (Ints{0, 1, 2, 2}));
    tick(50);
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete", "loadDataComplete", "loadOneTimeComplete"));
    EXPECT_EQ(stage->count(), 2);
}

TEST_F(Effects, ThatAreStoppedWhileTheyLoadStandStill)
{
    const auto effect = add();
    effect->play();
    effect->stop();
    site->deliver(path, package());
    EXPECT_EQ(play(*effect, 2), (Ints{-1, -1}));
    // The delivery didn't start the stopped effect. Putting it on the ticks by hand does.
    ticks->addTick(effect.get());
    EXPECT_EQ(play(*effect, 2), (Ints{0, 1}));
    effect->stop();
    effect->play();
    EXPECT_EQ(play(*effect, 2), (Ints{0, 1}));
}

TEST_F(Effects, TellOfFailuresAndIgnoreWhatComesLate)
{
    const auto unlucky = add();
    unlucky->loadType = BaseLoadEffect::worldBossLoadType;
    unlucky->play();
    site->fail("artResources/model/npc/7/scenePlayer.swf");
    EXPECT_THAT(announced(), ElementsAre("complete"));
    unlucky->dispose();

    for (const int clearType : {1, 2}) {
        const auto effect = add();
        effect->play(clearType);
        effect->dispose();
    }
    movie = nullptr;
    add()->play();
    // Four sources fit the four events: the disposal of unlucky, that of each effect in the loop,
    // and the play without a movie. The package that comes afterwards rouses none of them.
    EXPECT_EQ(announced().size(), 4U);
    site->deliver(path, package());
    tick(5);
    EXPECT_THAT(announced(), ElementsAre());
}

TEST_F(Effects, ThatLastForHoursWaitUntilTheirPackageCanBeHad)
{
    movie->time = 3'600'000;
    const auto light = add();
    light->play();
    // For an effect of an hour a failure isn't the end: no complete is announced, and the package
    // is still taken after the wait.
    site->fail(path);
    pass(4000);
    site->deliver(path, package());
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete"));
    EXPECT_EQ(play(*light, 2), (Ints{0, 1}));
}

TEST_F(Effects, NeedNoOwnerWhileTheyLoad)
{
    auto effect = add();
    const Weak<BaseLoadEffect> watched = effect;
    effect->play();
    // This drops the test's own reference and the stage's, so from here on the loading and the
    // ticks have to keep the effect alive. Once it has ended, watched is empty.
    std::exchange(effect, nullptr)->removeFromParent();
    site->deliver(path, package());
    tick(3);
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete", "complete"));
    EXPECT_FALSE(watched);
}

TEST_F(Effects, OfBattlesKeepTheirPackageUntilTheyAreCleared)
{
    site->deliver(path, package());
    add()->play(battle);
    tick(3);
    const auto effect = add();
    for (int round = 0; round < 2; ++round) {
        effect->play(battle);
        EXPECT_EQ(play(*effect, 3), (Ints{0, 1, 2}));
    }
    // Two effects have played, yet there is one hold, and it outlives the end of each play, so the
    // second round needs no new delivery. Once clear() has given it back, the site lets the data
    // go.
    EXPECT_EQ(site->holds(), 1);
    effect->clear();
    EXPECT_FALSE(site->files[path].data);
}

TEST_F(Effects, ThatCantWaitGiveUp)
{
    for (const int clearType : {1, 2}) {
        const auto unseen = add<ImmediateEffect>();
        unseen->play(clearType);
        tick(30);
        EXPECT_THAT(announced(), ElementsAre("complete"));
        unseen->dispose();
        announced();
    }

    // With wasIn set eighteen ticks pass quietly. After the nineteenth it is too late: the
    // delivery is followed by complete and no loadDataComplete.
    site->files[path].wasIn = true;
    add<ImmediateEffect>()->play();
    tick(18);
    EXPECT_THAT(announced(), ElementsAre());
    tick();
    site->deliver(path, FramePackages::frames(1, FramePackages::Table{{-1, Ints(30, 0)}}));
    EXPECT_THAT(announced(), ElementsAre("complete"));

    const auto effect = add<ImmediateEffect>();
    effect->play();
    tick(25);
    effect->move(5, 0);
    frame(500);
    EXPECT_EQ(effect->x(), 115);
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete"));
}

TEST_F(Effects, ThatCantWaitGiveUpAlsoOnTheirLastFrame)
{
    site->files[path].wasIn = true;
    const auto effect = add<ImmediateEffect>();
    effect->play();
    effect->gotoEndFrame();
    tick(20);
    EXPECT_THAT(announced(), ElementsAre("complete"));
}

TEST_F(Effects, OutOfThePoolHaveOneOwnerAndOneHold)
{
    movie->time = 100'000;
    auto& pool = SceneEffectPoolManager::inst();
    const auto effect = pool.get(movie.get());
    effect->play();
    EXPECT_THAT(asked(), ElementsAre("qorv.core.view.effects.BaseSceneLoadEffect.lan0"));
    effect->playEffect();
    effect->dispose();
    EXPECT_EQ(site->holds(), 0);
    site->deliver(path, package(1));
    // Disposed while it was loading, the effect has given its hold back, and the late package
    // doesn't start it.
    EXPECT_FALSE(ticks->inTick(effect.get()));

    for (const double x : {1, 2, 3}) {
        ASSERT_EQ(pool.get(movie.get()), effect);
        effect->move(x, 0);
        effect->playEffect();
        tick();
        EXPECT_EQ(effect->x(), 110 + x);
        effect->dispose();
        // A second dispose must not put the effect into the pool twice, or two callers could get
        // the same one.
        effect->dispose();
    }
    EXPECT_EQ(site->holds(), 1);
    pool.clearAll();
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Effects, OutOfThePoolPlayAgainForAnOwnerWhoKeepsThem)
{
    auto& pool = SceneEffectPoolManager::inst();
    const auto effect = pool.get(movie.get());
    const auto playsOutsideThePool = [&] {
        site->deliver(path, package());
        // The play has to come first: the pool is asked while the effect is running, and must then
        // hand out another.
        return play(*effect, 2) == Ints{0, 1} && pool.get(movie.get()) != effect;
    };
    effect->playEffect();
    EXPECT_TRUE(playsOutsideThePool());
    tick(); // it ends, and goes back to the pool
    effect->playEffect();
    EXPECT_TRUE(playsOutsideThePool());
    tick();
    pool.clearAll();
    effect->playEffect();
    EXPECT_TRUE(playsOutsideThePool());
    effect->on(ev::complete, [effect = effect.get()] { effect->playEffect(); });
    tick();
    EXPECT_TRUE(playsOutsideThePool());
}

TEST_F(Effects, TravelAndGrow)
{
    site->deliver(path, package(20));
    const auto effect = add<BaseLoadMoveEffect>(200);
    effect->play();
    // The distance decides the end, not the pictures: 200 is reached in the sixth tick, with
    // fourteen of the twenty still to come.
    tick(5);
    EXPECT_EQ(effect->sceneX(), 180);
    EXPECT_NEAR(effect->scaleY(), 1.5, 1e-9);
    tick();
    EXPECT_EQ(effect->sceneX(), 200);
    EXPECT_THAT(announced(), ElementsAre("loadDataComplete", "complete"));
}

TEST_F(Effects, SpinAroundTheirMiddle)
{
    site->deliver(path, package());
    const auto spinning = add<BaseRotationEffect>(180);
    spinning->move(5, 6);
    spinning->play();
    tick();
    // The effect is moved to the point it turns around and its child is moved back, so the two
    // together give the usual 5 + 10 + 100 and 6 + 20 + 200.
    EXPECT_EQ(spinning->position(), (Point{5 + 56, 6 + 105}));
    EXPECT_EQ(spinning->position() + spinning->child(0)->position(), (Point{115, 226}));
    EXPECT_DOUBLE_EQ(spinning->rotation(), std::numbers::pi);
    spinning->dispose();
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Effects, ScatterCopiesUntilTheirTimeIsOver)
{
    movie->time = 2000;
    movie->bound = 10;
    // The chances 0 and 0.99 put a copy near two edges of its bound of 10: 50 - 10 = 40 on the
    // left, and 68 below, just short of 70.
    const FakeRandom chance{0, 0.99};
    site->deliver(path, package());
    const auto scatter = create<BaseCountEffect>(movie, 50, 60, [&](DisplayObject* copy) {
        stage->add(copy);
        // The owner's function fails at the second copy, and the third must come all the same.
        if (stage->count() == 2) throw Error("the owner's own trouble");
    });
    scatter->play();
    Ints counts;
    // A copy comes in ticks 1, 6 and 11, three being the movie's count. The waits add up to 50
    // ticks, which at 40 each are the time of 2000, so the last one takes all copies away.
    for (const int wait : {1, 4, 1, 5, 38, 1}) {
        tick(wait);
        counts.push_back(stage->count());
        if (const auto* copy = cast<BaseEffect>(stage->child(0))) {
            EXPECT_EQ((Point{copy->sceneX(), copy->sceneY()}), (Point{40, 68}));
        }
    }
    EXPECT_EQ(counts, (Ints{1, 1, 2, 3, 3, 0}));
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Effects, InASpriteAreMadeAnew)
{
    const auto sprite = add<EffectSprite>();
    sprite->effect()->play();
    sprite->reset();
    EXPECT_EQ(site->holds(), 0);
    // reset replaces the effect, and the old one has given its hold back. After dispose, reset
    // adds no new one.
    EXPECT_EQ(sprite->children().at(0), sprite->effect());
    sprite->dispose();
    sprite->reset();
    EXPECT_EQ(sprite->count(), 0);
}

TEST_F(Effects, OfAurasKeepTheirMiddle)
{
    const SuitAura aura{.effectSitId = 404, .effectStandId = 1};
    const GodcastAdditionTemplateInfo godcast{aura, 2};
    site->deliver(path, package(20));
    const auto low = create<StrengthEffect>(StrengthenAdditionTemplateInfo{aura, 9}, 3, 3);
    const auto high = create<GodcastEffect>(godcast, 3, 3);
    low->play();
    high->play();
    tick(10);
    // Picture 9 is showing: 10 + 109 and 20 + 200, both less 10. One tick later the godcast aura
    // stands 20 above the other.
    EXPECT_EQ(high->position(), (Point{109, 210}));
    tick();
    EXPECT_EQ(std::pair(low->y(), high->y()), std::pair(210.0, 190.0));
    EXPECT_FALSE(create<GodcastEffect>(godcast, 1, 1, false)->info());
}

TEST_F(Effects, OfTheCommonPoolsGoBackThere)
{
    CommonEffectPoolManager::setup();
    const auto& pools = CommonEffectPoolManager::inst();
    movie->addMode = 1;
    movie->time = 2000;
    const auto moving = pools.baseLoadMoveEffectManager->get<BaseLoadMoveEffectPool>(list({movie, 100, 2}));
    EXPECT_EQ(moving->blendMode(), "add");
    moving->BaseEffectPool::play();
    tick(2);
    EXPECT_EQ(moving->sceneX(), 72);
    tick();
    movie->addMode = 2;
    // The same object comes back from the pool and is set up anew: its blend mode follows the
    // changed movie, and it has its first size again.
    EXPECT_EQ(pools.baseLoadMoveEffectManager->getObj(list({movie, 100, 2})), moving);
    EXPECT_EQ(moving->blendMode(), "normal");
    EXPECT_EQ(moving->scaleX(), 1);

    const auto addChild = create<Function>([&](const std::vector<Value>& arguments) {
        stage->add(arguments[0].as<DisplayObject>());
        return Value();
    });
    const auto scatter = pools.baseCountEffectManager->get<BaseCountEffectPool>(list({movie, 0, 0, addChild}));
    scatter->play();
    scatter->setData(create<DataFileInfo>(""));
    tick(26);
    EXPECT_EQ(stage->count(), 2);
    // Together 50 ticks, the whole time of 2000. The copies are then back in the pool of plain
    // effects, the scatter in its own.
    tick(24);
    EXPECT_EQ(stage->count(), 0);
    EXPECT_EQ(pools.baseEffectManager->getItemCount(), 2);
    EXPECT_EQ(pools.baseCountEffectManager->getItemCount(), 1);
}

TEST_F(Effects, OfTheCommonPoolsHoldTheirPicturesUntilTheyGoBack)
{
    struct Pictures : FramePackages {
        void getPngPackageFile(const std::string& file, int, std::string_view, int, DataDone done) override
        {
            holders[file] = std::move(done);
        }
        void removePngPackageFile(const std::string& file, const DataDone& done) override
        {
            if (holders[file] == done) holders.erase(file);
        }
        std::map<std::string, DataDone> holders;
    };
    const auto pictures = create<Pictures>();
    api().loaderAPI = pictures;
    CommonEffectPoolManager::setup();
    const auto effect = CommonEffectPoolManager::inst().baseLoaderEffectManager->get<BaseLoadEffectPool>(list({movie}));
    effect->play();
    EXPECT_FALSE(ticks->inTick(effect.get()));
    // This is a copy, since collect() empties the map and the late arrival below still needs the
    // callback.
    const auto arrive = pictures->holders.at("http://site/" + path);
    arrive(create<DataFileInfo>(path));
    EXPECT_TRUE(ticks->inTick(effect.get()));

    effect->collect();
    EXPECT_TRUE(pictures->holders.empty());
    arrive(create<DataFileInfo>(path));
    EXPECT_FALSE(ticks->inTick(effect.get()));
}

TEST_F(Effects, OfFacesPlayTheirFramesInTheirOwnOrder)
{
    FaceManager::setup();
    EXPECT_FALSE(FaceManager::getFace(7));
    site->deliver(site->requested.back(), FramePackages::frames(30));
    EXPECT_FALSE(FaceManager::getFace(37));
    // The package has no order of its own, so the face brings one. It shows pictures 27 and 28 for
    // two ticks each, which is why the package needs so many.
    EXPECT_EQ(play(*FaceManager::getFace(7), 5), (Ints{27, 27, 28, 28, 27}));
}

TEST_F(Effects, OfHighlightsPulseAndLeaveNoTrace)
{
    const auto button = create<Container>();
    const auto label = create<Container>();
    const Filters outline{glow(0, 1, 2, 2, 4)};
    label->setFilters(outline);
    NavigationEffect::addEffect(button.get());
    // A second call for the same button changes nothing: the colour checked below is still the
    // first one's.
    NavigationEffect::addEffect(button.get(), true, 0xFF);
    NavigationEffect::addEffect(label.get());
    for (const double alpha : {1, 0, 1}) {
        tick(10);
        const auto shine = std::get<GlowFilter>(button->filters().at(0));
        EXPECT_NEAR(shine.alpha, alpha, 0.02);
        EXPECT_EQ(shine.color, 0xFFC900U);
    }
    NavigationEffect::stopAllEffects();
    tick(5);
    EXPECT_EQ(button->filters(), Filters{});
    NavigationEffect::startAllEffects();
    tick(5);
    EXPECT_EQ(button->filters().size(), 1U);
    NavigationEffect::removeEffect(button.get());
    NavigationEffect::removeEffect(label.get());
    tick(5);
    EXPECT_EQ(button->filters(), Filters{});
    EXPECT_EQ(label->filters(), outline);
    // The one reference is the test's own, so no effect goes on holding the button.
    EXPECT_EQ(button->references(), 1U);
}

TEST_F(Effects, OfGlowsLeaveNoFilterWhenTheyEnd)
{
    const auto button = create<Container>();
    for (const bool disposed : {true, false}) {
        auto pulse = create<GlowEffect>(button.get(), 0.8, -1);
        pulse->play();
        tick(5);
        EXPECT_EQ(button->filters().size(), 1U);
        // Disposing takes the filter off, and so does letting go of the last reference in the
        // second round.
        if (disposed) pulse->dispose();
        pulse = nullptr;
        EXPECT_EQ(button->filters(), Filters{});
    }
}

TEST_F(Effects, OfTheGuildBobWhileThereIsSomethingToDo)
{
    const auto button = create<Container>();
    button->setY(50);
    NavigationEffect::addClubEffect(button.get(), true);
    const auto bobs = [&] {
        // Bobbing shows as a place above the 50 set before and as one child on the button.
        tick(8);
        return button->y() < 45 && button->count() == 1;
    };
    EXPECT_TRUE(bobs());
    // The same applyNum of 1 stops the bobbing here and allows it further down, once the player is
    // the guild's master.
    game().applyNum = 1;
    NavigationEffect::checkCanShowClubEffect();
    EXPECT_FALSE(bobs());
    EXPECT_EQ(button->y(), 50);

    game().selfPlayer->updateClubInfo(1, "", 1, ClubConst::POSITION_MAIN_MASTER);
    NavigationEffect::checkCanShowClubEffect();
    tick(10);
    EXPECT_TRUE(bobs());
    EXPECT_EQ(site->holds(), 1);
    NavigationEffect::removeEffect(button.get());
    EXPECT_FALSE(bobs());
    EXPECT_EQ(site->holds(), 0);
}

TEST_F(Effects, OfTheGuildPlayForAnybodyWithAFinishedTask)
{
    const auto button = create<Container>();
    NavigationEffect::addClubEffect(button.get());
    auto& task = *game().clubTaskInfo->list.emplace_back(create<ClubTaskInfoItem>());
    for (const int finishTime : {0, 1}) {
        task.finishTime = finishTime;
        NavigationEffect::checkCanShowClubEffect();
        tick(5);
        EXPECT_EQ(button->filtered(), finishTime == 1);
    }
}

TEST_F(Effects, OfBothKindsOnOneObjectLeaveNoTraceEither)
{
    for (const bool bobbing : {false, true}) {
        const auto button = create<Container>();
        NavigationEffect::addEffect(button.get(), bobbing);
        tick(8);
        NavigationEffect::addClubEffect(button.get(), bobbing);
        tick(8);
        EXPECT_TRUE(bobbing ? button->y() < 0 : button->filtered());
        // One call has to take off both effects, the guild's and the plain one.
        NavigationEffect::removeEffect(button.get());
        tick(5);
        EXPECT_EQ(button->filters(), Filters{});
        EXPECT_EQ(button->y(), 0);
    }
}

TEST_F(Effects, OfBobbingPutTheObjectBackWheneverTheyEnd)
{
    // Taken off after 1 to 25 ticks, the effect is caught at many points of its way, and the
    // object must return to 0 from each.
    for (int length = 1; length <= 25; ++length) {
        const auto button = create<Container>();
        NavigationEffect::addEffect(button.get(), true);
        tick(length);
        NavigationEffect::removeEffect(button.get());
        tick(5);
        EXPECT_EQ(button->y(), 0) << length << " ticks";
    }
}

TEST_F(Effects, OfHighlightsPlayAgainAfterTheirFramesHaveEnded)
{
    const auto button = create<Container>();
    NavigationEffect::addEffect(button.get(), true);
    site->deliver(path, package());
    tick(5);
    // The pictures have ended and their child is gone, so the width found below comes from the new
    // start, which needs a delivery of its own.
    ASSERT_EQ(button->count(), 0);
    NavigationEffect::startAllEffects();
    site->deliver(path, package());
    tick();
    EXPECT_EQ(button->width(), 10);
}
