/*
 * Checks the death effects, the switch ghost and the afterimage trail by running them frame by
 * frame on a small scene and reading back positions, pixels, alpha and callback counts. Deaths
 * nests a red body in a layer, the layer in a figure and the figure in the field; the effects
 * receive the layer and report their end through a shared counter. Afterimages works on the single
 * RoleBlurEffect instance, where set makes a trail, draw and ease change it and remove ends it.
 * Tests that compare scattered pixels create a FakeRandom before the effect, so that the numbers
 * can be foretold.
 */
#include "Battle.h"
#include "game/world/battle/ActionSwitchGhost.h"
#include "game/world/battle/RoleBlurEffect.h"
#include "game/world/battle/death/pictureDeaths.h"
#include "game/world/battle/death/pixelEffects.h"
#include "runtime/event/types.h"

namespace {

// The figure is a red body of 20 × 40 around the point (100, 100) of the field.
struct Deaths : Battle {
    // The offsets add up to the body's place on the field: -10 + 30 + 70 gives the left edge 90,
    // and -20 + 40 + 60 gives the top 80. The expected rectangles that begin at (90, 80) rest on
    // these three moves.
    Deaths()
    {
        body->move(-10, -20);
        layer->add(body);
        layer->move(30, 40);
        figure->add(layer);
        figure->move(70, 60);
        field->add(figure);
    }

    // For the effects that need a separate play() after construction. The entries of `kinds` drop
    // the returned reference, so an effect has to stay alive without the test's help until it has
    // called `done`.
    template <class E> Ref<E> play(int dir = 1)
    {
        auto effect = create<E>(layer.get(), dir, done);
        effect->play();
        return effect;
    }
    // Returns the area of the field that the visible part of the view covers.
    Rect shown(const BitmapView& view) const { return view.stageMatrix().apply(view.bitmap()->visibleBounds()); }

    Ref<BitmapView> body = create<BitmapView>(Bitmap::make(20, 40, {.fill = red}));
    Ref<Container> layer = create<Container>();
    Ref<Container> figure = create<Container>();
    int calls = 0;
    Fn done = [this] { ++calls; };

    struct Kind {
        const char* name;
        Fn start;
        // Frames from the start until `done` is called.
        int ticks;
        // Whether the layer stays invisible after the end.
        bool hides;
    };
    // The last three start in their constructor, so they are created without play(). The functions
    // read `layer` when they are called, not when the table is built, which lets a test detach or
    // clear the layer first.
    const std::vector<Kind> kinds{
        {"fallen", [this] { play<FallenEffect>(); }, 23, true},
        {"cut", [this] { play<CutEffect>(); }, 23, true},
        {"diffuse", [this] { play<Diffuse>(); }, 12, true},
        {"cut off", [this] { play<CutOffEffect>(); }, 25, true},
        {"beat away", [this] { play<BeatAwayEffect>(); }, 26, true},
        {"bunch", [this] { create<Bunch>(layer.get(), done); }, 12, false},
        {"peel", [this] { create<Peel>(layer.get(), done); }, 21, false},
        {"quantum", [this] { create<Quantum>(layer.get(), done); }, 21, false},
    };
};

struct Afterimages : Battle {
    // Throws when no trail exists, so set() has to come first.
    RoleBlur& trail() { return *RoleBlurEffect::instance().handlers.at(0); }
    // Returns the alpha of the trail at that x of the field, at the height of the role's body.
    uint32_t alphaAt(double x)
    {
        // The cache has its own origin, so the field position is mapped into it before a pixel is
        // read. The shift by 24 leaves the alpha byte of the colour.
        const Point at = trail().cacheMap->fromStage({x, 80});
        return trail().cache->pixel(static_cast<int>(at.x), static_cast<int>(at.y)) >> 24;
    }
    void stepTo(double x)
    {
        // Draws directly instead of running a frame, so nothing fades between two steps unless the
        // test calls ease() itself.
        role->info()->setScenePos(x, 100);
        RoleBlurEffect::draw(trail());
    }

    Ref<Fighter> role = fighter();
};

} // namespace

TEST_F(Deaths, EachRunTheirOwnTimeAndLeaveNothing)
{
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.name);
        calls = 0;
        // The kind before may have left the layer hidden.
        layer->setVisible(true);
        kind.start();
        frames(3);
        // The second run begins while the first is still going, on the same layer. For "fallen"
        // the first ends after 23 - 3 = 20 more frames and the second 3 frames later, so neither
        // may shorten or swallow the other.
        kind.start();
        EXPECT_EQ(framesUntil([&] { return calls == 1; }), kind.ticks - 3);
        EXPECT_EQ(framesUntil([&] { return calls == 2; }), 3);
        // Spare frames would reveal a third call or a view left behind in the field or the figure.
        frames(30);
        EXPECT_EQ(std::tuple(calls, field->count(), figure->count()), std::tuple(2, 1, 1));
        EXPECT_EQ(std::tuple(layer->visible(), layer->alpha(), layer->filtered()), std::tuple(!kind.hides, 1.0, false));
    }
}

TEST_F(Deaths, CallBackAtOnceWhenThereIsNothingToShow)
{
    // The faults build on each other: first the layer is empty, then it has its body back but no
    // parent, and at last there is no layer at all. The null has to come last, because the second
    // fault still uses the layer.
    const Fn faults[] = {[&] { body->removeFromParent(); },
                         [&] {
                             layer->add(body);
                             layer->removeFromParent();
                         },
                         [&] { layer = nullptr; }};
    for (const auto& fault : faults) {
        fault();
        for (const auto& kind : kinds) {
            calls = 0;
            kind.start();
            // Checked before a frame has run, so the callback must come from within the start
            // itself. The check after 30 frames shows that it is not repeated.
            EXPECT_EQ(calls, 1) << kind.name;
            frames(30);
            EXPECT_EQ(calls, 1) << kind.name;
        }
    }
}

TEST_F(Deaths, CallBackWhenTheTargetLeavesBeforeTheyPlay)
{
    const auto effect = create<CutEffect>(layer.get(), 1, done);
    // The target was valid at construction, so play() has to look at it again. The dispose() that
    // follows must not call back a second time.
    layer->removeFromParent();
    effect->play();
    effect->dispose();
    EXPECT_EQ(calls, 1);
}

TEST_F(Deaths, FallSpreadAndTurnBlack)
{
    // 0.5 gives no jolt, a floor that lies five pixels higher, and half a pixel sideways against `dir`.
    const FakeRandom dice{0.5};
    body->setBitmap(Bitmap::make(40, 200, {.fill = red}));
    const auto effect = play<FallenEffect>(1);
    EXPECT_EQ(figure->indexOf(effect.get()), 0);
    frames(3);
    EXPECT_EQ(shown(*effect), (Rect{90, 80, 40, 200}));
    frame();
    EXPECT_EQ(shown(*effect).y, 83);
    frames(9);
    // Samples the topmost visible row, which sinks as the figure falls; a fixed row would soon
    // miss it. The top goes from 80 to 83 in the fourth frame and reaches 155 in the thirteenth,
    // and the colour turns black one frame later.
    const auto color = [&] {
        const Rect area = effect->bitmap()->visibleBounds();
        return effect->bitmap()->pixel(52, static_cast<int>(area.y));
    };
    EXPECT_EQ(shown(*effect).y, 155);
    EXPECT_LT(shown(*effect).x, 90);
    EXPECT_EQ(color(), red);
    frame();
    EXPECT_EQ(color(), 0xFF000000);
}

TEST_F(Deaths, ShedDrawingOnSlowFramesButKeepTheirLength)
{
    const auto fallen = play<FallenEffect>();
    const auto cut = play<CutEffect>();
    const auto peel = create<Peel>(layer.get(), done);
    const auto bunch = create<Bunch>(layer.get(), done);
    const auto moved = [this](const auto& effect) { return shown(*effect).height != 40; };
    const auto drawn = [](const auto& effect) { return !effect->bitmap()->visibleBounds().empty(); };
    // After one slow frame the cut has already changed its drawing while the fall has not; the
    // fall follows in the second.
    frame(80);
    EXPECT_EQ(std::pair(moved(fallen), moved(cut)), std::pair(false, true));
    frame(80);
    EXPECT_EQ(std::tuple(moved(fallen), drawn(peel), drawn(bunch)), std::tuple(true, false, false));
    EXPECT_DOUBLE_EQ(layer->alpha(), 0.2);
    // Two slow frames plus 21 make 23, the length of the two longest effects here, so skipped
    // drawing does not prolong a run.
    EXPECT_EQ(framesUntil([&] { return calls == 4; }, 80), 21);
}

TEST_F(Deaths, BlowPixelsToOneSideAndFadeThem)
{
    const FakeRandom dice{0.5};
    // The alpha 0x78 is 120. From the seventh frame on it loses 50 a frame: 120, 70, 20, and then
    // it stays at 0 instead of wrapping around below it.
    body->setBitmap(Bitmap::make(1, 1, {.fill = 0x78FF0000}));
    const auto effect = play<Diffuse>(-1);
    const auto alpha = [&] {
        const Rect area = effect->bitmap()->visibleBounds();
        return effect->bitmap()->pixel(static_cast<int>(area.x), static_cast<int>(area.y)) >> 24;
    };
    frames(7);
    EXPECT_EQ(shown(*effect), (Rect{76, 80, 1, 1}));
    for (const uint32_t left : {120, 70, 20, 0, 0}) {
        EXPECT_EQ(alpha(), left);
        frame();
    }
}

TEST_F(Deaths, CutAFigureAndSlideItsUpperHalfAlongTheCut)
{
    for (const int dir : {1, -1}) {
        const FakeRandom dice{0};
        const auto effect = play<CutOffEffect>(dir);
        // The halves lie above the layer, which is child 0. The dispose() at the end of the pass
        // clears them away, so the same indexes fit again for the other direction.
        const auto& upper = *cast<BitmapView>(figure->child(1));
        const auto& lower = *cast<BitmapView>(figure->child(2));
        const auto covers = [](const BitmapView& half, Point at) {
            const Point own = half.fromStage(at);
            return half.bitmap()->pixel(static_cast<int>(own.x), static_cast<int>(own.y)) == red;
        };
        // The cut rises in the direction `dir`.
        EXPECT_TRUE(covers(lower, {100.0 + 7 * dir, 100}) && !covers(upper, {100.0 + 7 * dir, 100}));
        EXPECT_TRUE(covers(upper, {100.0 - 7 * dir, 100}) && !covers(lower, {100.0 - 7 * dir, 100}));
        frame(150);
        EXPECT_EQ(lower.filters(), Filters{glow(0xFF0000, 0.5, 5, 5, 2, 2)});
        frame(500);
        // The upper half slides 1.25 pixels down a slope of 0.5 radians, about 1.10 sideways
        // against `dir` and 0.60 downwards.
        EXPECT_NEAR(upper.x() - lower.x(), -dir * 1.25 * std::cos(0.5), 1e-9);
        EXPECT_NEAR(upper.y() - lower.y(), 1.25 * std::sin(0.5), 1e-9);
        EXPECT_EQ(lower.alpha(), 0.5);
        effect->dispose();
    }
}

TEST_F(Deaths, HurlACopyAway)
{
    const auto effect = play<BeatAwayEffect>(-1);
    EXPECT_EQ(shown(*effect), (Rect{90, 80, 20, 40}));
    frames(25);
    // 2500 pixels in 25 frames are 100 a frame. The effect runs for 26, so this reads its last
    // place before the end.
    EXPECT_EQ(shown(*effect).x, 90 - 2500);
}

TEST_F(Deaths, GatherPixelsFromTheSide)
{
    const FakeRandom dice{0.9};
    body->setBitmap(Bitmap::make(1, 1, {.fill = red}));
    const auto effect = create<Bunch>(layer.get(), done, -1);
    frames(6);
    // The three steps sum to 76.5, which leaves 23.5 of the 100 pixels: 90 - 23.5 = 66.5, shown at
    // pixel 67.
    EXPECT_EQ(shown(*effect), (Rect{67, 81, 1, 1})); // 100 pixels away at first, then 24, 25.5 and 27 nearer
    frames(4);
    EXPECT_NEAR(shown(*effect).x, 91, 30);
}

TEST_F(Deaths, DissolveBehindTheFigure)
{
    const FakeRandom dice{0};
    // With the layer at the figure's origin the body covers the field from (60, 40), the base for
    // the places below.
    layer->move(0, 0);
    body->setBitmap(Bitmap::make(200, 200, {.fill = red}));
    layer->setVisible(false);
    const auto peel = create<Peel>(layer.get());
    const auto quantum = create<Quantum>(layer.get());
    // Both effects were put into the field beneath the figure, which moves it from index 0 to 2.
    EXPECT_EQ(field->indexOf(figure.get()), 2);
    frames(20);
    EXPECT_EQ(shown(*quantum), (Rect{55, 35, 200, 200}));
    // A corner has the speed 4, and has moved by ten times half of that so far.
    EXPECT_EQ(shown(*peel).x, 40);
    EXPECT_DOUBLE_EQ(peel->alpha(), 0.55);
    EXPECT_EQ(quantum->filters(), Filters{blur(19, 19)});
    frame();
    EXPECT_TRUE(layer->visible());
}

TEST_F(Deaths, AGhostFadesBehindItsFigure)
{
    // Once the block ends, only the display tree can keep the ghost alive. The weak reference then
    // shows the frame in which it is released.
    Weak<ActionSwitchGhost> ghost;
    {
        const auto made = create<ActionSwitchGhost>(layer.get());
        made->play();
        ghost = made;
    }
    EXPECT_EQ(figure->child(0), ghost.get());
    EXPECT_EQ(shown(*ghost.get()), (Rect{90, 80, 20, 40}));
    frame();
    EXPECT_DOUBLE_EQ(ghost->alpha(), 0.84);
    EXPECT_EQ(framesUntil([&] { return !ghost; }), 11);

    body->removeFromParent();
    create<ActionSwitchGhost>(layer.get())->play();
    EXPECT_EQ(figure->count(), 1);
}

TEST_F(Afterimages, KeepTheirPlaceAndGrowFainter)
{
    for (const double way : {300, -300}) {
        role->info()->setScenePos(100, 100);
        // In the second pass this replaces the trail of the first, so the field still holds just
        // the trail and the role, with the trail behind.
        RoleBlurEffect::set(*role, {.move = {way, 0}, .colorTransform = RoleBlurEffect::ALPHA});
        EXPECT_EQ(std::pair(field->count(), field->indexOf(role.get())), std::pair(2, 1));
        RoleBlurEffect::ease(trail());
        stepTo(100 + way);
        // The old copy was eased once and the new one not at all: 204 × 0.8 = 163.2, read as 163.
        // Halfway between them nothing was drawn.
        EXPECT_EQ(std::tuple(alphaAt(100), alphaAt(100 + way / 2), alphaAt(100 + way)), std::tuple(163, 0, 204));
    }
}

TEST_F(Afterimages, FillAJumpWithCopies)
{
    RoleBlurEffect::set(*role, {.move = {200, 0}, .frameFix = 60});
    stepTo(300);
    // The jump of 200 pixels is split into three steps of about 66.7, which puts copies at 100,
    // 167, 233 and 300. The points tested next lie midway between them and stay empty.
    for (const double x : {100, 167, 233, 300}) EXPECT_EQ(alphaAt(x), 255) << x;
    for (const double x : {133, 200, 267}) EXPECT_EQ(alphaAt(x), 0) << x;
}

TEST_F(Afterimages, CopyAVanishedRoleOnceAndOnlyTheirAction)
{
    RoleBlurEffect::set(*role, {.move = {200, 0}, .actionType = CharacterType::WALK_TYPE});
    role->getCharacter()->doAction(SceneCharacterActions::battleWalk());
    stepTo(150);
    role->setVisible(false);
    stepTo(200);
    stepTo(250);
    // At 100 the role was not walking yet, so no copy was made. The first step after it vanished
    // still leaves one at 200, the second leaves none at 250.
    EXPECT_EQ(std::tuple(alphaAt(100), alphaAt(150), alphaAt(200), alphaAt(250)), std::tuple(0, 255, 255, 0));
    role->getCharacter()->emit(ev::complete);
    EXPECT_TRUE(trail().cache->visibleBounds().empty());
}

TEST_F(Afterimages, FollowTheirRoleToAnotherLayer)
{
    RoleBlurEffect::set(*role);
    EXPECT_EQ(trail().container->y(), 99);
    const auto front = create<Container>();
    front->add(role);
    role->updateDir(DirectType::TOP);
    stepTo(100);
    // The trail normally sorts one below the role's y, at 99, and so behind it. For a role facing
    // TOP it sorts one above, at 101, and lands in front.
    EXPECT_EQ(std::pair(front->indexOf(trail().container.get()), trail().container->y()), std::pair(1, 101.0));
}

TEST_F(Afterimages, WorkInTheirPeriodsUntilTheyAreSwitchedOff)
{
    RoleBlurEffect::set(*role, {.delayTime = 80, .applyImmediately = false});
    frames(10); // in the first frame the trail only starts
    EXPECT_EQ(trail().cacheLocs.size(), 3U);
    RoleBlurEffect::remove(*role);
    frames(5);
    // Removal stops new copies but lets the old ones fade, so the trail leaves the field 5 + 8 =
    // 13 frames later.
    EXPECT_EQ(trail().cacheLocs.size(), 3U);
    EXPECT_DOUBLE_EQ(trail().cacheMap->alpha(), 0.6);
    EXPECT_EQ(framesUntil([&] { return field->count() == 1; }), 8);
}

TEST_F(Afterimages, CostOnlyThemselvesWhenTheyCannotBeMade)
{
    RoleBlurEffect::set(*role);
    // This replaces the working trail with one that cannot be made. Neither may remain, and the
    // later remove() has to cope with a role that has no trail.
    RoleBlurEffect::set(*role, {.move = {1e6, 0}});
    RoleBlurEffect::remove(*role);
    EXPECT_TRUE(RoleBlurEffect::instance().handlers.empty());
    EXPECT_EQ(field->count(), 1);
}
