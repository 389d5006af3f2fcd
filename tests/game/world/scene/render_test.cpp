/*
 * Tests how a scene gets onto the stage. A viewport follows a focus point and fits the size of the
 * game to its map, while renderers put the ground, the objects and the effects into numbered
 * layers that scroll with the view. The tests share the scene, map, viewport and stage of their
 * fixture, and Objects adds an object renderer made in advance, so that whatever is put into the
 * scene finds its cell. A new view reaches the cells through lookAt and then render, whereas
 * sorting needs update ticks. Reading the announced events also empties their list, so each check
 * sees only what came since the last.
 */
#include "SceneTest.h"
#include "game/core/app/CommonConfig.h"
#include "game/world/scene/render/BaseMapRender.h"
#include "game/world/scene/render/BaseSceneObjRender.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// --- The viewport ---

using Viewport = SceneTest;

// The expectations depend on their order, since each call starts from the view that the last one
// left: the same focus gives x 1700 at first and 1650 the second time. The third focus then lies
// 650.6 from the left edge of the view and 224.4 below its top, and the view stays where it is.
TEST_F(Viewport, MovesJustSoFarThatTheFocusIsInItsBox)
{
    // The background rectangle is a reference into the viewport, so the corners are copied into
    // points before the next call can change them.
    const auto follow = [&](Point focus) {
        viewport->setFocusPoint(focus);
        const Rect& far = viewport->getBackGroundViewRect();
        return std::pair(Point{viewport->viewRect().x, viewport->viewRect().y}, Point{far.x, far.y});
    };
    EXPECT_EQ(follow({2000, 1500}), std::pair(Point{1700, 1350}, Point{850, 675}));
    EXPECT_EQ(follow({2000, 1500}), std::pair(Point{1650, 1275}, Point{825, 637.5}));
    EXPECT_EQ(follow({2300.6, 1499.4}), std::pair(Point{1650, 1275}, Point{825, 637.5}));
    // Near a corner of the map the view stops at the edge, even though the focus is then only 10
    // away from it. The background ends at 1500 here, not at 2000, which would be half of the
    // view's x as in the lines above.
    EXPECT_EQ(follow({4990, 10}), std::pair(Point{4000, 0}, Point{1500, 0}));
    viewport->setInitBackGround();
    EXPECT_EQ(follow({2001, 1501}).second, (Point{500, 450}));

    viewport->setMapSize(1200, 3000);
    EXPECT_EQ(follow({600, 1501}).second.x, -400);
}

// Reads the size in force, which may be smaller or larger than the one last passed to setGameSize,
// because viewports on the stage have a say in it.
std::pair<int, int> gameSize()
{
    return {config().GAME_WIDTH, config().GAME_HEIGHT};
}

TEST_F(Viewport, ShrinksTheGameToASmallMapAndBlacksOutTheRest)
{
    stage->setStageSize(1920, 1080);
    config().setGameSize(1920, 1080);
    EXPECT_EQ(viewport->viewRect(), (Rect{0, 0, 1920, 1080}));

    viewport->setMapSize(1500, 1000);
    viewport->updateGameSize();
    EXPECT_EQ(gameSize(), std::pair(1500, 1000));
    EXPECT_EQ(std::pair(viewport->viewRect().width, viewport->getBackGroundViewRect().height), std::pair(1500., 1000.));
    // The four probes are the last pixel of the 1500 x 1000 game, the first one to its right, the
    // first one below it and the far corner of the stage.
    EXPECT_EQ(std::tuple(stage.pixel(1499, 999), stage.pixel(1500, 0), stage.pixel(0, 1000), stage.pixel(1919, 1079)),
              std::tuple(0xFFFFFFFF, 0xFF000000, 0xFF000000, 0xFF000000));

    // The launcher places the game like this in a larger window.
    viewport->setMatrix(Matrix::placing(400, 40, 0.5, 0.5, 0));
    EXPECT_EQ(stage.pixel(401, 41), 0xFFFFFFFF);
    // At half scale the game covers 750 x 500 pixels from (400, 40), that is x 400 to 1149 and y
    // 40 to 539. The first four points lie just beyond its four sides, so the black must follow
    // the matrix.
    for (const auto& [x, y] : {std::pair{398, 300}, {1151, 300}, {700, 38}, {700, 541}, {0, 0}, {1919, 1079}})
        EXPECT_EQ(stage.pixel(x, y), 0xFF000000) << x << ' ' << y;
}

TEST_F(Viewport, TheGameGrowsAgainAfterASmallMap)
{
    config().setGameSize(1920, 1080);
    viewport->setMapSize(1100, 600);
    viewport->updateGameSize();
    viewport->setMapSize(3000, 2000);
    viewport->updateGameSize();
    // The size that was asked for has to outlive the shrinking to 1100 x 600, or the game could
    // not grow back for the larger map.
    EXPECT_EQ(gameSize(), std::pair(1920, 1080));

    // Another scene, which was prepared off the stage, is shown for a while. Meanwhile the window changes.
    const auto cave = create<BaseViewPort>(1000, 3000);
    // With false the viewport computes only its own view, the smaller of game and map on each
    // axis: 1000 of 1920 and 1080 of 3000. The game keeps its size, as this viewport is not on the
    // stage.
    cave->updateGameSize(false);
    EXPECT_EQ(cave->viewRect(), (Rect{0, 0, 1000, 1080}));
    EXPECT_EQ(gameSize(), std::pair(1920, 1080));
    stage->add(cave);
    config().setGameSize(1500, 900);
    // The viewport on top now limits the width to its map's 1000, while the height follows the
    // window. Once it is removed, the full 1500 must come back without another call.
    EXPECT_EQ(gameSize(), std::pair(1000, 900));
    cave->removeFromParent();
    EXPECT_EQ(gameSize(), std::pair(1500, 900));
    EXPECT_EQ(viewport->viewRect(), (Rect{0, 0, 1500, 900}));
}

// A viewport whose map is still 0 x 0 must not shrink the game to nothing. The second viewport
// reports an update size of its own, and adding it does not change the game either.
TEST_F(Viewport, LeavesTheGameAsItIsUntilItHasTheSizeOfItsMap)
{
    struct BattleView : BaseViewPort {
        using BaseViewPort::BaseViewPort;
        Point getUpdateSize(bool) override { return {1200, 600}; }
    };
    config().setGameSize(1920, 1080);
    const auto early = create<BaseViewPort>(0, 0);
    early->updateGameSize();
    stage->add(early);
    stage->add(create<BattleView>(1200, 600));
    EXPECT_EQ(gameSize(), std::pair(1920, 1080));
    config().setGameSize(1800, 900);
    EXPECT_EQ(gameSize(), std::pair(1800, 900));
    early->setMapSize(1500, 1000);
    early->updateGameSize();
    // Now that the first viewport has a map, each axis takes the smaller value: 1500 of 1800 from
    // the map, and 900 from the window because the map is 1000 high.
    EXPECT_EQ(gameSize(), std::pair(1500, 900));
}

// The view may become as small as its map, 800 x 400, but the game stops at 1000 x 500. The two
// sizes therefore differ here, and the second viewport keeps a width of its own.
TEST_F(Viewport, AMapBelowTheLeastSizeOfTheGameSettles)
{
    config().setGameSize(1200, 675);
    const auto second = create<BaseViewPort>(700, 300);
    viewport->setMapSize(800, 400);
    viewport->updateGameSize();
    EXPECT_EQ(viewport->viewRect(), (Rect{0, 0, 800, 400}));
    EXPECT_EQ(second->viewRect().width, 700);
    EXPECT_EQ(gameSize(), std::pair(1000, 500));
}

// The position 700.6, 350.2 loses its fraction before the layers are moved. Layer 0 goes at half
// the pace, so 700 and 350 become 350 and 175. The rug is added before the background and must
// still cover it, which shows that the layer decides and not the time of adding.
TEST_F(Viewport, LayersScrollOnWholePixelsAndTheGroundStaysBeneathWhatLiesOnIt)
{
    const auto objects = create<BaseSceneObjRender>(scene, nullptr, viewport);
    const auto maps = create<BaseMapRender>(scene, nullptr, viewport);
    const auto rug = create<BitmapView>(plain(0xFFFF0000, 2000, 2000));
    scene->addToMap(rug.get());
    scene->setBackGroundMap(create<BaseBackGroundMap>());
    viewport->setFocusPoint({1001, 501});
    lookAt(700.6, 350.2);
    maps->render();

    EXPECT_EQ(layer(0).position(), (Point{-350, -175}));
    for (int index = 1; index < 8; ++index) EXPECT_EQ(layer(index).position(), (Point{-700, -350}));
    EXPECT_EQ(layer(0).count(), 1);
    EXPECT_EQ(stage.pixel(5, 5), 0xFFFF0000);
}

TEST_F(Viewport, ARendererThatEndsLeavesNothingInTheWayOfTheNext)
{
    constexpr uint32_t red = 0xFFFF0000, green = 0xFF00FF00;
    // The new renderer is created before the assignment releases the old one, so for a moment both
    // exist. What the old one does as it ends must not take away what the new one has already put
    // up.
    auto showWithNewRenderer = [&, renderer = Ref<BaseMapRender>()]() mutable {
        renderer = create<BaseMapRender>(scene, nullptr, viewport);
        renderer->render();
        return stage.pixel(5, 5);
    };
    map->addTileBitmap(0, 0, create<BitmapView>(plain(red)));
    EXPECT_EQ(showWithNewRenderer(), red);
    EXPECT_EQ(showWithNewRenderer(), red);

    map = create<BaseMap>();
    map->addTileBitmap(0, 0, create<BitmapView>(plain(green)));
    scene->setMap(map);
    EXPECT_EQ(showWithNewRenderer(), green);
    // Three renderers have used this layer by now, and only the content of the last may be left in
    // it.
    EXPECT_EQ(layer(LayerIndex::MAPLAYER).count(), 1);
}

// Passing the scene to the constructor is not enough to make this renderer draw. It draws once its
// scene member is set, and clear makes later calls of render leave the stage white again.
TEST_F(Viewport, ABattleDrawsOnlyWhileItHasAScene)
{
    const auto maps = create<BattleMapRender>(scene, nullptr, viewport);
    maps->render();
    EXPECT_EQ(stage.pixel(5, 5), 0xFFFFFFFF);
    maps->scene = scene;
    maps->render();
    EXPECT_EQ(stage.pixel(5, 5), 0xFF000000);
    maps->clear();
    maps->render();
    EXPECT_EQ(stage.pixel(5, 5), 0xFFFFFFFF);
}

// --- Objects ---

struct Objects : SceneTest {
    // The scene keeps the object alive by itself, so a test may drop the returned reference or
    // hold just a weak one.
    template <class T = Thing, class... Args> Ref<T> put(Point at, Args... arguments)
    {
        auto thing = create<T>(at, arguments...);
        scene->addChild(thing.get());
        return thing;
    }
    void show(double x, double y)
    {
        lookAt(x, y);
        renderer->render();
    }
    // Lets some ticks pass and returns the ids of the first cell's objects, from the back to the front.
    std::vector<int64_t> order(int count = 5)
    {
        while (count-- > 0) renderer->update(1, 40);
        std::vector<int64_t> ids;
        for (const auto& child : renderer->getContainer(0, 0)->children()) {
            const auto* object = cast<ISceneObj>(child);
            // Children that are no scene objects, such as a plain shape, show up as -1.
            ids.push_back(object ? object->getObjId() : -1);
        }
        return ids;
    }

    Ref<BaseSceneObjRender> renderer = create<BaseSceneObjRender>(scene, nullptr, viewport);
};

// Adding an object again to its own scene takes it out first and leaves it attackable. Adding it
// to another scene removes it from the first, and the later removeChild there must do nothing:
// just one removal is announced.
TEST_F(Objects, BelongToOneSceneAtATime)
{
    const auto other = create<BaseScene>(nullptr, nullptr);
    const Weak<Thing> thing = put({10, 10}, 1, MapElementType::MONSTER);
    watch(*scene, {"addChild", "removeChild"});
    scene->addChild(thing.get());
    EXPECT_THAT(announced(), ElementsAre("removeChild", "addChild"));
    EXPECT_TRUE(thing->getCanAttack());

    // The first scene lets go of the object when it changes over, so a strong reference is held
    // across the move.
    const auto held = thing.lock();
    other->addChild(held.get());
    scene->removeChild(held.get());
    EXPECT_THAT(announced(), ElementsAre("removeChild"));
    // The other scene has no renderer, so the object belongs to it without having a parent.
    EXPECT_EQ(std::pair(held->scene(), held->parent()), (std::pair<IScene*, Container*>(other.get(), nullptr)));
    other->removeChild(held.get());
    EXPECT_FALSE(held->getCanAttack());
}

// Cells measure 500 x 300, so (620.9, 300) lies in cell (1, 1). Within the cell the object stands
// on whole pixels, 620.9 - 500 giving 120, while scenePos keeps the fraction.
TEST_F(Objects, MoveFromCellToCellWithoutTheirRecordsAnnouncing)
{
    const auto thing = put({499.5, 299});
    EXPECT_EQ(std::pair(thing->parent(), thing->x()), std::pair(renderer->getContainer(0, 0), 499.5));
    watch(*thing->info(), {"move"});
    watch(*scene, {"addChild", "removeChild", "moveChild"});

    scene->move(thing.get(), {620.9, 300});
    EXPECT_EQ(thing->parent(), renderer->getContainer(1, 1));
    EXPECT_EQ(thing->position(), (Point{120, 0}));
    EXPECT_EQ(thing->scenePos(), (Point{620.9, 300}));
    EXPECT_EQ(thing->scene(), scene.get());
    EXPECT_THAT(announced(), ElementsAre("moveChild"));
}

TEST_F(Objects, OnlyCellsInViewAreOnTheStage)
{
    const auto near = put({10, 10});
    const auto beside = put({1010, 10});
    const auto tall = put({10, 610});
    tall->large = true;
    show(0, 0);
    // The view ends at y 600 and the tall object stands at 610. It is shown because large objects
    // are looked for beyond the edge.
    EXPECT_TRUE(near->stage() && tall->stage());
    // The object's cell begins at x 1000. With the view 1000 wide, its right edge reaches 1050
    // here and 1051 next, and only then is the cell shown.
    show(50, 0);
    EXPECT_FALSE(beside->stage());
    show(51, 0);
    EXPECT_TRUE(beside->stage());

    show(1200, 700);
    stage.pass(499);
    show(1300, 700);
    stage.pass(499);
    // In all 998 have passed since the cell went out of view, but the second move started the wait
    // of about 500 anew. This spares cells from being taken off and put back during a scroll.
    EXPECT_TRUE(near->stage()) << "the view has gone on moving";
    stage.pass(2);
    EXPECT_FALSE(near->stage());
    std::vector<Point> corners;
    for (const auto& cell : layer(LayerIndex::SCENEOBJLAYER).children()) corners.push_back(cell->position());
    // The view spans x 1300 to 2300 and y 700 to 1300, which touches columns 1000, 1500, 2000 and
    // rows 600, 900, 1200. The nine cells come row by row, and they are on the stage although none
    // of the objects is in them.
    ASSERT_EQ(corners.size(), 9U);
    EXPECT_EQ(std::tuple(corners[0], corners[1], corners[8]),
              std::tuple(Point{1000, 600}, Point{1500, 600}, Point{2000, 1200}));

    renderer = nullptr;
    EXPECT_EQ(layer(LayerIndex::SCENEOBJLAYER).count(), 0);
}

// The view is not shown again after the first line, so adding or moving an object must itself
// bring its cell onto the stage. The small object stays hidden, since its cell begins at the very
// edge of the view.
TEST_F(Objects, WhatReachesIntoAViewThatStandsStillIsShownWhenItComes)
{
    show(0, 0);
    const auto small = put({1010, 10});
    const auto added = create<Thing>(Point{10, 610});
    added->large = true;
    scene->addChild(added.get());
    const auto walker = put({1510, 310});
    walker->large = true;
    scene->move(walker.get(), {2010, 310});
    EXPECT_FALSE(walker->stage());
    scene->move(walker.get(), {1010, 310});
    stage.pass(1000);
    EXPECT_TRUE(added->stage());
    EXPECT_TRUE(walker->stage());
    EXPECT_FALSE(small->stage());
}

// The fighter is added after the last render and must be on the stage at once, without waiting for
// a cell to come into view.
TEST_F(Objects, FightersAreShownWhereverTheViewIs)
{
    renderer = create<BattleSceneObjRender>(scene, nullptr, viewport);
    show(1100, 700);
    EXPECT_TRUE(put({1500, 900})->stage());
}

// The position is the same in both calls, so render must also notice the size: with 1200 the view
// reaches past x 1010.
TEST_F(Objects, AGrowingViewShowsMoreThoughItHasNotMoved)
{
    const auto beside = put({1010, 10});
    show(0, 0);
    config().setGameSize(1200, 600);
    renderer->render();
    EXPECT_TRUE(beside->stage());
}

TEST_F(Objects, WhatMovesOutOfViewDrawsNothing)
{
    const auto far = put({3000, 2000});
    show(0, 0);
    stage.frame(2);
    // The move crosses from the column at 3000 to the one at 3500, so the object changes its
    // parent, yet no part of the stage may be redrawn for it.
    scene->move(far.get(), {3600, 2000});
    stage.frame();
    EXPECT_THAT(stage.changed(), IsEmpty());
}

TEST_F(Objects, AreSortedEveryFifthTickByLayerThenYThenId)
{
    put({0, 10}, 1)->layer = SceneObjLayerType::TOP;
    const auto walker = put({0, 200}, 2);
    put({0, 100}, 4);
    put({0, 100}, 3);
    put({0, 290}, 5)->layer = SceneObjLayerType::BOTTOM;
    // After four ticks the objects are still in the order in which they were added. The fifth
    // sorts them: BOTTOM comes first despite y 290, TOP last despite y 10, and at y 100 the lower
    // id is further back.
    EXPECT_THAT(order(4), ElementsAre(1, 2, 4, 3, 5));
    EXPECT_THAT(order(1), ElementsAre(5, 3, 4, 2, 1));
    scene->move(walker.get(), {0, 50});
    EXPECT_THAT(order(), ElementsAre(5, 2, 3, 4, 1));
}

// The pointer is in cell (0, 0) and the picked object in cell (1, 1), so neighbouring cells are
// searched too. The far object has the largest y but stands three columns away and is not
// considered.
TEST_F(Objects, OfThoseUnderThePointerTheLowestOnTheMapIsPicked)
{
    const auto upper = put({490, 290});
    const auto lower = put({510, 310});
    const auto far = put({1600, 320});
    stage.move(495, 295);
    EXPECT_FALSE(renderer->getMouseOverObject());
    upper->underPointer = lower->underPointer = far->underPointer = true;
    EXPECT_EQ(renderer->getMouseOverObject(), lower.get());
    lower->setVisible(false);
    EXPECT_EQ(renderer->getMouseOverObject(), upper.get());
}

TEST_F(Objects, EffectsAndControlsGoToTheirLayers)
{
    const std::pair<void (IScene::*)(DisplayObject*), int> cases[] = {{&IScene::addToMap, 1},
                                                                      {&IScene::addBottomEffect, 3},
                                                                      {&IScene::addControl, 5},
                                                                      {&IScene::addEffect, 6},
                                                                      {&IScene::addToFogMap, 7}};
    for (const auto& [add, index] : cases) {
        // Each case needs a fresh shape, as a shape has only one parent and the last one still
        // sits in its layer.
        const auto shape = create<Shape>();
        (scene.get()->*add)(shape.get());
        EXPECT_EQ(shape->parent(), &layer(index));
    }
}

TEST_F(Objects, InABattleTheAttackerIsInFrontOfTheOtherSideWhenAsked)
{
    struct Fighter : Thing, IBattleSceneObj {
        Fighter(Point at, int id, int side) : Thing(at, id), side_(side) {}
        bool isAttacking() const override { return attacking_; }
        void setIsAttacking(bool attacking) override { attacking_ = attacking; }
        int side() const override { return side_; }
        int side_;
        bool attacking_ = false;
    };
    renderer = create<BattleSceneObjRender>(scene, nullptr, viewport);
    // Fighters are not spread over cells: those at (900, 700) and (100, 400) both end up in this
    // container, next to the shape.
    renderer->getContainer(0, 0)->add(create<Shape>());
    put<Fighter>({900, 700}, 1, 2);
    const auto hero = put<Fighter>({100, 400}, 2, 1);
    EXPECT_THAT(order(), ElementsAre(2, 1, -1));

    hero->setIsAttacking(true);
    scene->move(hero.get(), {850.5, 650});
    // Without cells the position is the same as on the map and keeps its fraction.
    EXPECT_EQ(hero->position(), (Point{850.5, 650}));
    // Attacking alone changes nothing: 650 is still above 700 on the map, so the hero stays
    // behind. Only the depth event puts the attacker in front.
    EXPECT_THAT(order(), ElementsAre(2, 1, -1));
    scene->emit(SceneEvent(SceneEvent::UPDATE_DEPTH));
    EXPECT_THAT(order(), ElementsAre(1, 2, -1));
}

TEST_F(Objects, NothingOutlivesItsOwners)
{
    const Weak<Thing> thing = put({10, 10});
    const auto maps = create<BaseMapRender>(scene, nullptr, viewport);
    maps->render();
    show(0, 0);
    stage->emit(ev::activate);
    // The map renderer itself lives to the end of the test, so it has to give up its references
    // before the others can be expected to die.
    maps->clear();
    maps->viewPort = nullptr;
    maps->scene = nullptr;

    const Weak<BaseViewPort> weakViewport = viewport;
    // The exchanged reference is a temporary that ends with this statement, and the renderer with
    // it, while the weak one stays to tell.
    const Weak<BaseSceneObjRender> weakRenderer = std::exchange(renderer, nullptr);
    std::exchange(viewport, nullptr)->removeFromParent();
    scene = nullptr;
    EXPECT_FALSE(thing || weakViewport || weakRenderer);
    stage.pass(600); // lets the timers of both end
}

} // namespace
