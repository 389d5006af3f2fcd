// Measures the world without the rest of the program: the real scene, roles, figures and loaders, with a site in a
// folder.
#include "crowd.h"
#include "map/MapView.h"
#include "site/frames.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/LoaderManager.h"
#include "game/core/service/PathManager.h"
#include "game/world/figure/CharacterManager.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "runtime/event/types.h"
#include "runtime/host/TestStage.h"
#include "runtime/package/Package.h"
#include "runtime/package/pictures.h"
#include "runtime/storage/AppFiles.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

namespace {

constexpr int width = 1200;
constexpr int height = 675;
// Side of a square map in pixels. The preview picture is a sixteenth of it, 512.
constexpr int mapSide = 8192;
constexpr int maps = 2; // only the second map has fog
constexpr int models = 6;
constexpr int sparkle = 1;

// --- The site ---

// Draws an ellipse that is solid in the middle and soft at the rim.
void blob(Container& parent, const Rect& area, uint32_t color)
{
    auto& g = parent.graphics();
    // White in the centre turns into the colour at 204 of 255, four fifths of the way out. Only
    // the last fifth fades to nothing, because the alphas are 1, 1 and 0.
    g.fillRadial({0xFFFFFF, color, color}, {1, 1, 0}, {0, 204, 255}, area);
    g.ellipse(area.x, area.y, area.width, area.height);
    g.endFill();
}

// Makes a grainy picture, which takes as long to unpack as a painted one.
Bytes grainyPicture(int side)
{
    // The seed is fixed, so each run unpacks the same grain and its times can be compared.
    std::mt19937 chance(1);
    const auto picture = Bitmap::make(side, side, {.opaque = true});
    // The low five bits of 0x40, 0x60 and 0x20 are clear, so the masked noise adds 0 to 31 to each
    // channel and never carries into the next: red runs from 0x40 to 0x5F.
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) picture->setPixel(x, y, 0xFF406020 | (chance() & 0x1F1F1F));
    return pictures::writeJpeg(*picture->shown());
}

// Writes the files that the game will load into a temporary folder, and deletes it at the end. The
// process id in the name keeps two runs apart.
struct Site : Folder {
    Site() : Folder{std::filesystem::temp_directory_path() / ("tarne-town-" + std::to_string(getpid()))}
    {
        for (int map = 1; map <= maps; ++map) writeMap("artResources/map/" + std::to_string(map) + "/");
        write("artResources/map/fog.png", pictures::writePng(*Bitmap::make(512, 512, {.fill = 0x80101828})->shown()));
        for (int model = 1; model <= models; ++model) writeFigure(model);

        // The 1 in the file name and in the class name is the value of `sparkle`, which addCrowd()
        // gives as picPath.
        FrameWriter effect({}, {-64, -64, 128, 128});
        effect.add(-1, 12, 1, [](Container& c, double) { blob(c, {-64, -64, 128, 128}, 0x60C0FF); });
        write("artResources/fx/other/1.swf", effect.take("EffectSourceData_1"));
        AppFiles::setFolder(path);
    }
    ~Site() { std::filesystem::remove_all(path); }

    void writeMap(const std::string& folder) const
    {
        constexpr int16_t cells = mapSide / CommonConfig::GRID_SIZE;
        ByteWriter grid;
        writeRow(grid, 0, "", mapSide, mapSide, cells, cells);
        // One byte for each cell, all of the same type. The row before it tells the sides in
        // pixels and in cells.
        grid.raw(std::string(size_t{cells} * cells, MapDataType::FULL));
        write(folder + "client1.txt", deflate(grid.view(), Packing::raw));
        write(folder + "pre.jpg", grainyPicture(mapSide / 16));
        // The tile is painted and packed once, and the same bytes are written under each name. The
        // loaders still have a file of its own for each place.
        const Bytes tile = grainyPicture(SceneConfig::TILE_SIZE);
        constexpr int tiles = mapSide / SceneConfig::TILE_SIZE;
        MapCellRange{0, 0, tiles, tiles}.each(
            [&](MapCell at) { write(folder + std::to_string(at.row) + "_" + std::to_string(at.col) + ".jpg", tile); });
    }
    void writeFigure(int model) const
    {
        // The area ends at y = 0, so the figure stands on its origin.
        constexpr Rect area{-60, -160, 120, 160};
        FrameWriter figure({250, 257}, area);
        // Five directions with two actions each. The model's number multiplies the colour: model 6
        // gets 0xFC722A, and a seventh would carry out of the red channel.
        for (int direction = 0; direction < 5; ++direction)
            for (const int action : {CharacterType::STAND_TYPE, CharacterType::WALK_TYPE})
                figure.add(action, 4, 2, [&](Container& c, double) { blob(c, area, 0x2A1307U * model); });
        const std::string number = std::to_string(model);
        write("artResources/model/npc/" + number + "/scenePlayer.swf", figure.take("MonsterSourceData_" + number));
    }
};

// --- The game ---

class Town {
public:
    Town()
    {
        // Static, so that the site is written once for all benchmarks. It comes first because the
        // services below read from it.
        static const Site site;

        auto& services = api();
        const auto ticks = create<TickManager>();
        // The frame event drives the frame clock, and its share of the time is summed up
        // separately from drawing.
        stage_->on(ev::frame, [this, ticks] { ticking += seconds([&] { ticks->pass(); }); });
        services.tickManager = ticks;
        services.pathManager =
            create<PathManager>(Xml::read(R"(<root><config><SITE value="files:/"/></config></root>)"));
        services.loaderAPI = create<LoaderManager>();
        services.loaderAPI->setup(withShadow(), nullptr);
        services.loaderAPI->setTickManager(services.tickManager.get());
        services.characterManager = create<CharacterManager>();
        config().setGameSize(width, height);
        // The path is the map's number, which is also the name of the folder that writeMap()
        // filled.
        for (int map = 1; map <= maps; ++map)
            MapTemplateList::list().add(map, {.mapId = map, .mapPath = std::to_string(map), .hasFogLayer = map == 2});
        view = create<MapView>(MapView::land);
        // A plain pointer into the view, so the crowd has to be cleared before the view goes.
        crowd.scene = &view->scene();
        stage_->add(view);
    }
    ~Town()
    {
        // The order matters: the crowd points into the view's scene, and the view was built on the
        // services, so these end last.
        crowd.clear();
        std::exchange(view, nullptr)->dispose();
        pergame::end();
    }

    Ref<MapView> view;
    Crowd crowd;
    double ticking = 0; // seconds that the frame clock took, for walking and animation

    void enter(int map, Point focus)
    {
        crowd.clear();
        bool arrived = false;
        view->enter(map, focus, list(), [&] { arrived = true; });
        // Each turn sleeps for at least a millisecond, so a map gets at least five seconds before
        // this gives up.
        for (int waited = 0; waited < 5000 && !arrived; ++waited) idle();
        if (!arrived) throw Error("the map doesn't load");
        settle();
    }
    // The crowd has six kinds of figure, and its effects are glows.
    void addCrowd(int roles, int effects, const Rect& area)
    {
        crowd.addRoles(roles, area, figure);
        const auto movie = create<MovieTemplateInfo>(sparkle, std::vector<int>(), INT32_MAX);
        movie->picPath = std::to_string(sparkle);
        movie->effectType = 4;
        crowd.addEffects(effects, area, movie);
    }
    static Ref<ICharacter> figure(int number)
    {
        const auto row = create<MonsterBattleTemplateInfo>();
        // Numbers wrap around the models that the site has: 0 gives 1, 5 gives 6, and 6 gives 1
        // again.
        row->picPath = std::to_string(number % models + 1);
        return api().characterManager->createSceneMonsterCharacter(row);
    }

    void frame()
    {
        // The clock is moved by hand, so the game advances one tick a frame however long the frame
        // really takes.
        stage_.time.advance(CommonConfig::tick);
        loop::turn();
        loop::frame();
    }
    // Gives the loaders' threads a moment, then passes a frame.
    void idle()
    {
        usleep(1000);
        frame();
    }
    // Waits until everything that was asked for has been loaded.
    void settle()
    {
        const auto& loaders = *api().loaderAPI;
        // The loaders have to be idle for many frames in a row, as a loaded file may lead to the
        // next request. A busy frame sets the count back to 0 and the loop makes it 1, so 19 quiet
        // frames must follow.
        for (int quiet = 0; quiet < 20; ++quiet) {
            idle();
            if (!loaders.getLoadingPic().empty() || !loaders.getLoadingPackage().empty()) quiet = 0;
        }
    }

private:
    static Ref<Domain> withShadow()
    {
        // The shadow is packed and read back in memory, so the loaders find it in their domain
        // without a file.
        const auto drawing = create<Container>();
        blob(*drawing, {0, 0, 64, 24}, 0);
        PackageWriter package;
        package.picture("qorv.scene.ShadowAsset", *snapshot(*drawing).picture->shown());
        auto domain = Domain::child();
        domain->add(*Package::read(package.take()));
        return domain;
    }

    TestStage stage_{width, height};
};

// --- What is measured ---

constexpr Point square{2000, 2000};
// Spans x from 1460 to 2540. A view of 1200 centred on the square shows 1400 to 2600, and
// scrolling by 40 leaves a margin of 20 on either side.
constexpr Rect inView{square.x - 540, square.y - 170, 1080, 500};
// Ends at 8000, still on the map, and begins far beyond the right and lower edges of the view.
constexpr Rect outOfView{4000, 4000, 4000, 4000};

// 300 roles walk and 30 effects play under a scrolling view, and `range(0)` more roles walk outside it. The time covers
// ticks and drawing; the bare library draws the same pictures for comparison.
void busyTown(benchmark::State& state)
{
    Town town;
    town.enter(1, square);
    town.addCrowd(300, 30, inView);
    town.addCrowd(static_cast<int>(state.range(0)), 0, outOfView);
    town.settle();

    int frame = 0;
    // The frames that passed while loading have ticked too and must not count.
    town.ticking = 0;
    againstBare(state, *town.view->stage(), [&] {
        // The view swings between -40 and 40 in steps of 4 and repeats after 40 frames: frame 1
        // gives 36, frame 20 gives -40, frame 40 gives 40.
        town.view->centre(square + Point{4.0 * std::abs(++frame % 40 - 20) - 40, 0});
        town.frame();
    });
    state.counters["tick ms"] = {1000 * town.ticking, benchmark::Counter::kAvgIterations};
}
BENCHMARK(busyTown)->Arg(0)->Arg(1000)->Iterations(400)->Unit(benchmark::kMillisecond)->UseManualTime();

// A role walks from corner to corner of a map, whose tiles are loaded on the way. Between two frames the loaders get a
// moment.
void walkAcrossMap(benchmark::State& state)
{
    constexpr Point from{300, 300};
    constexpr Point to{mapSide - 300, mapSide - 300};
    Town town;
    double longest = 0;
    for (auto _ : state) {
        town.enter(1, from);
        Actor& walker = town.crowd.addRole(from, Town::figure);
        walker.getBaseRoleInfo()->setSpeed(12);
        // The pause is in the loop's step, outside the timed part, so it counts for the
        // benchmark's real time but not for the longest frame.
        for (walker.walk({to}); walker.scenePos() != to; usleep(2000))
            longest = std::max(longest, seconds([&] {
                                   town.view->follow(walker.scenePos());
                                   town.frame();
                               }));
    }
    state.counters["longest frame ms"] = 1000 * longest;
    state.counters["MB at the end"] = heapMegabytes();
    // Tiles are told from other pictures by their width alone.
    state.counters["tiles at the end"] =
        static_cast<double>(std::ranges::count(ShownPictures().on(*town.view->stage()), SceneConfig::TILE_SIZE,
                                               [](const auto& shown) { return shown.picture->width(); }));
}
BENCHMARK(walkAcrossMap)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

// Each map gets a crowd, and the view jumps to another place of it.
void fiftyChangesOfMap(benchmark::State& state)
{
    Town town;
    double afterSecond = 0;
    for (auto _ : state)
        for (int change = 1; change <= 50; ++change) {
            // Odd changes go to map 1 and even ones to map 2, the one with fog. The x runs from
            // 700 to 6332, so the entry is at another place for twelve changes.
            town.enter(2 - change % 2, {700.0 + 512 * (change % 12), 6000});
            town.view->centre(square);
            town.addCrowd(60, 6, inView);
            town.settle();
            // By now both maps have been visited once, so what they need is in memory. Whatever is
            // added later has piled up.
            if (change == 2) afterSecond = heapMegabytes();
        }
    state.counters["MB after 2"] = afterSecond;
    state.counters["MB after 50"] = heapMegabytes();
    // Stays near 1 as long as leaving a map gives its memory back.
    state.counters["ratio"] = heapMegabytes() / afterSecond;
}
BENCHMARK(fiftyChangesOfMap)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

} // namespace
