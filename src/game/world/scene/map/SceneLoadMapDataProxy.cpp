/*
 * Loads the parts of a map: its grid, its preview, the fog atlas and its tiles. The requests
 * belong to holders in `loads`: two grid references, a list of picture references, and a set of
 * tile packages with their shared domain. Results come back by callback, tiles as new BitmapViews
 * with their row and column. The holders keep what they have until the matching clear function is
 * called.
 */
#include "game/world/scene/map/SceneLoadMapDataProxy.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/PictureRef.h"
#include "game/core/service/PathManager.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/map/SceneMapInfo.h"

#include <list>

namespace SceneLoadMapDataProxy {

namespace {

// Priorities of pictures. The lowest number is loaded first.
enum Priority { previewPriority = 0, fogPriority = 1, tilePriority = 3 };

// Reads the file into a scrap object to learn whether it can be parsed; GridRef passes this check
// to the loader. An exception of another type than Error is not caught.
bool isGrid(const Bytes& file)
try {
    create<SceneMapInfo>(0)->readGrid(file);
    return true;
} catch (const Error&) {
    return false;
}

class GridRef : public FileRef {
public:
    void load(const std::string& path, GridDone loadComplete)
    {
        const auto loaders = api().loaderAPI;
        const ILoaderApi::DataDone done([call = std::move(loadComplete)](const Ref<DataFileInfo>& file) mutable {
            // The callback is taken out before it is called, so a second call of this function
            // finds it empty and does nothing.
            if (const auto once = std::exchange(call, nullptr)) once(file->data);
        });
        replace([&] { loaders->getDataSourceFile(path, done, isGrid); },
                [loaders, path, done] { loaders->removeDataFile(path, done); });
    }
};

// The packages of a map's tiles, with the domain that holds their pixels. They are dropped together.
struct TilePackages {
    // This body runs before the members are destroyed, so the loaders are disposed of while the
    // domain is still held.
    ~TilePackages()
    {
        for (const auto& loader : loaders) loader->dispose();
    }

    Ref<Domain> domain = Domain::child();
    std::vector<Ref<ILoader>> loaders;
};

struct Loads {
    GridRef sceneGrid;
    GridRef battleGrid;
    // A list leaves its elements where they are as it grows, so adding a picture never moves a
    // reference whose load is running.
    std::list<PictureRef> pictures;
    std::shared_ptr<TilePackages> packages;
};

PerGame<Loads> loads;

const PathManager& paths()
{
    return *api().pathManager;
}

GridRef& grid(bool isBattle)
{
    return isBattle ? loads->battleGrid : loads->sceneGrid;
}

void loadPicture(const std::string& path, PictureDone done, Priority priority)
{
    loads->pictures.emplace_back().load(path, std::move(done), priority);
}

PictureDone asTile(int row, int col, TileDone done)
{
    return [row, col, done = std::move(done)](const Ref<Bitmap>& picture) {
        // The caller hears nothing when there is no picture.
        if (picture) done(create<BitmapView>(picture), row, col);
    };
}

// After each failure the pause doubles: the first one, then 2, 4 and 8 times as long. A retry goes
// ahead only while the domain exists, so dropping the packages that own it ends the series.
void loadPackagedTile(const std::string& path, const std::string& className, PictureDone done,
                      int64_t pause = FileRef::firstPause)
{
    constexpr int tries = 3;
    if (!loads->packages) loads->packages = std::make_shared<TilePackages>();
    const auto packages = loads->packages; // the callback may clear them
    const Weak<Domain> domain = packages->domain;
    // This copies `done`, so it has to stand before `failed`, which moves it away. The domain is
    // held weakly, so that a waiting callback does not keep the pixels alive.
    const auto opened = [=](ILoader*) {
        if (domain) done(domain->make<Bitmap>(className));
    };
    const auto failed = [=, done = std::move(done)] {
        afterInGame(pause, [=] {
            if (domain) loadPackagedTile(path, className, done, 2 * pause);
        });
    };
    const auto& loader =
        packages->loaders.emplace_back(api().loaderAPI->loadSwf(path, opened, tries, packages->domain));
    loader->on(LoaderEvent::LOAD_ERROR, failed);
}

} // namespace

std::string getPath(int id)
{
    const auto* map = MapTemplateList::getMapTemplate(id);
    return map ? map->mapPath : "";
}

void loadMapData(int id, GridDone loadComplete, bool isBattleMap)
{
    grid(isBattleMap).load(paths().getSceneConfigPath(getPath(id)), std::move(loadComplete));
}

void loadMapPre(int id, PictureDone loadComplete, bool isBattleMap, bool isBack)
{
    loadPicture(paths().getScenePreMapPath(getPath(id), isBack && !isBattleMap), std::move(loadComplete),
                previewPriority);
}

void loadFogMap(PictureDone loadComplete)
{
    loadPicture(paths().getFogMapPath(), std::move(loadComplete), fogPriority);
}

void loadNeedMapData(int id, int row, int col, TileDone loadComplete, bool)
{
    const auto* map = MapTemplateList::getMapTemplate(id);
    if (!map) return;
    auto done = asTile(row, col, std::move(loadComplete));
    // The class in a package is named after map, row and column: map 12, row 3, column 4 gives
    // 12_3_4. Which branch runs also decides whether clearSwfMapLoad() or clearPicMapLoad() drops
    // the tile's load.
    if (map->hasBackGroundLayer)
        loadPackagedTile(paths().getSceneDetailMapPath(map->mapPath, row, col, PathManager::packageEnding),
                         std::to_string(id) + '_' + std::to_string(row) + '_' + std::to_string(col), std::move(done));
    else
        loadPicture(paths().getSceneDetailMapPath(map->mapPath, row, col), std::move(done), tilePriority);
}

void loadBackGroundNeedMapData(int id, int row, int col, TileDone loadComplete, bool)
{
    loadPicture(paths().getBackGroundSceneDetailMapPath(getPath(id), row, col),
                asTile(row, col, std::move(loadComplete)), tilePriority);
}

void clearSwfMapLoad()
{
    // If a callback inside loadPackagedTile() calls this, the pointer held there puts off the
    // destruction until that function returns.
    loads->packages.reset();
}

void clearPicMapLoad()
{
    // The list is already empty when its old elements are destroyed, so code that runs during
    // their release can add new pictures.
    std::exchange(loads->pictures, {});
}

void clear(bool isBattle)
{
    grid(isBattle).release();
}

} // namespace SceneLoadMapDataProxy
