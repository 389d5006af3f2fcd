#include "MapView.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/service/PathManager.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/map/SceneLoadMapDataProxy.h"

namespace proxy = SceneLoadMapDataProxy;

namespace {

class MapSize : public IMapData {
public:
    explicit MapSize(Ref<SceneMapInfo> grid) : grid_(std::move(grid)) {}

    int getWidth() const override { return grid_->width; }
    int getHeight() const override { return grid_->height; }
    void dispatchRender() override {}

private:
    Ref<SceneMapInfo> grid_;
};

bool hasFog(int mapId)
{
    const auto* map = MapTemplateList::getMapTemplate(mapId);
    return map && map->hasFogLayer;
}

} // namespace

void MapView::init()
{
    viewport_ = create<BaseViewPort>(CommonConfig::GAME_MAX_WIDTH, CommonConfig::GAME_MAX_HEIGHT);
    viewport_->setMovableRect({0, 0, 120, 60});
    add(viewport_);
    scene_ = create<BaseMapScene>(create<MapSize>(grid_), viewport_);
    const auto camera = create<BaseCamera>();
    if (isBattle_) {
        tiles_ = create<BattleMap>();
        maps_ = create<BattleMapRender>(scene_, camera, viewport_);
        objects_ = create<BattleSceneObjRender>(scene_, camera, viewport_);
    } else {
        tiles_ = create<BaseMap>();
        maps_ = create<BaseMapRender>(scene_, camera, viewport_);
        objects_ = create<BaseSceneObjRender>(scene_, camera, viewport_);
    }
    tiles_->on(MapEvent::NEED_DATA, this, &MapView::tileWanted);
    api().tickManager->addTick(tiles_.get());
    api().tickManager->addTick(objects_.get());
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &MapView::resized);
}

void MapView::dispose()
{
    bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &MapView::resized);
    api().tickManager->removeTick(tiles_.get());
    api().tickManager->removeTick(objects_.get());
    proxy::clear(isBattle_);
    leave();
    if (auto* gpu = acc::activeMapModel()) gpu->setInBattleScene(false);
    preview_.release();
    fogArt_.release();
    scene_->dispose();
    removeFromParent();
}

// --- From map to map ---

void MapView::enter(int mapId, Point focus, const Value& fogRecords, Fn arrived)
{
    next_ = {mapId, focus, fogRecords, std::move(arrived)};
    // Holds these pictures while those of the map before are given back, so that what both maps use stays loaded.
    // Nothing waits for them: a missing picture does no harm.
    const auto& paths = *api().pathManager;
    const auto hold = [](const Ref<Bitmap>&) {};
    preview_.load(paths.getScenePreMapPath(proxy::getPath(mapId)), hold);
    if (hasFog(mapId))
        fogArt_.load(paths.getFogMapPath(), hold);
    else
        fogArt_.release();

    const auto gridLoaded = [self = Weak<MapView>(this)](const Bytes& grid) {
        if (self) self->show(grid);
    };
    proxy::loadMapData(mapId, gridLoaded, isBattle_);
}

void MapView::show(const Bytes& grid)
{
    const Entry entry = std::exchange(next_, {});
    leave();
    grid_->setMapId(entry.mapId);
    grid_->setData(grid, isBattle_);
    viewport_->setMapSize(grid_->width, grid_->height);
    scene_->setMap(tiles_);
    maps_->scene = scene_;

    if (auto* gpu = acc::activeMapModel()) gpu->setInBattleScene(isBattle_);
    if (auto* gpu = gpuLand()) {
        gpu->setMapWidth(grid_->width);
        gpu->setMapHeight(grid_->height);
    }
    const auto showPreview = [self = Weak<MapView>(this)](const Ref<Bitmap>& preview) {
        if (self) self->showPreview(preview);
    };
    proxy::loadMapPre(entry.mapId, showPreview, isBattle_);
    scene_->setFogMap(hasFog(entry.mapId) ? fog_ : nullptr);
    if (scene_->hasFogMap()) maps_->initFogData(entry.fogRecords);
    centre(entry.focus);
    // The fog picture may be there already, and is drawn at once. So the view has to stand at its new place by now.
    if (scene_->hasFogMap())
        proxy::loadFogMap([self = Weak<MapView>(this)](const Ref<Bitmap>& pieces) {
            if (!self) return;
            self->fog_->setFogBitmapData(pieces);
            self->maps_->render();
        });
    entry.arrived();
}

void MapView::leave()
{
    maps_->clear();
    if (auto* gpu = gpuLand()) gpu->clearMapData();
    tiles_->clear();
    fog_->clear();
    // The loader has one list of pictures for land and battle. The land behind a battle still needs it.
    if (!isBattle_) proxy::clearPicMapLoad();
}

void MapView::tileWanted(MapEvent& event)
{
    const auto place = [self = Weak<MapView>(this)](const Ref<BitmapView>& tile, int row, int col) {
        if (self) self->showTile(tile, row, col);
    };
    proxy::loadNeedMapData(grid_->mapId(), event.row, event.col, place, isBattle_);
}

void MapView::showPreview(const Ref<Bitmap>& preview)
{
    const Point scale{1.0 * grid_->width / preview->width(), 1.0 * grid_->height / preview->height()};
    tiles_->setThumbnail(preview, scale.x, scale.y);
    if (auto* gpu = gpuLand()) {
        // The preview replaces the tiles that came before it, so they are given again.
        const acc::TileStore tiles = *gpu->getSourceBmd(LayerIndex::MAPLAYER);
        gpu->setThumbnailBd(preview, scale.x, scale.y, LayerIndex::MAPLAYER);
        for (const auto& [key, tile] : tiles) gpu->updateTexture(tile, LayerIndex::MAPLAYER, key);
    }
}

void MapView::showTile(const Ref<BitmapView>& tile, int row, int col)
{
    tiles_->addTileBitmap(row, col, tile);
    if (auto* gpu = gpuLand()) gpu->updateTexture(tile->bitmap(), LayerIndex::MAPLAYER, acc::tileKey({row, col}));
}

// --- The view ---

void MapView::follow(Point focus)
{
    viewport_->setFocusPoint(focus);
    maps_->render();
    objects_->render();
}

void MapView::centre(Point focus)
{
    viewport_->setFocusPoint(focus); // first, because a new size of the game centres the view on its focus
    viewport_->updateGameSize(false);
    const Rect view = viewport_->viewRect();
    viewport_->setViewRect({focus.x - view.width / 2, focus.y - view.height / 2, view.width, view.height});
    // A window of another shape has bars beside the game. Clicks on the bars don't count as clicks on the map.
    setWindow(Rect{0, 0, view.width, view.height});
    follow(focus);
}

void MapView::resized()
{
    centre(viewport_->focusPoint());
}

Point MapView::pointedPlace() const
{
    return viewport_->getLayerContainer(LayerIndex::SCENEOBJLAYER)->pointer();
}
