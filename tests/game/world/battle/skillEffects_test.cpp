/*
 * Plays skill effects on the battle field and compares a log of what they report, with the tick of
 * each entry in front. An effect is built from a movie and a parameter row, then gets its parent,
 * target id and callback, and is started with playEffect(); from there the tests drive it by
 * frames, by pause and resume, and by answering its pending package load by hand. What they check
 * above all is that an effect ends once, with its outstanding callback frames delivered, even when
 * its art is late, missing or broken. Others cover placement, flight, volleys, copies, movie clips
 * and the phase and signal effects.
 */
#include "Battle.h"
#include "game/core/loader/ICacheApi.h"
#include "game/world/battle/skill/SkillCopyRoundEffect.h"
#include "game/world/battle/skill/SkillMovieClipEffect.h"
#include "game/world/battle/skill/flyingEffects.h"
#include "game/world/battle/skill/signalEffects.h"
#include "game/world/battle/skill/standingEffects.h"
#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Clip.h"
#include "runtime/package/PackageWriter.h"
#include "support/wait.h"

using testing::ElementsAre;

namespace {

// The movie has ten frames of 200 × 100. With the movie's own offset, each lies at (13, 25).
struct SkillEffects : Battle {
    SkillEffects()
    {
        movies({1, 2});
        movie = MovieTemplateList::getMovie(1);
    }

    // `passes` is how often the movie is played; 0 means without end, until cycleEnd() is called.
    // `callbackFrames` are indexes from 0.
    static SkillEffectTemplateInfo row(const char* extra = "", std::vector<int> callbackFrames = {}, int passes = 1)
    {
        SkillEffectTemplateInfo info;
        info.setExParam(extra);
        info.callbackFrames = std::move(callbackFrames);
        info.cycleTime = passes;
        return info;
    }
    // Makes an effect on the field that notes its reports and its end in the log.
    template <class E, class... Args> Ref<E> make(const SkillEffectTemplateInfo& info, Args... args)
    {
        // For the effects that report by frame, the three values are whether this is the closing
        // report, the target id, and how many callback frames it covers. SkillCopyRoundEffect puts
        // the target id last instead.
        auto effect = create<E>(movie, info, args...);
        effect->setMyParent(field.get());
        effect->setTargetId(7);
        effect->setCallback([this](const std::vector<Value>& values) {
            write(values.at(0).text() + ',' + values.at(1).text() + ',' + values.at(2).text());
        });
        effect->on(ev::complete, [this] { write("end"); });
        return effect;
    }
    template <class E, class... Args> Ref<E> play(const SkillEffectTemplateInfo& info, Args... args)
    {
        auto effect = make<E>(info, args...);
        effect->playEffect();
        return effect;
    }
    // Notes when it is started.
    struct Follower : Dispatcher, CallbackEffect {
        explicit Follower(Fn started) : CallbackEffect({}), started(std::move(started)) {}
        void playEffect() override { started(); }
        void pause() override {}
        void resume() override {}
        void doScaleX(bool) override {}
        void dispose() override {}
        Fn started;
    };

    MovieRef movie;
    // Keeps the package at hand after the shelf has been emptied, so that a test can still hand it
    // to a waiting load or compare its frames with the bitmap shown.
    Ref<PackageData> art = stock(1, 10);
    // Holds no state of its own, so one follower can serve several effects and be started many
    // times.
    Ref<Follower> next = create<Follower>([this] { write("next"); });
};

} // namespace

TEST_F(SkillEffects, ReportTheirFramesInTheFirstPass)
{
    const auto effect = play<SkillBodyEffect>(row("blendMode:screen", {3, 6, 6, 50}, 3));
    effect->addNextEffects({next});
    EXPECT_EQ(std::pair(effect->parent(), effect->blendMode()), std::pair(field.get(), std::string("screen")));
    frames(40);
    effect->dispose();
    // Neither call may report again or put the finished effect back into the ticks.
    effect->resume();
    // Frame 6 is listed twice and gives one report with the count 2. Frame 50 lies beyond the ten
    // frames, so it is made up for in the closing report at tick 30, after three passes. Passes
    // two and three repeat nothing.
    EXPECT_THAT(log, ElementsAre("3 false,7,1", "3 next", "6 false,7,2", "6 next", "30 true,7,1", "30 next", "30 end"));
    EXPECT_TRUE(effect->hasFinish() && !effect->parent() && !ticks->inTick(effect.get()));
}

TEST_F(SkillEffects, NeverWaitForTheirArt)
{
    const auto start = [&] {
        const auto effect = make<SkillBodyEffect>(row("xScale:2", {3, 6}));
        effect->addNextEffects({next});
        effect->playEffect();
        return effect;
    };
    // Both callback frames come in one closing report, so damage tied to them is not lost when
    // nothing could be drawn.
    const auto skippedAt = [&](const std::string& tick) {
        EXPECT_THAT(news(), ElementsAre(tick + " true,7,2", tick + " next", tick + " end"));
        EXPECT_EQ(field->count(), 0);
    };
    shelf->stock.clear();
    // Art that was not seen before is not waited for: the effect is over within playEffect(),
    // before a frame has run.
    const auto unseen = start();
    skippedAt("0");

    // From here on an effect does wait for its load, which the test answers itself.
    shelf->seenBefore = true;
    start();
    shelf->packages.back().failed();
    skippedAt("0");

    start();
    // Nineteen frames are too long a wait. The effect is over at tick 19 and must not start
    // playing the art that it gets then.
    frames(19);
    shelf->packages.back().done(art);
    frame();
    skippedAt("19");

    stock(1, 0); // a package without an order of frames
    start();
    skippedAt("20");

    stock(1, 10);
    // The effect that was skipped at the start can be played again now that its art is there, and
    // runs its full ten frames.
    unseen->playEffect();
    EXPECT_EQ(unseen->scaleX(), 2);
    EXPECT_EQ(framesUntil([&] { return unseen->hasFinish(); }), 10);
    // Drops the entries of that run, so that the next check sees only its own.
    news();

    movie = nullptr;
    start();
    skippedAt("30");
}

TEST_F(SkillEffects, ReportNothingWhileTheyArePaused)
{
    shelf->stock.clear();
    shelf->seenBefore = true;
    // The four ways in which a load can stand during the pause: art, a package without content, a
    // failure, and no answer at all.
    const std::function<void()> answers[] = {[&] { shelf->packages.back().done(art); },
                                             [&] { shelf->packages.back().done(create<PackageData>("")); },
                                             [&] { shelf->packages.back().failed(); }, [] {}};
    for (const auto& answer : answers) {
        const auto effect = play<SkillBodyEffect>(row("", {0}));
        frame();
        effect->pause();
        answer();
        frames(40);
        EXPECT_THAT(news(), ElementsAre());
        effect->resume();
        // The end must wait for a frame after resume() and not happen inside it. The two entries
        // are the report of frame 0 and the end.
        EXPECT_GE(framesUntil([&] { return effect->hasFinish(); }), 1);
        EXPECT_EQ(news().size(), 2U);
    }

    const auto round = play<SkillCopyRoundEffect>(row("style:{f$1&pos$(1|2)}"), Point{});
    frame();
    const Ref copy = cast<BaseEffect>(round->child(0));
    round->pause();
    shelf->packages.back().done(art);
    frames(20);
    // The copy has not begun, although its art came long ago: pausing the round has to reach its
    // copies as well. Two frames after resuming, it stands at index 1.
    EXPECT_EQ(copy->getCurrentIndex(), -1);
    round->resume();
    frames(2);
    EXPECT_EQ(copy->getCurrentIndex(), 1);
}

TEST_F(SkillEffects, MayBeDisposedByTheirOwnReport)
{
    const auto effect = play<SkillBodyEffect>(row("", {2, 5}));
    effect->addNextEffects({next});
    effect->setCallback([&](const std::vector<Value>& values) {
        write(values[0].text());
        // Disposing from within the first report delivers the outstanding frame 5 in a nested
        // report, which disposes again. That inner call has to do nothing, or the reports would
        // never stop. The follower starts once, after both.
        effect->dispose();
    });
    frames(12);
    EXPECT_THAT(log, ElementsAre("2 false", "2 true", "2 next", "2 end"));
}

TEST_F(SkillEffects, CarryTheirShuttleAndWaitForIt)
{
    const auto shuttle = make<SkillBodyEffect>(row());
    const auto effect = make<SkillBodyEffect>(row("shuttleCall:4"));
    effect->setShuttleEffect(shuttle);
    // Set before the start, and the shuttle has to take the mirroring over when it appears.
    effect->doScaleX(true);
    effect->playEffect();
    EXPECT_EQ(framesUntil([&] { return shuttle->parent() != nullptr; }), 4);
    EXPECT_EQ(shuttle->scaleX(), -1);
    effect->pause();
    frames(20);
    effect->resume();
    // Its own ten frames are 4 + 6, so it leaves the field at tick 30. It counts as finished only
    // with the shuttle, which began at tick 4 and needs ten frames plus the 20 of the pause: 34.
    EXPECT_EQ(framesUntil([&] { return !effect->parent(); }), 6);
    EXPECT_FALSE(effect->hasFinish());
    frames(10);
    EXPECT_THAT(log, ElementsAre("34 end", "34 end"));
}

TEST_F(SkillEffects, DrawLessOnSlowFrames)
{
    const auto effect = play<SkillBodyEffect>(row());
    const struct {
        int dt;
        int shown;
    } steps[] = {{40, 0}, {60, 0}, {60, 2}, {80, 2}, {80, 2}, {60, 5}, {60, 5}, {54, 7}};
    // The frame index runs on while drawing is skipped. The third step therefore shows index 2,
    // the sixth index 5 and the eighth index 7, with the old bitmap kept in between.
    for (const auto& [dt, shown] : steps) {
        frame(dt);
        EXPECT_EQ(effect->bitmap(), art->datas[shown]->getBD().get()) << dt << ' ' << shown;
    }
}

TEST_F(SkillEffects, ArePlacedByTheirKind)
{
    const Point actor{100, 300};
    const Point target{500, 600}; // seen from the actor, cos 0.8 and sin 0.6
    const auto half = row("xScale:0.5,yScale:0.5,xDeflection:8,yCalibration:4");
    // These kinds take no place from their constructor, so they are moved to a known one first.
    const auto at = [](const auto& effect) {
        effect->move(1000, 1000);
        return effect;
    };
    const auto added = [&] {
        const auto effect = make<BaseSkillEffect>(row("xCalibration:6,yDeflection:9"));
        effect->addFeature(create<XCalibrationOp>(effect.get()));
        effect->addFeature(create<YDeflectionOp>(effect.get()));
        return effect;
    };
    const struct {
        const char* name;
        std::function<Ref<BaseSkillEffect>()> make;
        Point plain;
        double mirroredX;
        double scale;
    } cases[] = {
        {"body", [&] { return at(make<SkillBodyEffect>(half)); }, {1063, 1075}, 937, 0.5},
        {"huge", [&] { return at(make<SkillBodyHugeEffect>(half)); }, {673, 1150}, 1327, 0.5},
        {"layer", [&] { return make<SkillEffectLayerCloseBodyEffect>(half, fighter()->info()); }, {163, 175}, 37, 0.5},
        {"y", [&] { return make<SkillYCalibrationEffect>(half, target); }, {424, 675}, 576, 0.5},
        {"x", [&] { return make<SkillXCalibrationEffect>(half, target); }, {563, 829}, 437, 0.5},
        {"cell", [&] { return make<SkillXCaliNonAimEffect>(half, 1, 2); }, {1083, 879}, 377, 0.5},
        {"screen", [&] { return make<SkillFullScreenEffect>(half); }, {328, 352.5}, 1112, 0.5},
        {"screen y", [&] { return make<SkillFullScreenYCalibrationEffect>(half, 30); }, {368, 270}, 1072, 0.5},
        {"beam", [&] { return make<SkillP2pRotaionEffect>(half, actor, target); }, {281, 830}, 719, 1},
        {"upright",
         [&] {
             // The target stands straight below the actor, so the line between them has no
             // horizontal part.
             return make<SkillP2pRotaionEffect>(row(), Point{500, 0}, target);
         },
         {113, 425},
         887,
         1},
        {"stack",
         [&] { return make<SkillP2pRotationStackEffect>(half, actor, std::vector{target}); },
         {-179, 50},
         179,
         1},
        {"travel", [&] { return make<SkillScenePosEffectDecorator>(half, actor, target); }, {113, 375}, 87, 1},
        {"bullet", [&] { return make<SkillP2pRationBulletEffect>(half, actor, target); }, {163, 350}, 37, 0.5},
        {"added", added, {19, 34}, -19, 1},
    };
    for (const auto& each : cases)
        for (const bool mirrored : {false, true}) {
            SCOPED_TRACE(each.name);
            // Made anew for each direction, because the expected places hold for a fresh effect
            // after one frame.
            const auto effect = each.make();
            effect->doScaleX(mirrored);
            effect->playEffect();
            frame();
            EXPECT_NEAR(effect->x(), mirrored ? each.mirroredX : each.plain.x, 1e-9);
            EXPECT_NEAR(effect->y(), each.plain.y, 1e-9);
            EXPECT_EQ(effect->scaleX(), mirrored ? -each.scale : each.scale);
            EXPECT_EQ(effect->scaleY(), each.scale);
        }
}

TEST_F(SkillEffects, TravelTheirWayInOnePass)
{
    const auto effect = make<SkillScenePosEffectDecorator>(row("xSpeedRatio:2"), Point{200, 200}, Point{0, 0});
    effect->doScaleX(true);
    effect->playEffect();
    frames(4);
    // The fourth frame has index 3, three tenths of the way. That is 60 of the 200 pixels in y,
    // and twice as much in x through xSpeedRatio: 200 - 120 = 80.
    EXPECT_EQ(std::tuple(effect->sceneX(), effect->sceneY(), effect->rotation()), std::tuple(80, 140, 45));
}

TEST_F(SkillEffects, HitWhereABulletPassesItsTarget)
{
    for (const bool mirrored : {false, true}) {
        const Point left{100, 300};
        const Point right{700, 300};
        const auto bullet = make<SkillP2pRationBulletEffect>(row("yDeflection:-20,flyaway:0,speed:50", {1}),
                                                             mirrored ? right : left, mirrored ? left : right);
        bullet->addNextEffects({next});
        bullet->doScaleX(mirrored);
        bullet->playEffect();
        frame(20);
        // A full step is 0.7 × 50 = 35 pixels, and this frame of 20 ms counts for half of one,
        // 17.5.
        EXPECT_NEAR(bullet->sceneX(), mirrored ? 682.5 : 117.5, 1e-9); // it moves at seven tenths of its speed
        frames(16);
        // The line is 500 pixels away, so the bullet arrives long after its last frame.
        EXPECT_EQ(bullet->bitmap(), art->datas[9]->getBD().get());
    }
    // The callback frame 1 is not reported when it is shown but at the hit, in tick 16. The
    // mirrored flight starts at tick 17 and repeats the same times.
    EXPECT_THAT(log, ElementsAre("16 false,7,1", "16 next", "17 end", "33 false,7,1", "33 next", "34 end"));
}

TEST_F(SkillEffects, LetABulletFlyAway)
{
    const auto fly = [&](const char* extra) {
        const auto bullet = play<SkillP2pRationBulletEffect>(row(extra, {1}), Point{-1, 20}, Point{909, 0});
        // The successful check also empties the log, so the count of one further down is the end
        // alone.
        framesUntil([&] { return !news().empty(); });
        const double hitAt = bullet->sceneX();
        frame();
        // The line falls 20 pixels over 910, so the horizontal part of a step is a trace shorter
        // than the step. Rounding removes that.
        const auto shape = std::tuple(bullet->scaleX(), bullet->scaleY(), std::round(bullet->sceneX() - hitAt));
        const int left = framesUntil([&] { return bullet->hasFinish(); });
        EXPECT_EQ(news().size(), 1U);
        return std::pair(shape, left);
    };
    // Without further parameters the bullet takes its own speed and shape for flying away; the
    // next row sets all three itself.
    EXPECT_EQ(fly("flyaway:yes"), std::pair(std::tuple(0.7, 0.5, 85.0 + 30), 5));
    EXPECT_EQ(fly("flyaway:1,speed:8,awaysx:1,awaysy:2"), std::pair(std::tuple(1.0, 2.0, 8.0), 38));
}

TEST_F(SkillEffects, GrowApproachWaitAndLeave)
{
    const auto effect = play<SkillScaleMoveEfffect>(row("", {99}));
    effect->addNextEffects({next});
    EXPECT_EQ(std::tuple(effect->sceneX(), effect->sceneY(), effect->scaleX()), std::tuple(715, 630, 0.5));
    frames(9);
    EXPECT_EQ(effect->sceneX(), 1035);
    EXPECT_NEAR(effect->scaleY(), 1.1, 1e-9);
    EXPECT_NEAR(effect->x(), 1035 + 13 - 24, 1e-9);
    frames(5);
    EXPECT_EQ(effect->sceneX(), 1135);
    // Frame 99 can never be shown, yet the report comes at tick 4 and is not marked as closing.
    // This kind goes by its own stages, not by the listed frames.
    EXPECT_THAT(log, ElementsAre("4 false,7,1", "4 next", "10 end"));
}

TEST_F(SkillEffects, ReportAStackOnceForEachTarget)
{
    const auto twice = play<SkillP2pRotationStackEffect>(row("", {2}), Point{}, std::vector<Point>(2));
    frames(30);
    play<SkillP2pRotationStackEffect>(row("", {2}), Point{}, std::vector<Point>());
    frames(30);
    // The movie runs once for each target, so frame 2 is reported at ticks 2 and 12. With no
    // targets it still runs once, from tick 30 to 40.
    EXPECT_THAT(log, ElementsAre("2 false,7,1", "12 false,7,1", "20 end", "32 false,7,1", "40 end"));

    // A replay must go through both targets again, 2 × 10 frames.
    twice->playEffect();
    EXPECT_EQ(framesUntil([&] { return twice->hasFinish(); }), 20);
}

TEST_F(SkillEffects, RepeatInVolleysUntilTheirFinishEffectIsOver)
{
    // Created without make(), so it has no parent, callback or log entry of its own. The rain has
    // to put it on the field.
    const auto last = create<SkillBodyEffect>(movie, row("", {}, 2));
    const auto rain = play<SkillXCalibrationEffect>(row("", {}, 1), Point{});
    rain->on(ev::change, [this] { write("volley"); });
    rain->setCycleFinishEffect(last);
    rain->vollFlag();
    EXPECT_EQ(framesUntil([&] { return !rain->parent(); }), 11);
    EXPECT_EQ(last->parent(), field.get());
    frames(30);
    // The rain leaves at tick 11, but its end is held back until the finish effect has done two
    // passes of ten frames: 11 + 20 = 31.
    EXPECT_THAT(news(), ElementsAre("10 volley", "31 end"));

    const auto endless = play<SkillXCalibrationEffect>(row("", {}, 0), Point{});
    frames(50);
    endless->cycleEnd();
    EXPECT_THAT(log, ElementsAre("91 end"));
}

TEST_F(SkillEffects, StartTheirCopiesOneAfterTheOther)
{
    const auto round = make<SkillCopyRoundEffect>(row("format:col,xScale:0.5,yCalibration:9"), Point{3, 2});
    round->addNextEffects({next});
    round->doScaleX(true);
    round->playEffect();
    EXPECT_EQ(std::tuple(round->position(), round->scaleX(), round->count()), std::tuple(Point{1200, 9}, -0.5, 4));
    frames(5);
    EXPECT_EQ(round->child(1)->position(), (Point{150 + 520 + 13, 525}));
    round->pause();
    frames(20);
    round->resume();
    frames(20);
    // Without the 20 paused frames the report comes after 8 and the end after 18, ten frames
    // later, which is one run of the movie.
    EXPECT_THAT(log, ElementsAre("28 false,false,7", "28 next", "38 end"));
    EXPECT_EQ(field->count(), 0);
}

TEST_F(SkillEffects, EndTheirCopiesWhateverHappens)
{
    const auto early = play<SkillCopyRoundEffect>(row("format:row,style:{pos$(1|2)&z$3;f$9}"), Point{3, 2});
    frames(2);
    const Ref copy = cast<BaseEffect>(early->child(0));
    EXPECT_EQ(copy->position(), (Point{14, 147}));
    early->dispose();
    // The second call must add neither a report nor an end. The first has to stop the copies too,
    // or they would go on ticking without their parent.
    early->dispose();
    EXPECT_FALSE(ticks->inTick(copy.get()));
    EXPECT_THAT(news(), ElementsAre("2 true,false,7", "2 end"));

    shelf->stock.clear();
    play<SkillCopyRoundEffect>(row("style:x"), Point{});
    frame();
    // A failed load must not leave the round waiting: it still reports and ends.
    shelf->packages.back().failed();
    frame();
    EXPECT_THAT(log, ElementsAre("3 false,false,7", "4 end"));
}

TEST_F(SkillEffects, PlayTheClipOfAPackage)
{
    struct Loaded : FakeLoader {
        // Gives the program's own domain, where classes::add() registers the clip classes, so that
        // the effect finds them as if they had come with the package.
        Loaded() : FakeLoader("", {}) {}
        Domain* getDomain() const override { return Domain::program(); }
    };
    struct Sparks : Clip {
        Sparks() : Clip(std::make_shared<ClipFrames>(ClipFrames{.frames = 5})) {}
    };
    struct Site : Shelf {
        // Keeps the load open until the test calls finish() or fail() on the loader.
        Ref<ILoader> loadSwf(const std::string&, ILoader::Complete done, int, Ref<Domain>) override
        {
            loaders.emplace_back(create<Loaded>())->addCallBack(std::move(done));
            return loaders.back();
        }
    };
    classes::add<Sparks>("1");
    const auto site = create<Site>();
    api().loaderAPI = site;

    play<SkillMovieClipEffect>(row("", {0, 2, 4}));
    site->loaders.back()->finish();
    const Ref clip = cast<Clip>(field->child(0));
    EXPECT_EQ(clip->position(), (Point{3, 5}));
    for (int i = 2; i <= 5; ++i) {
        frame();
        // The clip counts from 1 and the callback list from 0, so goTo(3) at tick 2 brings the
        // report for frame 2. Frame 0 was reported when the load finished.
        clip->goTo(i);
    }
    EXPECT_THAT(news(), ElementsAre("0 false,7,1", "2 false,7,1", "4 end"));
    EXPECT_TRUE(site->loaders.back()->disposed);

    const auto mirrored = make<SkillMovieClipEffect>(row());
    mirrored->doScaleX(true);
    mirrored->playEffect();
    site->loaders.back()->finish();
    EXPECT_EQ(field->child(0)->scaleX(), -1);
    EXPECT_EQ(field->child(0)->position(), (Point{3, 5}));
    mirrored->dispose();
    news();

    // Disposed while still loading, the effect ends without reporting frame 1, and the late answer
    // must not bring the clip to the field.
    play<SkillMovieClipEffect>(row("", {1}))->dispose();
    site->loaders.back()->finish();
    EXPECT_THAT(news(), ElementsAre("4 end"));

    movie = MovieTemplateList::getMovie(2); // the package of this movie lacks the class
    for (const auto answer : {&FakeLoader::finish, &FakeLoader::fail}) {
        play<SkillMovieClipEffect>(row("", {1, 2}));
        std::invoke(answer, *site->loaders.back());
        EXPECT_THAT(news(), ElementsAre("4 true,7,2", "4 end"));
    }

    // A clip of a single frame has nothing to play, so it gives its closing report and ends as
    // soon as it is loaded.
    struct Still : Clip {
        Still() : Clip(std::make_shared<ClipFrames>(ClipFrames{.frames = 1})) {}
    };
    movies({3});
    movie = MovieTemplateList::getMovie(3);
    classes::add<Still>("3");
    play<SkillMovieClipEffect>(row("", {0}));
    site->loaders.back()->finish();
    EXPECT_THAT(news(), ElementsAre("4 true,7,1", "4 end"));
    EXPECT_EQ(field->count(), 0);
}

// Uses the real loaders. All requests for a package share one load, in whatever order they are given back.
TEST_F(SkillEffects, OfClipsShowOnEveryTarget)
{
    PackageWriter out;
    out.clip("9", record({{"frames", 50}, {"show", list({record({{"box", "#FF0000"}})})}}));
    const FakeWeb web([file = out.take()](auto&, auto&) { return FakeWeb::Reply{.body = std::string(file.view())}; });
    const auto loaders = create<LoaderManager>();
    loaders->setup(Domain::child(), nullptr);
    api().loaderAPI = loaders;
    movies({9});
    movie = MovieTemplateList::getMovie(9);

    std::vector<Ref<SkillMovieClipEffect>> targets(4);
    for (auto& target : targets) target = play<SkillMovieClipEffect>(row("", {0}));
    const auto late = make<SkillMovieClipEffect>(row("", {0}));
    // Changes the set of waiting effects while the shared load is being handed out: one joins and
    // one leaves. With target 1 gone before, three clips remain, those of targets 2 and 3 and the
    // late one.
    targets[0]->setCallback([&](auto&) {
        late->playEffect();
        targets[0]->dispose();
    });
    targets[1]->dispose();
    EXPECT_TRUE(waitFor([&] { return field->count() == 3; }));
    EXPECT_FALSE(late->hasFinish());

    for (const auto& effect : targets) effect->dispose();
    late->dispose();
    // The package is let go once the last effect using it is disposed; disposing targets 0 and 1
    // twice must not upset that count.
    EXPECT_FALSE(loaders->pathHadLoaded(movie->packagePath()));
}

TEST_F(SkillEffects, EndWhenTheirPackageHasNoOrderOfFrames)
{
    stock(1, 0);
    play<SkillCopyRoundEffect>(row(), Point{1, 1});
    EXPECT_GT(framesUntil([this] { return log.size() == 2; }), 0);
    EXPECT_THAT(news(), ElementsAre("8 false,false,7", "9 end"));

    // The temporary reference at the call keeps the effect alive until the whole expression is
    // done, so it can still be looked up in the ticks after its end.
    const auto endOf = [this](BaseLoadEffect& effect) {
        bool ended = false;
        effect.on(ev::complete, [&] { ended = true; });
        effect.play();
        frames(2);
        return ended && !ticks->inTick(&effect);
    };
    EXPECT_TRUE(endOf(*create<PausePhaseEffect>(movie)));
    EXPECT_TRUE(endOf(*create<FrameCallbackEffect>(movie, 5)));
}

TEST_F(SkillEffects, HoldOneFrameDuringAPhase)
{
    stock(1, 15);
    const auto run = [&](auto... args) {
        const auto effect = create<PausePhaseEffect>(movie, args...);
        effect->on(ev::change, [&] { write(std::string(effect->state())); });
        effect->on(ev::complete, [this] { write("end"); });
        effect->play();
        EXPECT_EQ(std::pair(effect->effectWidth(), effect->effectHeight()), std::pair(200.0, 100.0));
        frames(50);
        return news();
    };
    // The hold lasts from tick 13 to 34, so the 15 frames end at 15 + 21 = 36. In the second run,
    // which starts at tick 50, no PHASE is announced and the movie takes one frame more than its
    // length.
    EXPECT_THAT(run(), ElementsAre("13 PAUSE", "34 PHASE", "36 end"));
    EXPECT_THAT(run(2, -1), ElementsAre("53 PAUSE", "66 end"));
}

TEST_F(SkillEffects, SignalAFrameOnce)
{
    const auto run = [&](int signalFrame) {
        const auto effect = create<FrameCallbackEffect>(movie, signalFrame);
        effect->on(ev::change, [this] { write("signal"); });
        effect->on(ev::complete, [this] { write("end"); });
        effect->play();
        frames(20);
        effect->dispose();
        return news();
    };
    EXPECT_THAT(run(5), ElementsAre("6 signal", "10 end"));
    // Index 10 is one past the last frame and is still signalled together with the end; index 11
    // is not signalled.
    EXPECT_THAT(run(10), ElementsAre("30 signal", "30 end"));
    EXPECT_THAT(run(11), ElementsAre("50 end"));
    shelf->stock.clear();
    // When the art is missing the signal is sent even for an index that the movie would not have
    // reached, so a caller waiting for it is not left hanging.
    EXPECT_THAT(run(11), ElementsAre("60 signal", "60 end"));
}
