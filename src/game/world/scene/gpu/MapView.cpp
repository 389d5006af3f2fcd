/*
 * Draws the map's two tile layers on the GPU stage and keeps them in step with the model. Events
 * from MapModel reach MapView, which has a layer move, replace one texture or start again from its
 * store. A layer works out which tiles its view touches, turns their pictures into textures and
 * redraws its batches at offsets from the view. MapController separately sizes and places the
 * stage on each frame. The grid size must be set before init(), which already looks for the tiles
 * in view.
 */
#include "game/world/scene/gpu/MapView.h"

#include "game/core/common/display.h"
#include "game/world/scene/gpu/Context.h"
#include "game/world/scene/render/BaseViewPort.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"
#include "runtime/host/errors.h"

namespace acc {

namespace {

constexpr double tileSize = SceneConfig::TILE_SIZE;

MapCellRange tilesOfMap(const MapModel& model)
{
    return MapCellRange::ofMap(model.mapWidth(), model.mapHeight(), SceneConfig::TILE_SIZE, SceneConfig::TILE_SIZE);
}

} // namespace

// --- A layer ---

void MapLayer::init(std::shared_ptr<TileStore> store)
{
    source_ = std::move(store);
    if (const auto* stage = gpu::Stage::current()) view_ = stage->viewport;
    findTilesInView();
    while (batches_.size() < numQuads) add(batches_.emplace_back(create<gpu::QuadBatch>()));
}

// The ends of the range are exclusive, hence the + 1. With tiles of 512 pixels, a view from x =
// 600 to x = 1024 runs from column 600 / 512 = 1 up to 1024 / 512 + 1 = 3, which gives columns 1
// and 2.
void MapLayer::findTilesInView()
{
    // A tile counts as seen when the edge of the view lies on its border.
    const MapCellRange range{toInt32(view_.y / tileSize), toInt32(view_.x / tileSize),
                             toInt32(view_.bottom() / tileSize) + 1, toInt32(view_.right() / tileSize) + 1};
    const MapCellRange grid{0, 0, row, col};
    auto before = std::exchange(inView_, {});
    size_t slot = 0;
    range.each([&](MapCell cell) {
        if (grid.holds(cell)) {
            const std::string key = tileKey(cell);
            inView_[key] = {cell, slot, std::move(before[key].texture)};
        }
        // Cells outside the grid use up a slot too, so a slot stands for a place in the view. It
        // can reach batches_.size(), and callers of drawTile() have to check it.
        ++slot;
    });
}

void MapLayer::drawTile(const Tile& tile)
{
    auto& batch = *batches_[tile.slot];
    batch.clear();
    quad_->texture = tile.texture;
    // The view's corner is cut to whole pixels: with view_.x = 700.6, column 2 is drawn at 1024 -
    // 700 = 324.
    quad_->x = tile.cell.col * tileSize - std::trunc(view_.x);
    quad_->y = tile.cell.row * tileSize - std::trunc(view_.y);
    // Tiles at the edge of a map may be smaller.
    quad_->width = tile.texture->width();
    quad_->height = tile.texture->height();
    batch.add(quad_);
    // One image serves all tiles, so it lets go of the texture here and keeps none alive for a
    // tile that has left the view.
    quad_->texture = nullptr;
}

void MapLayer::moveLayer(const SharedRect* view)
{
    if (!onStage() || !source_) return;
    if (view) view_ = view->rect;
    findTilesInView();
    // A tile's slot can change when the view moves, so all batches are emptied before the tiles
    // are drawn in their new places.
    for (const auto& batch : batches_) batch->clear();
    for (auto& [key, tile] : inView_) {
        if (tile.slot >= batches_.size()) continue;
        if (!tile.texture)
            if (const auto picture = pictureOf(key, tile.cell)) tile.texture = create<gpu::Texture>(*picture);
        if (tile.texture) drawTile(tile);
    }
}

Ref<Bitmap> MapLayer::pictureOf(std::string_view key, MapCell cell) const
{
    if (const auto own = source_->find(key); own != source_->end() && own->second) return own->second;
    return standIn_ ? standIn_(cell) : nullptr;
}

// Needs a store. Clearing inView_ keeps findTilesInView() from carrying over textures made from
// the earlier pictures. Until the next move no tile counts as in view, and updateTexture() ignores
// what arrives.
void MapLayer::setStandIn(std::function<Ref<Bitmap>(MapCell)> make)
{
    standIn_ = std::move(make);
    source_->clear();
    inView_.clear();
}

void MapLayer::updateTexture(const Bitmap& bitmap, std::string_view key)
{
    const auto found = inView_.find(key);
    if (!onStage() || found == inView_.end()) return;
    Tile& tile = found->second;
    tile.texture = create<gpu::Texture>(bitmap);
    if (tile.slot < batches_.size())
        drawTile(tile);
    else
        trace("miss quads:" + found->first);
}

void MapLayer::clearTexture()
{
    if (source_) setStandIn(nullptr);
    // init() adds only those batches to the layer that it creates. If the old ones stayed in this
    // list, removeAll() would take them off and nothing would put them back.
    batches_.clear();
    removeAll();
}

// --- Both layers ---

void MapView::inject(IModel& model, IContext& context)
{
    auto& root = dynamic_cast<Context&>(context);
    model_ = &dynamic_cast<MapModel&>(model);
    // drawsEarly() reads this further down, so it has to be set first. Whether layers move at once
    // or on the frame is decided here a single time, so mainVer and subVer must be known by now as
    // well.
    driverInfo = gpu::driver();

    model_->on(MapModel::EVENT_THUMBNAIL_CHANGE, this, &MapView::showThumbnail);
    model_->on(MapModel::EVENT_TEXTURE_UPDATE, this, &MapView::tileArrived);
    model_->on(MapModel::EVENT_CLEAR_MAP_DATA, this, &MapView::rebuild);
    model_->on(MapModel::EVENT_MAP_HEIGHT_CHANGE, this, &MapView::resize);
    model_->on(MapModel::EVENT_INBATTLE_CHANGE, this, &MapView::hideInBattle);
    model_->on(MapModel::EVENT_STAGE_ACTIVE_CHANGE, this, &MapView::activate);
    if (drawsEarly())
        model_->on(MapModel::EVENT_VIEWPORT_CHANGE, this, &MapView::viewportChanged);
    else
        root.addToRawEnterFrame({this, &MapView::moveStaleLayers});

    int index = 0;
    for (auto& layer : mapLayers) {
        layer = create<MapLayer>();
        layer->init(model_->getSourceBmd(index++));
        root.add(layer);
    }
}

bool MapView::drawsEarly() const
{
    return (mainVer == 11 && holds(Context::LATE_DRAW_VERSIONS, subVer))
           || lower(driverInfo).find("opengl") != std::string::npos;
}

// An index that names no layer, a negative one included, makes at() throw std::out_of_range.
void MapView::moveLayer(int layer)
{
    mapLayers.at(static_cast<size_t>(layer))->moveLayer(model_->getViewportByLayer(layer));
}

void MapView::moveLayerIfThere(int layer)
{
    if (layer != LayerIndex::BACKGROUND_MAPLAYER || model_->hasBackground()) moveLayer(layer);
}

void MapView::moveStaleLayers()
{
    for (int layer = 0; layer < MapModel::MAP_AMOUNT; ++layer) {
        if (!model_->viewportNeedFresh(layer)) continue;
        moveLayer(layer);
        model_->setViewportNeedFresh(layer, false);
    }
}

// Every tile shows its piece of the enlarged thumbnail until its own picture comes.
void MapView::showThumbnail(DataEvent& event)
{
    const int layer = event.data["layer"].toInt();
    const auto* given = model_->getThumbnail(layer);
    const auto thumbnail = given ? given->clone() : nullptr; // its owner may free it before all tiles are cut
    if (!thumbnail) return;
    const auto scale = Matrix::scaling(event.data["scaleX"].real(), event.data["scaleY"].real());
    // The thumbnail is enlarged first and then shifted until the cell's corner lies at 0, 0. At a
    // scale of 8, its pixel x = 64 comes to 512 and, for column 1, to 512 - 512 = 0.
    const auto cut = [thumbnail, scale, tiles = tilesOfMap(*model_)](MapCell cell) -> Ref<Bitmap> {
        if (!tiles.holds(cell)) return nullptr;
        const auto shape = create<Shape>();
        paintRect(shape->graphics(), {0, 0, tileSize, tileSize}, *thumbnail,
                  scale.then(Matrix::moving(-cell.col * tileSize, -cell.row * tileSize)));
        auto piece = Bitmap::make(tileSize, tileSize, {.fill = 0xFFFFFFFF, .opaque = true});
        piece->draw(*shape);
        return piece;
    };
    mapLayers.at(static_cast<size_t>(layer))->setStandIn(cut);
    if (model_->isViewPortInitialized) moveLayer(layer);
}

void MapView::tileArrived(DataEvent& event)
{
    if (!model_->isViewPortInitialized) return; // it is drawn when the first view finds it
    const int layer = event.data["layer"].toInt();
    const std::string key = event.data["index"].text();
    if (const auto* bitmap = model_->getTexture(layer, key))
        mapLayers.at(static_cast<size_t>(layer))->updateTexture(*bitmap, key);
}

void MapView::resize()
{
    const auto tiles = tilesOfMap(*model_);
    for (const auto& layer : mapLayers) {
        layer->row = tiles.endRow + 1;
        layer->col = tiles.endCol + 1;
    }
    rebuild();
}

// Clearing has to come before init(), or tiles with the same key would keep the textures of the
// earlier pictures.
void MapView::rebuild()
{
    int index = 0;
    for (const auto& layer : mapLayers) {
        layer->clearTexture();
        layer->init(model_->getSourceBmd(index++));
    }
}

void MapView::hideInBattle()
{
    for (const auto& layer : mapLayers) layer->visible = !model_->inBattleScene();
}

void MapView::activate()
{
    auto* stage = gpu::Stage::current();
    if (!stage || !model_->isStageActive()) return;
    stage->setVisible(true);
    stage->start();
    for (int layer = 0; layer < MapModel::MAP_AMOUNT; ++layer) moveLayerIfThere(layer);
}

// --- The place of the stage ---

void MapController::inject(IModel& model, IView&, IContext& context)
{
    model_ = &dynamic_cast<MapModel&>(model);
    dynamic_cast<Context&>(context).addToRawEnterFrame({this, &MapController::place});
}

// The stage keeps the scene's own size, and its viewport alone takes on the scaling. A scene of
// 1000 × 600 under a matrix that scales by 1.5 and moves by 10, 20 gets the viewport 10, 20, 1500,
// 900. After dispose() nothing is placed any more.
void MapController::place()
{
    auto* stage = gpu::Stage::current();
    const IViewPort* scene = model_ ? model_->viewPort.get() : nullptr;
    if (!stage || !scene || !scene->stage()) return;
    stage->width = scene->viewRect().width;
    stage->height = scene->viewRect().height;
    stage->viewport = scene->stageMatrix().apply(Rect{0, 0, stage->width, stage->height});
}

} // namespace acc
