/*
 * Tests a map view on a stage of 1200 by 700, with loaders that need no files. The fixture answers
 * a request for map data at once with a grid in memory, while pictures wait until a test lets them
 * arrive. One test compares what the game sends when maps change the size of the game, the other
 * looks at pixels after a tile and the preview have arrived in that order.
 */
#include "map/MapView.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/loader/loadedFiles.h"
#include "game/core/service/PathManager.h"
#include "game/world/scene/SceneTest.h"
#include "game/world/scene/gpu/Context.h"
#include "runtime/package/Package.h"

namespace {

constexpr int large = 100;
constexpr int small = 200;

// Two maps with fog. The small one has less room than the game.
struct MapViewTest : LoggedInGame {
    struct Site : FakeLoaders {
        void getDataSourceFile(const std::string& path, DataDone done, bool (*)(const Bytes&)) override
        {
            const bool isSmall = path == api().pathManager->getSceneConfigPath("201");
            // The small grid of 1100 by 600 is below the 1200 by 700 of the game in both
            // directions, so entering that map brings GAME_WIDTH down to 1100.
            const Fields grid(0, "", isSmall ? 1100 : 5000, isSmall ? 600 : 3000, i16(0), i16(0));
            done(create<DataFileInfo>(path, deflate(grid.bytes, Packing::raw)));
        }
    };

    MapViewTest()
    {
        api().loaderAPI = site;
        std::vector rows{mapRow(large, 1), mapRow(small, 1)};
        for (auto& row : rows) row.bytes.back() = 1;
        table("MapTemplateList.txt", rows);
        config().setGameSize(1200, 700);
        stage->add(view);
    }

    // Returns what the game has sent meanwhile.
    std::vector<FakeConnection::Sent> enter(int map, Point at)
    {
        view->enter(map, at, {}, [] {});
        return sent();
    }

    TestStage stage{1200, 700};
    Ref<Site> site = create<Site>();
    Ref<MapView> view = create<MapView>(MapView::land);
};

TEST_F(MapViewTest, FogStaysAtTheOldPlaceWhenTheNextMapChangesTheSizeOfTheGame)
{
    const auto aroundThePlayer = enter(large, {300, 300});
    EXPECT_EQ(aroundThePlayer.size(), 1U);
    enter(small, {900, 300});
    EXPECT_EQ(config().GAME_WIDTH, 1100);
    // The packets must equal those of the first visit, so the place they ask for must not keep a
    // trace of the width of 1100 in between.
    EXPECT_EQ(enter(large, {300, 300}), aroundThePlayer);
    EXPECT_EQ(config().GAME_WIDTH, 1200);
}

TEST_F(MapViewTest, OnTheGpuALatePreviewLeavesTheTilesThatAreThere)
{
    constexpr uint32_t red = 0xFFFF0000;
    constexpr uint32_t green = 0xFF00FF00;
    game().is3DAvailable = true;
    acc::Entry3D::instance().init(*view, {0, 0, 1200, 700});
    stage.pass(1);
    enter(large, {600, 350});
    pass(200); // the map asks for its tiles
    site->arrive(api().pathManager->getSceneDetailMapPath("101", 0, 0), plain(red));
    // Green at 10/10 would mean that the late preview had covered the red tile. At 600/10 no tile
    // has arrived, so there the preview has to show.
    site->arrive(api().pathManager->getScenePreMapPath("101"), plain(green, 50, 30));
    stage.frame();
    EXPECT_EQ(std::pair(stage.pixel(10, 10), stage.pixel(600, 10)), std::pair(red, green));
    gpu::Stage::current()->dispose();
}

} // namespace
