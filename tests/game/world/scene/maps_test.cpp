/*
 * Checks what a map is made of, from the files to the picture. SceneMapInfo reads the grid file,
 * which tells where one can walk, and lists the map's NPCs. SceneLoadMapDataProxy asks for grids,
 * previews and tiles, repeats failed tile requests and withdraws pending ones when the map is
 * left. BaseMap and BattleMap announce the tiles that they need through needData and show those
 * handed to addTileBitmap. The fog tests send the player's surroundings and the server's records
 * through the renderer and compare pixels and reports. The loaders are replaced by a fake, so that
 * a test decides when a file arrives.
 */
#include "SceneTest.h"
#include "game/core/loader/loadedFiles.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/map/SceneLoadMapDataProxy.h"
#include "game/world/scene/map/SceneMapInfo.h"
#include "game/world/scene/objects/roleInfos.h"
#include "game/world/scene/render/BaseMapRender.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr uint32_t black = 0xFF000000, red = 0xFFFF0000, green = 0xFF00FF00, blue = 0xFF0000FF;

// --- The grid ---

using Grid = LoggedInGame;

// Packs a grid file as raw deflate: a head with name, pixel size and the counts of columns and
// rows, then one byte for each cell.
Bytes gridFile(int columns, int rows, const Fields& cells, int width = 1001)
{
    return deflate(Fields(0, "Vale", width, 600, i16(columns), i16(rows), cells).bytes, Packing::raw);
}

TEST_F(Grid, TellsWhereOneCanWalk)
{
    const auto info = create<SceneMapInfo>(100);
    // The cells go row by row: 1, 0, 2 and then 16, 3, 1. The seventh value is surplus and must do
    // no harm.
    info->setData(gridFile(3, 2, {i8(1), i8(0), i8(2), i8(16), i8(3), i8(1), i8(9)}));
    EXPECT_EQ(std::tuple(info->name, info->maxServerGridCountX, info->maxServerGridCountY), std::tuple("Vale", 3, 2));
    EXPECT_EQ(game().currentMapId(), 100);

    // A cell is 40 pixels wide and high. -39 still falls into column 0 because the division rounds
    // towards zero, while -40 gives column -1, outside the grid. 119 is the last x of column 2,
    // whose value 2 is walkable and translucent. At 40,79 lies the 3, walkable but opaque.
    const std::tuple<int, int, bool, bool> cases[] = {
        {-39, 0, true, false},  {-40, 0, false, false}, {40, 39, false, false}, {119, 0, true, true},
        {120, 0, false, false}, {0, 40, false, false},  {40, 79, true, false},  {40, 80, false, false}};
    for (const auto& [x, y, walkable, translucent] : cases)
        EXPECT_EQ(std::pair(info->isCanMove(x, y), info->isAlpha(x, y)), std::pair(walkable, translucent))
            << x << ',' << y;
    info->clear();
    EXPECT_FALSE(info->isCanMove(0, 0));
}

TEST_F(Grid, ADamagedFileChangesNothing)
{
    const auto info = create<SceneMapInfo>(100);
    // Loads a good grid first, so that there is something to lose.
    info->setData(gridFile(1, 1, i8(1)), true);
    watch(*info, {"setDataComplete"});
    // In turn: far more cells than bytes, negative counts, one cell too few, an excessive width,
    // data that isn't compressed, and nothing at all. The fourth would make the cell unwalkable if
    // its grid were taken over.
    for (const Bytes& file : {gridFile(32767, 32767, i8(1)), gridFile(-1, -1, i8(1)), gridFile(2, 1, i8(0)),
                              gridFile(1, 1, i8(0), 2'000'000'000), Bytes("no deflate"), Bytes()})
        EXPECT_THROW(info->setData(file), Error);
    EXPECT_TRUE(info->isCanMove(0, 0));
    EXPECT_THAT(announced(), IsEmpty());
    // The good file was loaded with the second argument set, and that leaves the current map
    // alone. The failing calls must not set it either.
    EXPECT_NE(game().currentMapId(), 100);
}

TEST_F(Grid, BringsTheNpcsHomeAndOpensTheNearOneWithAQuest)
{
    table("MapTemplateList.txt", {mapRow(100, 10)});
    table("NpcTemplateList.txt", {npcRow(1, 100, 0, 100), npcRow(2, 100, 201, 0), npcRow(3, 100, 200, 0),
                                  npcRow(4, 100, 0, 0, "elsewhere"), npcRow(5, 200, 0, 0)});
    // Moves NPC 3 far away. Reading the map data must bring it back to 200,0, or it couldn't be
    // found near the player below.
    NpcTemplateList::getNpc(3)->setSceneXY(900, 900);
    game().clubInfo = create<ClubMainInfo>();
    watch(*game().clubInfo, {"setActivityTip"});
    const auto info = create<SceneMapInfo>(100);
    info->setData(gridFile(0, 0, {}));
    EXPECT_EQ(announced().size(), 1U);
    // NPC 5 is on another map. NPC 4 belongs to this one but names another platform, so it is
    // listed and not shown.
    ASSERT_EQ(std::pair(info->npcList.size(), info->showNpcList().size()), (std::pair<size_t, size_t>(4, 3)));

    // The distances from 0,0 are 100, 201, 200 and 0 in list order. They and the marks together
    // decide which NPC opens.
    for (const auto& [index, mark] : {std::pair{0U, 2}, {1U, 1}, {2U, 4}, {3U, 1}})
        info->npcList[index]->setTaskState(mark);
    watch(bus::scene(), {"showNpcDialog"});
    info->checkNpcState();
    EXPECT_THAT(announced(), IsEmpty()) << "the player isn't on the map";
    game().selfScenePlayerInfo = create<BaseRoleInfo>();
    game().selfScenePlayerInfo->setScenePos(0, 0);
    info->checkNpcState();
    // NPC 3 opens at exactly 200 away. NPC 2 is one pixel too far, NPC 4 isn't shown, and NPC 1 is
    // nearer but has a mark that this call passes over.
    EXPECT_EQ(std::pair(announced().size(), data.toInt()), (std::pair<size_t, int>(1, 3)));
    // With the argument 1, NPC 1 is opened instead.
    info->checkNpcState(1);
    EXPECT_EQ(data.toInt(), 1);
}

// --- Loading ---

struct MapFiles : LoggedInGame {
    struct Site : FakeLoaders {
        void getDataSourceFile(const std::string& path, DataDone done, bool (*)(const Bytes&)) override
        {
            // Keeps the request instead of answering it, so that a test can call done when it
            // likes, even twice.
            grids.emplace_back(path, done);
        }
        void removeDataFile(const std::string& path, const DataDone& done) override
        {
            // A request is withdrawn only when both path and callback are equal, so the caller has
            // to pass the same callback again.
            std::erase(grids, std::pair(path, done));
        }
        Ref<ILoader> loadSwf(const std::string& path, ILoader::Complete done, int tries, Ref<Domain> into) override
        {
            // Held weakly, so that a test can see whether the code under test has let go of the
            // domain.
            domain = into;
            return FakeLoaders::loadSwf(path, done, tries, into);
        }
        std::vector<std::pair<std::string, DataDone>> grids;
        Weak<Domain> domain;
    };

    MapFiles()
    {
        api().loaderAPI = site;
        table("MapTemplateList.txt", {mapRow(100, 1), mapRow(200, 1, true)});
    }

    Ref<Site> site = create<Site>();
};

TEST_F(MapFiles, PicturesAreHeldUntilTheyAreCleared)
{
    using namespace SceneLoadMapDataProxy;
    std::vector<std::pair<int, int>> tiles;
    const auto take = [&](const Ref<BitmapView>&, int row, int col) { tiles.emplace_back(row, col); };
    const auto ignore = [](const Ref<Bitmap>&) {};
    loadMapPre(100, ignore, false, true);
    loadMapPre(100, ignore, true, true);
    loadFogMap(ignore);
    loadNeedMapData(100, 3, 7, take);
    // The map table has no 999, so this request leaves no trace in the log and the tile of map 100
    // keeps index 3 among the pictures.
    loadNeedMapData(999, 3, 7, take);
    loadBackGroundNeedMapData(200, 1, 2, take);
    EXPECT_EQ(site->takeLog(), "p:101/back_pre.jpg p:101/pre.jpg p:map/fog.png p:101/3_7.jpg p:201/back_1_2.jpg");

    site->arrive(site->pictures[3].path, plain(red));
    EXPECT_THAT(tiles, ElementsAre(std::pair(3, 7)));
    clearPicMapLoad();
    EXPECT_THAT(site->pictures, IsEmpty());
}

TEST_F(MapFiles, TilesThatFailAreAskedForAgainEverMoreSlowly)
{
    using namespace SceneLoadMapDataProxy;
    int arrived = 0;
    const auto take = [&](const Ref<BitmapView>&, int, int) { ++arrived; };
    // Brackets the moment of the new request: nothing up to 40 milliseconds before it, and the
    // request at the latest 40 after it.
    const auto askedAgainAfter = [&](int64_t milliseconds) {
        pass(milliseconds - 40);
        EXPECT_EQ(site->takeLog(), "");
        pass(80);
        return site->takeLog();
    };
    // The list is emptied before the callback runs, so a request that is made anew lands in a
    // fresh list and isn't mixed with the old one.
    const auto failPicture = [&] { std::exchange(site->pictures, {}).back().failed(); };
    loadNeedMapData(100, 3, 7, take);
    site->takeLog();
    failPicture();
    EXPECT_EQ(askedAgainAfter(4000), "p:101/3_7.jpg");
    failPicture();
    // The wait doubles from 4000 to 8000 after the second failure.
    EXPECT_EQ(askedAgainAfter(8000), "p:101/3_7.jpg");
    site->arrive(site->pictures.back().path, plain(red));
    EXPECT_EQ(arrived, 1);

    // The tiles of map 200 come as packages through loaders, not as pictures, but are repeated
    // after the same waits.
    loadNeedMapData(200, 1, 2, take);
    site->takeLog();
    site->loaders.back()->fail();
    EXPECT_EQ(askedAgainAfter(4000), "s:201/1_2.swf");
    site->loaders.back()->fail();
    EXPECT_EQ(askedAgainAfter(8000), "s:201/1_2.swf");

    loadNeedMapData(100, 3, 8, take);
    site->takeLog();
    failPicture();
    site->loaders.back()->fail();
    // At this point one picture and one package are both waiting to be asked for again. Each clear
    // has to cancel its own kind, or a tile of the old map would be requested within the next
    // minute.
    clearPicMapLoad();
    clearSwfMapLoad();
    pass(60'000);
    EXPECT_EQ(site->takeLog(), "") << "the map has been left";
}

TEST_F(MapFiles, PackagedTilesGoWithTheirDomain)
{
    using namespace SceneLoadMapDataProxy;
    std::vector<uint32_t> colours;
    for (const int col : {2, 3})
        loadNeedMapData(200, 1, col,
                        [&](const auto& tile, int, int) { colours.push_back(tile->bitmap()->pixel(0, 0)); });
    EXPECT_EQ(site->takeLog(), "s:201/1_2.swf s:201/1_3.swf");

    // The picture is named after the map's id, row and column, so 200 and not the folder 201.
    // There is none for column 3, and its callback must not be called.
    PackageWriter package;
    package.picture("200_1_2", *plain(red, 4, 4)->shown());
    // The domain seen last is that of the second request, yet the first tile is found in it: both
    // packages load into the same one.
    site->domain->add(*Package::read(package.take()));
    for (const auto& loader : site->loaders) loader->finish();
    EXPECT_THAT(colours, ElementsAre(red)) << "the second has no picture";

    clearSwfMapLoad();
    EXPECT_TRUE(site->loaders[0]->disposed && site->loaders[1]->disposed);
    // Clearing released the last strong hold on the domain, and its pictures go with it.
    EXPECT_FALSE(site->domain);
}

TEST_F(MapFiles, SceneAndBattleEachHoldOneGridFile)
{
    using namespace SceneLoadMapDataProxy;
    Texts got;
    // The next request for the scene takes this one's place, so this callback must never run.
    loadMapData(200, [&](const Bytes&) { got.emplace_back("replaced"); });
    loadMapData(100, [&](const Bytes&) { got.emplace_back("scene"); });
    loadMapData(
        100, [&](const Bytes&) { got.emplace_back("battle"); }, true);
    // The fake answers each request twice, but a callback may be used only once.
    for (int twice = 0; twice < 2; ++twice)
        for (const auto& [path, done] : site->grids) done(create<DataFileInfo>(path, Bytes("grid")));
    EXPECT_THAT(got, ElementsAre("scene", "battle"));

    // Withdraws the battle's request. The scene's stays until the clear without an argument.
    clear(true);
    ASSERT_EQ(site->grids.size(), 1U);
    EXPECT_THAT(site->grids[0].first, testing::EndsWith("map/101/client1.txt"));
    clear();
    EXPECT_THAT(site->grids, IsEmpty());
}

// --- Tiles ---

struct Tiles : SceneTest {
    // Shows a view of 1000 by 600 with this upper left corner on layer 1.
    void fill(double x, double y = 0) { map->fillRect(layer(1), viewport->maxRect(), {x, y, 1000, 600}); }
    void give(int row, int col, const Ref<Bitmap>& picture)
    {
        map->addTileBitmap(row, col, create<BitmapView>(picture));
    }
    // Returns the tiles that the map asks for in that many ticks.
    Texts asked(int count = 20)
    {
        Texts keys;
        // The listener writes into a local list, so it has to be taken off again before the
        // function returns.
        const auto id = map->on("needData", [&](MapEvent& event) {
            keys.push_back(std::to_string(event.row) + '_' + std::to_string(event.col));
        });
        while (count-- > 0) map->update(3, 40);
        map->off(id);
        return keys;
    }
};

TEST_F(Tiles, AreAskedForOneATickAsTheyComeIntoView)
{
    // The view touches columns 0 and 1 and rows 0 and 1. One tick announces one tile, so the other
    // three follow in the next call.
    fill(0);
    EXPECT_THAT(asked(1), ElementsAre("0_0"));
    EXPECT_THAT(asked(), ElementsAre("0_1", "1_0", "1_1"));
    // The right edge is now at 1024, where column 2 begins but isn't touched yet. Tiles that were
    // asked for and haven't arrived aren't asked for again.
    fill(24);
    fill(-400); // the view of the background of a small map
    EXPECT_THAT(asked(), IsEmpty());

    for (const int row : {0, 1})
        for (const int col : {0, 1}) give(row, col, plain(red));
    // At 25 the edge passes 1024 and column 2 is queued; at 1024 column 3 joins it. That is why
    // the keys come column by column.
    fill(25);
    fill(1024);
    EXPECT_THAT(asked(), ElementsAre("0_2", "1_2", "0_3", "1_3"));
    // Only the four tiles in view hang in the layer; those of columns 0 and 1 were taken out but
    // not forgotten.
    EXPECT_EQ(layer(1).count(), 4);
    fill(0);
    EXPECT_THAT(asked(), IsEmpty()) << "they were kept";
    EXPECT_EQ(stage.pixel(999, 599), red);
}

TEST_F(Tiles, ShowBlackThenThePreviewThenTheTile)
{
    fill(0);
    EXPECT_EQ(stage.pixel(600, 10), black);
    const auto preview = plain(green, 50, 30);
    // Preview pixel 6 covers map x 600 to 700, so 590 is green and 610 blue.
    preview->fill({6, 0, 1, 1}, blue);
    map->setThumbnail(preview, 100, 100);
    EXPECT_EQ(std::pair(stage.pixel(590, 10), stage.pixel(610, 10)), std::pair(green, blue));

    // A second picture for the same cell replaces the first and adds no further child.
    give(0, 1, plain(black));
    give(0, 1, plain(red));
    EXPECT_EQ(stage.pixel(610, 10), red);
    EXPECT_EQ(layer(1).count(), 4);

    map->clear();
    EXPECT_EQ(layer(1).count(), 0);
    // The preview is gone when the map is filled again, so the cell has to fall back to black and
    // not draw from a disposed bitmap.
    preview->dispose();
    fill(0);
    EXPECT_EQ(stage.pixel(610, 10), black);
}

TEST_F(Tiles, ASnapshotStartsAtTheView)
{
    give(0, 1, plain(red));
    give(1, 2, plain(green, 100, 100));
    const auto picture = map->takeSnapShotBMD({700, 300, 1000, 600});
    EXPECT_EQ(picture->rect(), (Rect{0, 0, 2400, 1350}));
    // The view starts at 700,300, so the corner between the tiles, map 1024,512, is at 324,212 in
    // the picture. One pixel up and left is still tile 0_1. Above the green tile no picture has
    // arrived, which gives black. The green picture is 100 wide and ends at 424, where white
    // follows.
    EXPECT_EQ(std::tuple(picture->pixel(323, 211), picture->pixel(324, 211), picture->pixel(324, 212),
                         picture->pixel(424, 212)),
              std::tuple(red, black, green, 0xFFFFFFFF));
}

struct BattleTiles : Tiles {
    BattleTiles()
    {
        // Replaces the map that the helpers use with one that holds its tiles back until they can
        // appear together.
        map = create<BattleMap>();
        watch(*map, {"complete"});
    }
};

TEST_F(BattleTiles, ShowTogetherWhenTheLastIsIn)
{
    // The tile that came too early doesn't count: with the three others in, the battle still waits
    // for 1_1.
    give(1, 1, plain(red)); // arrives before the map is filled for the first time
    fill(0);
    give(0, 0, plain(red));
    // A picture of a single pixel counts as arrived, though the rest of its cell stays black, as
    // the check at 600,0 shows.
    give(0, 1, plain(red, 1, 1));
    fill(0);
    give(1, 0, plain(red));
    asked();
    EXPECT_EQ(stage.pixel(0, 0), black);
    EXPECT_THAT(announced(), IsEmpty());

    // The last tile completes the set and all of them appear at once. The further ticks prove that
    // completion is announced only once.
    give(1, 1, plain(green));
    EXPECT_EQ(std::tuple(stage.pixel(0, 0), stage.pixel(600, 0), stage.pixel(600, 599)), std::tuple(red, black, green));
    asked();
    EXPECT_EQ(announced().size(), 1U);

    // Filling again with all tiles at hand doesn't announce completion during the call but within
    // the next two ticks.
    fill(0);
    EXPECT_THAT(announced(), IsEmpty());
    asked(2);
    EXPECT_EQ(announced().size(), 1U) << "nothing to wait for";
}

TEST_F(BattleTiles, ATileThatNeverComesDoesNotHoldUpTheBattle)
{
    fill(0);
    give(0, 0, plain(red));
    // A tick counts for 40 milliseconds, so this stops one tick short of the patience. Afterwards
    // the battle begins with the tiles that have come.
    asked(BattleMap::patience / 40 - 1);
    EXPECT_THAT(announced(), IsEmpty());
    asked();
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(stage.pixel(0, 0), red);
}

TEST_F(BattleTiles, LeaveNothingInAnEarlierContainer)
{
    fill(0);
    give(0, 0, plain(red));
    // The map moves to another layer while it is still waiting. The tile that has arrived must
    // move along, and the old layer must end up empty.
    map->fillRect(layer(2), viewport->maxRect(), {0, 0, 1000, 600});
    for (const auto& [row, col] : {std::pair(0, 1), {1, 0}, {1, 1}}) give(row, col, plain(green));
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(layer(1).count(), 0);
    EXPECT_EQ(std::pair(stage.pixel(0, 0), stage.pixel(600, 599)), std::pair(red, green));
}

// --- Fog ---

struct Fog : SceneTest {
    Fog()
    {
        // Piece k of the fog is opaque and has the colour k. The last piece is clear.
        const auto atlas = plain(0);
        // The atlas is filled by columns of four: piece 5 is in column 1, row 1, at 128,128. The
        // loop stops at 14, so piece 15 at 384,384 stays clear.
        for (uint32_t k = 0; k < 15; ++k) atlas->fill({128.0 * (k >> 2U), 128.0 * (k & 3U), 128, 128}, black | k);
        fog->setFogBitmapData(atlas);
        scene->setFogMap(fog);
        map->setThumbnail(plain(green, 1, 1), 1, 1);
        game().setCurrentMapId(100);
    }

    // Returns how many cells each report since the last call has named.
    std::vector<size_t> reported()
    {
        std::vector<size_t> counts;
        // The head of a report, the map's id and a 16-bit count, takes as much room as one cell of
        // six bytes, so one is subtracted.
        for (const auto& packet : sent()) counts.push_back(packet.fields.size() / 12 - 1);
        return counts;
    }
    static Value cleared(int col, int row)
    {
        const auto cell = create<FogData>();
        cell->xIndex = col;
        cell->yIndex = row;
        // The four parts add up to 15, the number of the clear piece.
        cell->fogData = {2, 8, 1, 4};
        return cell;
    }

    Ref<BaseFogMap> fog = create<BaseFogMap>();
    Ref<BaseMapRender> renderer = create<BaseMapRender>(scene, nullptr, viewport);
};

TEST_F(Fog, OnlyChangedCellsAreReported)
{
    const auto grid = create<FogMapTileListData>();
    grid->setMapSize(5000, 3000);
    for (const int x : {300, 301, 301, 428}) grid->moveViewRect(x, 300);
    // The first position reports its whole surroundings. A step of one pixel and no step at all
    // send nothing; 428 is about one cell of 128 further on and sends just the 14 cells that
    // changed.
    EXPECT_THAT(reported(), ElementsAre(32, 14));
    EXPECT_EQ(std::tuple(grid->getTileIndex(0, 0), grid->getTileIndex(1, 1), grid->getTileIndex(1, 2)),
              std::tuple(0, 13, 15));

    // Setting the size again, even to the same one, starts an empty grid, so the surroundings of
    // the next position are reported in full.
    grid->setMapSize(5000, 3000);
    grid->moveViewRect(10, 10);
    EXPECT_THAT(reported(), ElementsAre(15));
    grid->setMapSize(100, 100);
    grid->moveViewRect(300, 100);
    // A map of 100 by 100 has a single cell, so the rest of the surroundings is cut off. The parts
    // 0, 0, 1 and 4 say that only the right corners were reached.
    EXPECT_THAT(sent(), ElementsAre(written(12322, 100, i16(1), i8(0), i8(0), i8(0), i8(0), i8(1), i8(4))));
}

TEST_F(Fog, ShowsWhatTheServerRemembersAndWhatIsAroundThePlayer)
{
    const auto bad = cleared(7, 1).as<FogData>();
    bad->fogData[0] = -100;
    // The list mixes a good cell with one whose sum is far below zero, one beyond the 40 columns
    // of the map, and something that isn't a cell. None of the last three may stop the others from
    // being read.
    renderer->initFogData(list({cleared(7, 0), bad, cleared(200, 0), "no record"}));
    viewport->setFocusPoint({300, 100});
    renderer->render();
    EXPECT_EQ(stage.pixel(300, 100), green);
    // 1 + 4 gives piece 5, which is what the player at 300,100 uncovers of the first cell.
    EXPECT_EQ(stage.pixel(10, 10), black | 5U) << "its right corners";
    EXPECT_EQ(stage.pixel(7 * 128, 0), green);
    EXPECT_EQ(stage.pixel(7 * 128, 128), green) << "a bad record draws nothing";
    EXPECT_EQ(stage.pixel(7 * 128, 256), black);

    stage.frame();
    // Rendering again with nothing changed must not touch the picture.
    renderer->render();
    stage.frame();
    EXPECT_THAT(stage.changed(), IsEmpty());
}

TEST_F(Fog, ANewMapNeverInheritsTheOldGrid)
{
    renderer->initFogData(list());
    renderer->render();
    EXPECT_THAT(reported(), ElementsAre(32));

    // The player visits a map without fog between two maps with fog.
    renderer->clear();
    scene->setFogMap(nullptr);
    renderer->initFogData(list());
    renderer->render();
    EXPECT_EQ(layer(7).count(), 0);
    renderer->clear();
    scene->setFogMap(fog);
    renderer->initFogData(list());
    // The server's records may arrive after the grid was set up empty. Reading them sends nothing;
    // reports begin with the next render.
    renderer->initFogData(list({cleared(0, 4)}));
    EXPECT_THAT(sent(), IsEmpty());

    map->clear();
    renderer->render();
    // Row 4 of the first column is open because the server says so, and row 3 is still covered.
    EXPECT_EQ(std::pair(stage.pixel(0, 3 * 128), stage.pixel(0, 4 * 128)), std::pair(black, green));
    // The count is again that of a first visit. Had the old grid been kept, the same surroundings
    // would have brought no new cells.
    EXPECT_THAT(reported(), ElementsAre(32));

    // The window may become inactive and active again while the next map loads.
    renderer->clear();
    // The number of the map has changed but its fog hasn't been set up. A report sent now would
    // credit the new map with cells of the old one.
    game().setCurrentMapId(101);
    for (const auto& state : {ev::deactivate, ev::activate}) stage->emit(state);
    stage.pass(50);
    EXPECT_THAT(sent(), IsEmpty());
}

} // namespace
