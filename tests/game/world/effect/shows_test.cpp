/*
 * Runs the effects of the game world on a staged game and checks what they draw, how long they
 * last and what they leave behind. The curves are pure arithmetic and are tested without a stage,
 * while the other tests use a fixture that puts a show on the stage and drives the frame clock by
 * hand. In most of those a show is created, told to play, given its pictures by the fake site and
 * ticked until it leaves the clock. Durations are therefore counted in ticks, and a changed step
 * in a show moves the numbers here.
 */
#include "game/core/service/LanguageManager.h"
#include "game/world/effect/SaintBeastLevelUpEffect.h"
#include "game/world/effect/decorations.h"
#include "game/world/effect/particle/BaseParticleEffect.h"
#include "game/world/effect/particle/particleShows.h"
#include "game/world/effect/titleEffects.h"
#include "game/world/effect/transitions.h"
#include "runtime/text/TextField.h"
#include "support/FramePackages.h"

using std::numbers::pi;

namespace {

// Each coordinate must differ by less than 0.01, so rounding in sines and roots doesn't matter. A
// NaN fails too, because comparing it gives false.
MATCHER_P2(IsAt, x, y, "")
{
    *result_listener << arg.x << ", " << arg.y;
    return std::abs(arg.x - x) < 0.01 && std::abs(arg.y - y) < 0.01;
}

struct Shows : StagedGame {
    // Returns how many ticks pass until the show leaves the frame clock.
    int ticksOf(const ITick& show)
    {
        // Only the ticks still to come are counted, so a test that has ticked before must add
        // those itself. The limit turns a show that never ends into a result of 1000 instead of a
        // hanging test.
        int count = 0;
        for (; ticks->inTick(&show) && count < 1000; ++count) tick();
        return count;
    }
    template <class Show, class... Args> Ref<Show> add(Args... args)
    {
        // The returned Ref keeps the show alive after it has left the stage, so a test can still
        // ask for its parent or width.
        auto show = create<Show>(args...);
        stage->add(show);
        return show;
    }

    // An odd side gives the square a middle pixel: centred on x = 10 it covers 7 to 13.
    Ref<Bitmap> square = Bitmap::make(7, 7, {.fill = 0xFFFF0000});
};

} // namespace

// --- Curves ---

TEST(Curves, PassThroughTheirPointsAndComeBackTheSameWay)
{
    const Point a{0, 100};
    const Point b{200, 100};
    struct Case {
        Ref<BaseMove> curve;
        Point atQuarter, end;
    };
    int number = 0;
    // Every curve lasts 400, so 100 is a quarter of its time. Speeding up from rest covers (1/4)²
    // of the 200 pixels, which is 12.5; slowing down leaves (3/4)² of them, so 87.5 are done. A
    // bend of 50 counts 2 · 1/4 · 3/4 = 0.375 there, giving y = 118.75. With the control point at
    // y = 356 and a speeding start the share is 1/16, and 256 · 2 · 1/16 · 15/16 = 30. The
    // combined curve waits for 50 and is then halfway through its second member: (1/2)² · 200 =
    // 50.
    for (const auto& [curve, atQuarter, end] : std::vector<Case>{
             {create<LinearMove>(a, b, 400), {50, 100}, b},
             {create<AccelerateMove>(a, b, 400, 0), {12.5, 100}, b},
             {create<AccelerateMove>(a, b, 400, 0, false), {87.5, 100}, b},
             {create<SimpleBezierLinearMove>(a, b, 50.0, 400), {50, 118.75}, b},
             {create<SimpleBezierLinearMove>(Point{100, 0}, Point{100, 200}, 50.0, 400), {118.75, 50}, {100, 200}},
             {create<SimpleBezierAccMove>(a, b, Point{100, 356}, 400, 0), {12.5, 130}, b},
             {create<CircleLinearMove>(a, Point{100, 100}, 400, 2 * pi), {100, 0}, a},
             {create<EclipseLinearMove>(a, 30, 20, 0, 2 * pi, 400), {0, 80}, {30, 100}},
             {create<LinearSinMove>(a, b, 400, 2, 10), {50, 110}, b},
             {create<BaseCombineMove>(BaseCombineMove::Members{create<DelayProxyMove>(a, a, 50),
                                                               create<AccelerateMove>(a, b, 100, 0),
                                                               create<DelayProxyMove>(b, b, 250)}),
              {50, 100},
              b}}) {
        SCOPED_TRACE(number++);
        EXPECT_THAT(curve->getLoc(100), IsAt(atQuarter.x, atQuarter.y));
        EXPECT_FALSE(curve->over());
        // getLoc() adds its argument to the time already passed: 100 + 300 = 400 is the end.
        EXPECT_THAT(curve->getLoc(300), IsAt(end.x, end.y));
        EXPECT_TRUE(curve->over());
        // The step that ends the curve doesn't change what now() returns, which is still the place
        // of the step before.
        EXPECT_THAT(curve->now(), IsAt(atQuarter.x, atQuarter.y));
        // Going back starts the time again, and 300 of 400 on the way back is the place reached
        // after 100 on the way there.
        curve->back();
        // On its way back a wave stays on the same side of its direction, so it now runs on the other side of the line.
        const double y = cast<LinearSinMove>(curve) ? 90 : atQuarter.y;
        EXPECT_THAT(curve->getLoc(300), IsAt(atQuarter.x, y));
    }
    const auto speeding = create<AccelerateMove>(a, b, 400, 0);
    // Unlike back(), this keeps the slow start and only swaps the ends: after 100 the point has
    // covered 12.5 from b, so it is at 187.5. Retracing the old way would put it at 112.5.
    speeding->reverse();
    EXPECT_THAT(speeding->caculateLoc(100), IsAt(187.5, 100));
    // A time beyond the end gives the end point; the curve isn't continued past it.
    EXPECT_THAT(create<SimpleBezierLinearMove>(a, b, 50.0, 400)->caculateLoc(900), IsAt(200, 100));
}

TEST(Curves, SpiralAtAnEvenSpeed)
{
    // The radii of the turns, 100, 85 … 10, add up to 385.
    const auto spiral = create<SpiralLinearMove>(Point{-100, 0}, Point{}, 385, -30, true);
    // Each radius belongs to half a turn and takes as much time as its length. At 50 the first
    // half turn is half done, which is the top of the circle. At 185 = 100 + 85 two are done: from
    // -100 by 200 to 100, then by 170 back to -70. The remaining five end at 10.
    EXPECT_THAT(spiral->caculateLoc(50), IsAt(0, -100));
    EXPECT_THAT(spiral->caculateLoc(185), IsAt(-70, 0));
    EXPECT_THAT(spiral->to(), IsAt(10, 0));
    EXPECT_NEAR(spiral->cost(), 385, 1e-9);
}

TEST(Curves, WithoutLengthOrTimeStayAtTheirStart)
{
    const Point a{3, 4};
    // The first curve has a length but no time, the others a time but no length. Dividing by
    // either zero would give NaN or infinity instead of the start.
    for (const auto& curve : BaseCombineMove::Members{
             create<LinearMove>(a, Point{}, 0), create<AccelerateMove>(a, a, 100, 0),
             create<SimpleBezierAccMove>(a, a, 5.0, 100, 0), create<LinearSinMove>(a, a, 100, 2, 5),
             create<SpiralLinearMove>(a, a, 100, 10, true), create<EclipseLinearMove>(a, 0, 0, 0, 1, 100)})
        EXPECT_THAT(curve->caculateLoc(30), IsAt(3, 4));
}

// --- Particles ---

TEST_F(Shows, OfAParticleFollowPlaceAndLook)
{
    const TransformState faint{0, 0.5, 0};
    // The look lasts 300 + 500 = 800 and the way only 500, so the particle must outlast its way.
    const auto look = create<BaseCombineTransform>(
        BaseCombineTransform::Members{create<DelayProxyTransform>(TransformState{}, TransformState{}, 300),
                                      create<LinearTransform>(TransformState{}, faint, 500)});
    const auto way = create<LinearMove>(Point{10, 10}, Point{30, 10}, 500);
    const auto particle = create<ParticleWrapper>(square, MTWrapper{way, look});
    const auto drawn = [](const particle::BaseParticle& one) {
        auto canvas = Bitmap::make(50, 20);
        one.appendTo(*canvas);
        return canvas;
    };
    EXPECT_EQ(drawn(*particle)->visibleBounds(), (Rect{7, 7, 7, 7}));
    particle->setByTimePass(550);
    // At 550 the look is 250 into its fading half of 500: alpha is halfway from 1 to 0 and scale
    // halfway from 1 to 0.5. The way ended at 500, so the picture stands at x = 30.
    EXPECT_EQ(std::pair(particle->alpha(), particle->scale()), std::pair(0.5, 0.75));
    EXPECT_NEAR(drawn(*particle)->pixel(30, 10) >> 24, 128, 1);
    EXPECT_FALSE(particle->over());
    particle->setByTimePass(250);
    EXPECT_TRUE(particle->over());
    // Values above 1 don't enlarge the picture, which still measures 7 by 7 around (30, 10).
    particle->update(2, 1.5, 0);
    EXPECT_EQ(drawn(*particle)->visibleBounds(), (Rect{27, 7, 7, 7}));
    // Drawing a faint or shrunken particle must leave the shared source picture as it was.
    EXPECT_EQ(square->pixel(0, 0), 0xFFFF0000);

    // A particle has a clock of its own, and doesn't move the clock of its way.
    particle->reverse();
    const auto rider = create<ParticleMoveWrapper>(square, way);
    // The reverse() above has turned the shared way itself, which now leads from 30 to 10. A
    // quarter of 500 puts the rider at 25, and its left edge at 22.
    rider->setLocByTimePass(125);
    EXPECT_EQ(drawn(*rider)->visibleBounds().x, 22);
    EXPECT_EQ(way->pass(), 0);
    // This turns the way once more and starts the rider's clock again, so it stands at 10 and not
    // at 15.
    rider->reverse();
    EXPECT_EQ(drawn(*rider)->visibleBounds().x, 7);
    // The look was turned together with the particle: it now begins faint, fades in for 500 and is
    // half done at 250.
    const auto fader = create<ParticleTransformWrapper>(square, look);
    EXPECT_EQ(fader->scale(), 0.5);
    fader->setStateByTimePass(250);
    EXPECT_EQ(fader->alpha(), 0.5);

    const auto disc = SimpleParticleCreator::createRoundParticle;
    // Asking twice for size 3 gives the same picture, asking twice for size 6 doesn't. A negative
    // size still gives a picture one pixel wide.
    EXPECT_EQ(disc(3, 0xFF00), disc(3, 0xFF00));
    EXPECT_NE(disc(6, 0xFF00), disc(6, 0xFF00));
    EXPECT_EQ(disc(3, 0xFF00)->pixel(9, 9), 0xFF00FF00);
    EXPECT_EQ(disc(-9, 0)->width(), 1);
}

TEST_F(Shows, OfATrailOutliveTheirEffect)
{
    const auto movie = create<MovieTemplateInfo>(1, std::vector{0}, 10'000);
    int arrivals = 0;
    const auto show = add<BaseParticleEffect>(movie, [&](BaseParticleEffect&) { ++arrivals; });
    show->move(100, 100);
    show->moveTo(100, 125);
    show->play();
    // The picture arrives only after play(), so the show must cope with starting without it.
    site->deliver(site->requested[0], FramePackages::frames(1));
    EXPECT_EQ(ticksOf(*show), 4);
    EXPECT_EQ(arrivals, 1);
    // The effect has given its file back while particles of its trail are still on the stage, so
    // they can't depend on that hold.
    EXPECT_EQ(site->holds(), 0);
    ASSERT_GT(stage->count(), 5);
    EXPECT_GT(stage->children().back()->width(), 0);
    tick(20);
    EXPECT_EQ(stage->count(), 1);
    // A trail particle is on the clock from its creation, without being on the stage. The
    // temporary Ref lives until the whole expression is done, which covers the counting.
    EXPECT_EQ(ticksOf(*create<trail::BaseParticle>(create<BitmapView>(), Point{}, Point{0, 40}, 3)), 14);
}

TEST_F(Shows, OfFuryDeliverTheirParticles)
{
    const std::string picture = "http://site/artResources/fx/other/2001.png";
    for (const Point target : {Point{100, 50}, Point{700, 500}, Point{410, 300}}) {
        const auto show = add<BattleFuryParticleEffect>();
        int arrivals = 0;
        show->play({400, 300}, target, 60, 3, 200, [&] { ++arrivals; });
        site->arrive(picture, square);
        // The united area equals the show's own bounds only if those already contain the square
        // reaching 63 pixels to each side of the start, (400, 300).
        EXPECT_EQ(show->bounds(&*stage).united({337, 237, 126, 126}), show->bounds(&*stage));
        bool onTarget = false;
        // The pixel is read before each tick, so after the loop onTarget tells what was drawn just
        // before the arrival was reported. The target has to be converted to the show's own
        // coordinates, because its bitmap doesn't start at the stage's origin.
        for (int i = 0; i < 100 && arrivals == 0; ++i) {
            const Point at = target - show->position();
            onTarget = show->bitmap()->pixel(static_cast<int>(at.x), static_cast<int>(at.y)) == 0xFFFF0000;
            tick();
        }
        EXPECT_TRUE(onTarget);
        // The arrival is reported before the show is over. What is left must run out by itself,
        // without a second report, and take the show off the stage.
        EXPECT_LT(ticksOf(*show), 60);
        EXPECT_EQ(arrivals, 1);
        EXPECT_EQ(stage->count(), 0);
    }
    // A battle doesn't wait for a slow picture, which goes on loading for the next show.
    site->takeLog();
    const auto blind = add<BattleFuryParticleEffect>();
    int ends = 0;
    blind->play({400, 300}, {100, 50}, 60, 3, 200, [&] { ++ends; });
    tick(20);
    EXPECT_EQ(std::pair(ends, blind->parent()), (std::pair<int, Container*>(1, nullptr)));
    EXPECT_EQ(site->takeLog(), "p:other/2001.png p:other/2001.png");
    EXPECT_TRUE(site->pictures.empty());
    const auto early = add<BattleFuryParticleEffect>();
    // No callback is given here, and start and target are the same point. Disposing of the show
    // must also withdraw its wait for the picture.
    early->play({}, {}, 10, 1, 100);
    early->dispose();
    EXPECT_TRUE(site->pictures.empty());
}

TEST_F(Shows, OfTrianglesShootOutwards)
{
    const auto in = add<BlowInTriangleEffect>();
    int calls = 0;
    in->play(0x80FF0000, [&] { ++calls; });
    tick(4);
    EXPECT_GT(in->width(), 100);
    // Four ticks have passed already, so the effect takes five in all, then reports once and
    // clears its drawing.
    EXPECT_EQ(ticksOf(*in), 1);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(in->width(), 0);

    // Fixed chance gives the triangles known places; the points tested below depend on it. It has
    // to exist before play().
    const FakeRandom chance{0};
    const auto out = add<BlowOutTriangleEffect>(1000, 600);
    out->play({500, 300});
    tick(20);
    // The tips of the triangles lie 200 pixels from the source, and the triangles are as long as the way to the border.
    EXPECT_FALSE(out->ownAreaHolds({695, 300.1}));
    // To the right the border is 500 away, so a triangle reaches from 500 + 200 = 700 to 700 + 500
    // = 1200. Downwards the border is 300 away, so it ends at 300 + 200 + 300 = 800.
    EXPECT_TRUE(out->ownAreaHolds({1190, 302}));
    EXPECT_FALSE(out->ownAreaHolds({1205, 302}));
    EXPECT_TRUE(out->ownAreaHolds({498, 790}));
    EXPECT_FALSE(out->ownAreaHolds({498, 805}));
}

// --- Titles and screens ---

TEST_F(Shows, OfTitlesTakeTheirTime)
{
    const Point center{100, 70};
    const auto victory = add<TitleVictEffect>(square, center);
    victory->play();
    // A picture scaled by s around the centre is placed at (1 - s) times the centre. At double
    // size that is (-100, -70), and the second child's (-22, -15.4) below means a scale of 1.22.
    EXPECT_THAT(victory->child(0)->position(), IsAt(-100, -70));
    tick(5 + 4);
    EXPECT_EQ(victory->child(0)->matrix(), Matrix());
    EXPECT_THAT(victory->child(1)->position(), IsAt(-22, -15.4));
    EXPECT_EQ(ticksOf(*victory), 4);
    EXPECT_EQ(victory->count(), 1);

    const auto defeat = add<TitleFailEffect>(square, center);
    defeat->play();
    EXPECT_EQ(ticksOf(*defeat), 18);

    const auto esoteric = add<TitleEsotericEffect>(square, center, 25);
    esoteric->play();
    tick(4 + 4 + 26);
    EXPECT_EQ(esoteric->count(), 1);
    EXPECT_EQ(esoteric->child(0)->alpha(), 1);
    // The picture is still opaque after these 34 ticks. The next one takes away 0.2, and at that
    // pace five ticks empty it.
    tick();
    EXPECT_EQ(esoteric->child(0)->alpha(), 0.8);
    EXPECT_LT(ticksOf(*esoteric), 7);
}

TEST_F(Shows, OfASaintBeastEndByThemselves)
{
    const auto clip = [](int frames) {
        return create<Clip>(std::make_shared<ClipFrames>(ClipFrames{.frames = frames}));
    };
    const auto sun = clip(4);
    const auto beast = clip(6);
    // The effect finds its clips by these names, so they must be in place before its loader
    // finishes. The test keeps both Refs to look at them later.
    site->art = {{"SaintBeastLevelUpEffect.sun", sun}, {"SaintBeastLevelUpEffect.partner", beast}};
    const auto show = create<SaintBeastLevelUpEffect>();
    show->play(*stage);
    site->loaders.back()->finish();
    tick(124);
    EXPECT_EQ(cast<TextField>(show->child(3))->text(), "tarne.common.saintBeastLevelUp2");
    EXPECT_TRUE(sun->playing());
    EXPECT_EQ(beast->frame(), 5);
    EXPECT_EQ(std::get<GlowFilter>(beast->filters().at(0)).color, 0xE155FFU);
    EXPECT_EQ(show->scaleX(), 1);
    tick(15);
    EXPECT_FALSE(show->parent());

    // This load ends after 140 ticks, when the first show was already gone after 139. The sum is
    // zero only if neither the show nor the stage has got a child.
    const auto late = create<SaintBeastLevelUpEffect>();
    late->play(*stage);
    tick(140);
    site->loaders.back()->finish();
    EXPECT_EQ(late->count() + stage->count(), 0);
}

TEST_F(Shows, OfTransitionsOpenLikeAnEye)
{
    const auto plain = create<BezierTransition>();
    watch(*plain, {"openBezierComplete"});
    plain->startOpenBezierEff(1000, 600, 20, *stage);
    EXPECT_EQ(ticksOf(*plain), 38);
    EXPECT_EQ(announced().size(), 1U);
    // Anything left on the stage by the first transition would be found by objectsAt() below.
    stage->removeAll();

    const auto eye = create<OpenEyeTransition>();
    eye->startOpenBezierEff(1000, 600, 99, *stage);
    // Half the height of the gap at x = 500, measured after 13, 26 and 27 ticks: it opens, narrows
    // and widens again. One pixel inside the edge nothing may lie, one pixel outside something
    // must, both above and below the middle.
    for (const auto& [wait, half] : {std::pair{13, 50.5}, {13, 31.0}, {1, 35.5}}) {
        tick(wait);
        for (const double side : {-1, 1}) {
            EXPECT_TRUE(stage->objectsAt({500, 300 + side * (half - 1)}).empty());
            EXPECT_FALSE(stage->objectsAt({500, 300 + side * (half + 1)}).empty());
        }
    }
    // The loop has used 13 + 13 + 1 = 27 of the 82 ticks.
    EXPECT_EQ(ticksOf(*eye), 72 + 10 - 27);
}

TEST_F(Shows, OfDecorationsFilterChildrenAndWriteNumbersInWords)
{
    const auto panel = add<Container>();
    panel->add(create<BitmapView>(square));
    panel->add(create<TextField>());
    FilterUtil::addFilters(panel.get(), FilterUtil::FILTER_EMPTY);
    // Only the text field gets the filter; the picture beside it and the panel stay without.
    FilterUtil::addFilterToChildren(panel.get(), true);
    EXPECT_FALSE(panel->filtered() || panel->child(0)->filtered());
    EXPECT_EQ(std::get<GradientGlowFilter>(panel->child(1)->filters().at(0)).distance, 50);

    LanguageManager::setup("tarne.utils.character.postChar:u,t,h,k,w\ntarne.utils.character.chineseChar:O,I,II");
    for (const auto& [number, text] :
         {std::pair{0, "u"}, {102, "IhOtIIu"}, {10000, "IwOkOhOtu"}, {200009, "IIwOkOhOtu"}})
        EXPECT_EQ(CharacterUtils::digitToChinese(number), text);
}
