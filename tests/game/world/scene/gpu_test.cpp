/*
 * Exercises the map drawing that goes through the gpu, and the clicks on the scene under the
 * interface. GpuMap starts the gpu entry on the viewport, waits for the model and lets the tests
 * feed it tiles and previews; show then sets the view, runs both renderers and draws a frame.
 * GpuClicks adds a view that starts at 2000,1000 and listens for walkToPoint on the scene bus and
 * sceneObjClick on its objects. The gpu stage is reached through a static function, so the fixture
 * disposes it when a test ends.
 */
#include "SceneTest.h"
#include "game/core/app/CommonConfig.h"
#include "game/world/scene/gpu/Context.h"
#include "game/world/scene/render/BaseMapRender.h"
#include "game/world/scene/render/BaseSceneObjRender.h"
#include "runtime/text/TextField.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr uint32_t red = 0xFFFF0000, green = 0xFF00FF00, blue = 0xFF0000FF;

struct GpuMap : SceneTest {
    GpuMap()
    {
        game().is3DAvailable = true;
        acc::Entry3D::instance().init(*viewport, {0, 0, 1000, 600});
        // The start isn't finished when init returns. The model exists only after some time has
        // passed on the stage, so it can't be fetched earlier.
        EXPECT_FALSE(acc::activeMapModel());
        stage.pass(1);
        model = acc::activeMapModel();
        model->setMapWidth(5000);
        model->setMapHeight(3000);
        config().setGameSize(1000, 600);
    }
    ~GpuMap() override { gpu::Stage::current()->dispose(); }

    void show(double x, double y)
    {
        lookAt(x, y);
        maps->render();
        objects->render();
        stage.frame();
    }

    Ref<acc::MapModel> model;
    // Both renderers are member initialisers and thus exist before the constructor's body starts
    // the gpu.
    Ref<BaseMapRender> maps = create<BaseMapRender>(scene, nullptr, viewport);
    Ref<BaseSceneObjRender> objects = create<BaseSceneObjRender>(scene, nullptr, viewport);
};

TEST_F(GpuMap, ShowsTheThumbnailThenTheTilesOverTheBackground)
{
    const auto thumbnail = plain(green, 50, 30);
    // One pixel of the preview covers 100 map pixels, so this one lies at map x 1100 to 1200,
    // which is stage x 500 to 600 in a view that starts at 600.
    thumbnail->fill({11, 0, 1, 1}, blue);
    model->setThumbnailBd(thumbnail, 100, 100, 1);
    model->updateTexture(plain(red), 1, "0_1");
    model->updateTexture(plain(red), 2, "0_2");
    show(600, 0);
    // Tile 0_1 ends at map x 1024, stage x 424: 423 is still red and 424 already shows the
    // preview. The red tile given to layer 2 isn't seen there.
    EXPECT_EQ(std::tuple(stage.pixel(423, 10), stage.pixel(424, 10), stage.pixel(510, 10)),
              std::tuple(red, green, blue));
    // While the gpu draws the map, the display list must hold no tiles for it.
    EXPECT_EQ(layer(LayerIndex::MAPLAYER).count(), 0);

    // The background has a view of its own: its tile 0_0 appears at stage x 10 although the
    // scene's view starts at 600. It shows once the tile above it is replaced by a clear one.
    model->updateTexture(plain(blue), 0, "0_0");
    model->updateTexture(plain(0), 1, "0_1");
    EXPECT_EQ(stage.pixel(10, 10), blue);

    model->setInBattleScene(true);
    // With the battle scene on, the model draws nothing; this colour is what an empty stage looks
    // like and serves as the reference below.
    const uint32_t nothing = stage.pixel(10, 10);
    EXPECT_NE(nothing, blue);
    model->setInBattleScene(false);
    EXPECT_EQ(stage.pixel(424, 10), green);
    model->clearMapData();
    // Clearing drops the preview as well as the tiles, unlike the battle switch, after which the
    // preview came back.
    EXPECT_EQ(stage.pixel(424, 10), nothing);
    EXPECT_FALSE(model->getTexture(1, "0_1"));
}

TEST_F(GpuMap, TheDisplayListStandsInWhileTheWindowIsInactive)
{
    // The gpu gets a red tile and the display list a green one for the same cell, so the colour
    // tells which of them is drawing.
    model->updateTexture(plain(red), 1, "0_0");
    map->addTileBitmap(0, 0, create<BitmapView>(plain(green)));
    show(0, 0);
    EXPECT_EQ(stage.pixel(10, 10), red);

    stage->emit(ev::deactivate);
    EXPECT_FALSE(gpu::Stage::current()->started());
    EXPECT_EQ(stage.pixel(10, 10), green);
    stage->emit(ev::activate);
    // Going inactive again must cancel the restart that the activation had begun; otherwise the
    // picture would turn red within the 100 milliseconds.
    stage->emit(ev::deactivate);
    stage.pass(100);
    EXPECT_EQ(stage.pixel(10, 10), green);

    stage->emit(ev::activate);
    // The display list stays until the gpu has really started again, a moment after the
    // activation. This avoids a gap without a map.
    EXPECT_EQ(stage.pixel(10, 10), green);
    stage.pass(41);
    EXPECT_EQ(stage.pixel(10, 10), red);
}

TEST_F(GpuMap, AWindowThatComesBackShowsTheSceneOnTheStage)
{
    model->updateTexture(plain(red), 1, "0_1");
    show(600, 0);
    // This scene has a viewport and a renderer of its own but isn't on the stage. Its renderer
    // lives through both events and must not impose its view on the gpu.
    const auto earlier = create<BaseMapScene>(nullptr, create<BaseViewPort>(5000, 3000));
    earlier->setMap(create<BaseMap>());
    const auto renderer = create<BaseMapRender>(earlier, nullptr, earlier->getViewPort());
    for (const auto& state : {ev::deactivate, ev::activate}) stage->emit(state);
    stage.pass(50);
    // Map x 610 lies in tile 0_1, so red means that the view at 600 was taken up again.
    EXPECT_EQ(stage.pixel(10, 10), red);
}

TEST_F(GpuMap, SwitchedOnLateItIsNotHiddenByTheTilesShownSoFar)
{
    model->updateTexture(plain(red), 1, "0_0");
    game().is3DAvailable = false;
    // Without the gpu, this frame puts tiles of the display list on the stage. They would cover
    // the gpu's picture if they stayed after the switch.
    show(0, 0);
    game().is3DAvailable = true;
    show(100, 0);
    EXPECT_EQ(stage.pixel(10, 10), red);
}

TEST_F(GpuMap, AThumbnailIsCutOnlyWhereItIsSeen)
{
    model->setMapWidth(16'000);
    model->setMapHeight(8000);
    viewport->setMapSize(16'000, 8000);
    const auto thumbnail = plain(green, 160, 80);
    // At 100 map pixels for each pixel, the blue square covers map 15000 to 16000 by 7000 to 8000.
    thumbnail->fill({150, 70, 10, 10}, blue);
    show(0, 0);
    model->setThumbnailBd(thumbnail, 100, 100, 1);
    // The whole map has 32 by 16 tiles, which makes 512 pieces of the preview. A view of 1000 by
    // 600 touches only a few of them.
    EXPECT_LT(model->getSourceBmd(1)->size(), 10U);
    EXPECT_EQ(stage.pixel(10, 10), green);
    thumbnail->dispose(); // the owner of the preview has released it
    // Pieces for this part are cut only now, after the preview was disposed, so the model must not
    // depend on the caller's bitmap. Stage x 500 is map x 15000, where blue begins.
    show(14'500, 7200);
    EXPECT_EQ(std::pair(stage.pixel(499, 10), stage.pixel(500, 10)), std::pair(green, blue));
}

TEST_F(GpuMap, OnEarlyHostsALayerMovesAtOnceButNoMissingBackground)
{
    auto& context = *acc::Entry3D::instance().context();
    const auto early = create<acc::MapModel>();
    const auto view = create<acc::MapView>();
    view->mainVer = 11;
    view->inject(*early, context);
    early->setHasBackground(false);
    for (const int index : {0, 1}) early->updateTexture(plain(index == 0 ? blue : red), index, "0_1");
    // Taken before any viewport is set. The background at index 0 must leave this colour
    // unchanged, since the model says that it has none.
    const uint32_t nothing = stage.pixel(10, 10);

    early->updateViewport(0, create<SharedRect>(Rect{512, 0, 1000, 600}));
    EXPECT_EQ(stage.pixel(10, 10), nothing);
    // No frame is run between this call and the check. The view starts at 512, exactly where tile
    // 0_1 begins, so its red is at the left edge.
    early->updateViewport(1, create<SharedRect>(Rect{512, 0, 1000, 600}));
    EXPECT_EQ(stage.pixel(10, 10), red);
}

TEST_F(GpuMap, ThereIsOneEntryAndItsSecondStartChangesNothing)
{
    EXPECT_THROW(acc::Entry3D(), Error);
    auto& entry = acc::Entry3D::instance();
    // The container of the first start is still on the stage, so neither this other layer nor the
    // smaller area may be taken over.
    entry.init(layer(0), {0, 0, 10, 10});
    stage.pass(1);
    EXPECT_EQ(entry.context()->rawContainer(), viewport.get());
    EXPECT_EQ(gpu::Stage::current()->viewport.width, 1000);
}

TEST_F(GpuMap, GoesOnWithoutTheContainerThatItWasStartedWith)
{
    auto& entry = acc::Entry3D::instance();
    // The container dies at the end of this statement because nothing else holds it. The context
    // must cope with that and go on drawing.
    entry.context()->setRawContainer(create<Container>().get());
    model->updateTexture(plain(red), 1, "0_1");
    show(600, 0);
    EXPECT_EQ(stage.pixel(10, 10), red);

    const auto left = create<Container>(); // off the stage, but still held
    entry.context()->setRawContainer(left.get());
    // Here a second start does take effect, since the container in use is off the stage.
    entry.init(*viewport, {});
    EXPECT_EQ(entry.context()->rawContainer(), viewport.get());
    // Tile 0_1 ends at map x 1024, so a view from 1100 shows no red. If red remained, the view
    // would no longer be followed.
    show(1100, 0);
    EXPECT_NE(stage.pixel(10, 10), red);
}

// --- Clicks ---

struct GpuClicks : GpuMap {
    GpuClicks()
    {
        watch(bus::scene(), {"walkToPoint"});
        show(2000, 1000);
    }

    void put(Point onStage, int type)
    {
        // Turns a stage point into a map point by adding the corner of the view that the
        // constructor has set.
        const auto thing = create<Thing>(onStage + Point{2000, 1000}, 1, type);
        watch(*thing, {"sceneObjClick"});
        scene->addChild(thing.get());
    }
    template <class T = Container> Ref<T> box(const Rect& area)
    {
        auto made = create<T>();
        made->graphics().fill(0);
        made->graphics().rect(0, 0, area.width, area.height);
        made->move(area.x, area.y);
        stage->add(made);
        return made;
    }
    // Touches the stage like a screen that makes no click of a touch.
    void touch(Point at)
    {
        // The target is looked up anew for each event, as the first may change what lies at the
        // point.
        for (const auto type : {ev::touchEnd, ev::touchTap}) stage->targetAt(at)->emit(TouchEvent(type, 1, at));
    }
};

TEST_F(GpuClicks, OpenGroundAwayFromTheRimIsWalkedTo)
{
    game().setCurrentMapId(100);
    stage.click(400, 300);
    EXPECT_EQ(announced().size(), 1U);
    // Stage 400,300 plus the corner 2000,1000 gives the map point 2400,1300.
    EXPECT_EQ(std::pair(data["sceneId"].toInt(), data["target"].point()), std::pair(100, Point{2400, 1300}));

    // Each point shares one coordinate with the click that walked and is too near to one side in
    // the other, so all four sides are tested separately.
    for (const Point rim : {Point{149, 300}, {791, 300}, {400, 74}, {400, 496}}) stage.click(rim.x, rim.y);
    EXPECT_THAT(announced(), IsEmpty());

    // A container that holds the scene lies beneath it, so it doesn't take the clicks.
    box({0, 0, 1000, 600})->add(viewport);
    stage.click(400, 300);
    EXPECT_THAT(announced(), ElementsAre("walkToPoint"));
}

// The launcher may scale the game and place it in any window, and a small map makes it smaller.
TEST_F(GpuClicks, GroundFiguresAndClicksFitWhereverTheGameLies)
{
    const auto screen = create<Container>();
    stage->add(screen);
    screen->add(viewport);
    const auto figure = create<Thing>(Point{}, 1, MapElementType::SELF_PLAYER);
    scene->addChild(figure.get());

    struct Case {
        Point window, game, at, scale, map, place;
    };
    for (const auto& [window, game, at, scale, map, place] : {
             // In the first case 1600 × 0.625 fills the width of 1000, and 900 × 0.625 = 562.5
             // leaves about 19 above. The second is stretched differently in x and y. The third
             // has a map smaller than the game. In the fourth, 1000 × 1.2 = 1200 leaves 150 on
             // either side of a window of 1500.
             Case{{1000, 600}, {1600, 900}, {0, 19}, {0.625, 0.625}, {5000, 3000}, {2300, 1290}},
             Case{{1800, 600}, {1200, 675}, {0, 0}, {1.5, 0.9}, {5000, 3000}, {2300, 1290}},
             Case{{1000, 600}, {1000, 600}, {0, 0}, {1, 1}, {800, 400}, {400, 250}},
             Case{{1500, 600}, {1000, 500}, {150, 0}, {1.2, 1.2}, {1100, 2000}, {400, 1290}},
         }) {
        SCOPED_TRACE(testing::PrintToString(game) + " in " + testing::PrintToString(window));
        stage->setStageSize(static_cast<int>(window.x), static_cast<int>(window.y));
        screen->move(at);
        screen->setScaleX(scale.x);
        screen->setScaleY(scale.y);
        viewport->setMapSize(map.x, map.y);
        config().setGameSize(game.x, game.y);
        // Read only after the map and the game have their sizes. The new view keeps its width and
        // height and is centred on the place.
        const Rect view = viewport->viewRect();
        viewport->setViewRect({place.x - view.width / 2, place.y - view.height / 2, view.width, view.height});

        // For 2300,1290 this is row 2, column 4, and the place lies at 252,266 within the tile.
        // The places are chosen so that the green square stays inside one tile.
        const MapCell cell{static_cast<int>(place.y) / 512, static_cast<int>(place.x) / 512};
        const auto ground = plain(blue);
        ground->fill(Rect{place.x - cell.col * 512, place.y - cell.row * 512}.grown(30, 30), green);
        model->clearMapData();
        model->updateTexture(ground, 1, acc::tileKey(cell));
        figure->info()->setScenePos(place.x, place.y);
        scene->move(figure.get(), place);
        maps->render();
        objects->render();
        stage.frame();

        const auto seen = [&](double fromFigure) {
            // Measured in the figure's own coordinates, so the same five distances serve every
            // scale.
            const Point at = figure->toStage({fromFigure, fromFigure});
            return stage.pixel(static_cast<int>(at.x), static_cast<int>(at.y));
        };
        // The ground is green up to 30 from the place and the red figure reaches 10. A colour out
        // of order means that the gpu's ground and the figures have drifted apart.
        EXPECT_THAT((std::vector{seen(-33), seen(-27), seen(0), seen(27), seen(33)}),
                    ElementsAre(blue, green, red, green, blue));
        const Point feet = figure->toStage({});
        stage.click(feet.x, feet.y);
        // The figure is of the player's own kind, so a click on its feet goes to the ground. One
        // map pixel is allowed for rounding.
        EXPECT_LE((data["target"].point() - place).length(), 1);
    }
}

TEST_F(GpuClicks, AnObjectNearTheClickGetsItButNotThePlayerNorADoor)
{
    put({300, 300}, MapElementType::MONSTER);
    put({400, 300}, MapElementType::SELF_PLAYER);
    put({500, 300}, MapElementType::DOOR);
    // 285 is five pixels left of the monster's square, and underPointer is false, so nearness
    // alone decides.
    for (const double x : {285, 400, 500}) stage.click(x, 300);
    EXPECT_THAT(announced(), ElementsAre("sceneObjClick", "walkToPoint", "walkToPoint"));
}

// These add nothing to Container but a type of their own, by which the clicks can tell them from a
// plain box.
struct BagPanel : Container {};
struct ClubManageMenu : Container {};

TEST_F(GpuClicks, TheInterfaceKeepsItsClicks)
{
    box<BagPanel>({200, 200, 50, 50});
    box({300, 200, 50, 50})->setName("okBtn");
    // Placed in map coordinates: with the view at 2000,1000 it appears at 400,200, in line with
    // the three boxes on the stage.
    const auto control = box({2400, 1200, 50, 50});
    control->on(ev::pointerDown, [] {});
    scene->addControl(control.get());
    box({500, 200, 50, 50}); // stands for the veil over a waiting game

    // The clicks hit the panel, the named button, the control in the scene and the plain box, in
    // this order.
    for (const double x : {210, 310, 410, 510}) stage.click(x, 210);
    EXPECT_THAT(announced(), IsEmpty());

    // An object may close as it takes the click or the press before it. The stage hears of the click only afterwards.
    for (const auto type : {ev::pointerDown, ev::pointerUp, ev::click}) {
        const auto closing = box({600, 200, 50, 50});
        closing->on(type, [&] { closing->removeFromParent(); });
        stage.click(610, 210);
        EXPECT_THAT(announced(), IsEmpty()) << type.text();
    }
    // With the last box gone, the same point walks, which proves that it was the closing boxes
    // that held the clicks back.
    stage.click(610, 210);
    EXPECT_THAT(announced(), ElementsAre("walkToPoint"));
}

TEST_F(GpuClicks, WeatherOverTheSceneIsGround)
{
    const auto land = create<Container>();
    stage->add(land);
    land->add(viewport);
    const auto rain = box({0, 0, 1000, 600});
    const auto panel = box<BagPanel>({200, 200, 50, 50});
    // Sets the container that the gpu is said to have started with, clicks on the panel and on the
    // rain beside it, and counts the walks.
    const auto clicked = [&](rt::Container* startedWith) {
        acc::Entry3D::instance().context()->setRawContainer(startedWith);
        for (const double x : {210, 410}) stage.click(x, 210);
        return announced().size();
    };
    land->add(rain);
    land->add(panel);
    // The rain lies in the same container as the scene and counts as ground, so the click at 410
    // walks. The panel keeps the one at 210.
    EXPECT_EQ(clicked(land.get()), 1U);
    EXPECT_EQ(clicked(nullptr), 0U);
    // Adding the rain to the stage takes it out of land, and from then on it blocks like any part
    // of the interface.
    stage->add(rain);
    EXPECT_EQ(clicked(land.get()), 0U);
    EXPECT_EQ(clicked(&*stage), 0U) << "the stage holds the interface too";
}

TEST_F(GpuClicks, ATapClicksOnceAndNeverWalks)
{
    put({300, 300}, MapElementType::NPC);
    // A tap on open ground must announce nothing. The wait gives a late click time to show up.
    touch({600, 300});
    stage.pass(200);
    for (int taps = 0; taps < 2; ++taps) {
        touch({300, 300});
        stage.pass(200);
    }
    EXPECT_THAT(announced(), ElementsAre("sceneObjClick", "sceneObjClick"));

    // This touch runs through the stage's input, which makes a click of it. The click derived from
    // the tap must not come on top of that one.
    stage->input().touchBegin(1, {300, 300});
    stage->input().touchEnd(1, {300, 300});
    stage.pass(200);
    EXPECT_THAT(announced(), ElementsAre("sceneObjClick")) << "a tap with its own click";
}

TEST_F(GpuClicks, TheGuildsMenuIsPutBesideItsButton)
{
    const auto button = box({400, 300, 100, 30});
    const auto label = create<TextField>();
    label->setText("GESTÃO");
    label->setHeight(20);
    // The label lets the pointer through, so the touch reaches the button and not the text.
    label->setTakesPointer(false);
    button->add(label);
    int presses = 0;
    button->on(ev::click, [&] { ++presses; });

    touch({410, 310});
    stage.pass(300);
    // The menu appears 300 milliseconds after the press and still has to find its place.
    const auto menu = box<ClubManageMenu>({0, 0, 200, 130});
    stage.pass(100);
    // To the right of the button with a gap of 10: 400 + 100 + 10 = 510. It is centred on the
    // button's height: 300 + 15 - 65 = 250.
    EXPECT_EQ(menu->position(), (Point{510, 250}));
    EXPECT_EQ(presses, 1);
    EXPECT_THAT(announced(), IsEmpty());

    button->move(850, 560);
    stage.click(860, 570);
    stage.pass(40);
    // On the right, the menu would reach x 1160 on a stage of 1000, so it goes to the left: 850 -
    // 10 - 200 = 640. Centred, it would start at 510 and end at 640, below the stage's 600, so it
    // is raised to 458.
    EXPECT_EQ(menu->position(), (Point{640, 458}));
}

} // namespace
