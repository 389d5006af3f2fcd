/*
 * Stores what the GPU map shows and announces changes by events. Each setter stores its value
 * before it emits, so a listener that reads the model back finds the new state. The layers'
 * pictures and viewports go with a clearing, while sizes, flags, the main viewport and all battle
 * data stay.
 */
#include "game/world/scene/gpu/MapModel.h"

#include "runtime/base/lists.h"

namespace acc {

namespace {

// A key that is missing and a key stored with a null picture both give nullptr.
Bitmap* pictureIn(const TileStore& store, std::string_view key)
{
    const auto found = store.find(key);
    return found == store.end() ? nullptr : found->second.get();
}

} // namespace

std::string tileKey(MapCell cell)
{
    // The separator keeps cells apart: row 1, column 11 gives "1_11" and row 11, column 1 gives
    // "11_1", where plain digits would give "111" for both.
    return std::to_string(cell.row) + '_' + std::to_string(cell.col);
}

void MapModel::setThumbnailBd(const Ref<Bitmap>& bitmap, double scaleX, double scaleY, int layer)
{
    if (!isLayer(layer)) return;
    at(layer).thumbnail = bitmap;
    emit(EVENT_THUMBNAIL_CHANGE, record({{"layer", layer}, {"scaleX", scaleX}, {"scaleY", scaleY}}));
}

Bitmap* MapModel::getThumbnail(int layer) const
{
    return isLayer(layer) ? at(layer).thumbnail.get() : nullptr;
}

void MapModel::updateTexture(const Ref<Bitmap>& bitmap, int layer, const std::string& key)
{
    if (!isLayer(layer)) return;
    at(layer).tiles->insert_or_assign(key, bitmap);
    emit(EVENT_TEXTURE_UPDATE, record({{"layer", layer}, {"index", key}}));
}

Bitmap* MapModel::getTexture(int layer, std::string_view key) const
{
    return isLayer(layer) ? pictureIn(*at(layer).tiles, key) : nullptr;
}

std::shared_ptr<TileStore> MapModel::getSourceBmd(int layer) const
{
    return isLayer(layer) ? at(layer).tiles : nullptr;
}

void MapModel::clearMapData()
{
    dispose();
    emit(EVENT_CLEAR_MAP_DATA);
}

void MapModel::dispose()
{
    for (auto& layer : layers_) {
        // Empties the store in place, because holders of getSourceBmd() share it. A new store
        // would leave them with the old tiles.
        layer.tiles->clear();
        layer.thumbnail = nullptr;
        layer.viewport = nullptr;
    }
    isViewPortInitialized = false;
}

void MapModel::updateViewport(int layer, const Ref<SharedRect>& view)
{
    if (!isLayer(layer)) return;
    at(layer).viewport = view;
    // Set before the event, so that a listener that moves the layer at once can reset the mark
    // without having it set again afterwards.
    at(layer).needsFresh = true;
    isViewPortInitialized = true;
    emit(EVENT_VIEWPORT_CHANGE, layer);
}

const SharedRect* MapModel::getViewportByLayer(int layer) const
{
    return isLayer(layer) ? at(layer).viewport.get() : nullptr;
}

bool MapModel::viewportNeedFresh(int layer) const
{
    return isLayer(layer) && at(layer).needsFresh;
}

void MapModel::setViewportNeedFresh(int layer, bool needed)
{
    if (isLayer(layer)) at(layer).needsFresh = needed;
}

void MapModel::setMainViewport(const Ref<SharedRect>& view)
{
    mainViewport_ = view;
    emit(EVENT_MAIN_VIEWPORT_RESIZE, record({{"viewport", view}}));
}

void MapModel::setMapWidth(int width)
{
    mapWidth_ = width;
    emit(EVENT_MAP_WIDTH_CHANGE, record({{"width", width}}));
}

void MapModel::setMapHeight(int height)
{
    mapHeight_ = height;
    emit(EVENT_MAP_HEIGHT_CHANGE, record({{"height", height}}));
}

void MapModel::setHasBackground(bool has)
{
    // A repeated value sends no event here, unlike in the other setters.
    if (changed(hasBackground_, has)) emit(EVENT_HAS_BACKGROUND_CHANGE, record({{"hasBackground", has}}));
}

void MapModel::setIsStageActive(bool active)
{
    isStageActive_ = active;
    // Sent even when the value stays the same. Context::deactivated() stops the stage without
    // resetting this flag, so the next activation may set true over true and still has to reach
    // the view.
    emit(EVENT_STAGE_ACTIVE_CHANGE);
}

void MapModel::setInBattleScene(bool inBattle)
{
    inBattleScene_ = inBattle;
    emit(EVENT_INBATTLE_CHANGE);
}

void MapModel::setBattleSceneBg(const Ref<Bitmap>& bitmap, const std::string& key)
{
    // These tiles are apart from those of the layers: dispose() leaves them, and
    // clearBattleSceneTexture() removes them without an event.
    battleTiles_.insert_or_assign(key, bitmap);
    emit(EVENT_BATTLE_SCENE_TEXTURE_UPDATE, record({{"index", key}, {"texture", bitmap}}));
}

Bitmap* MapModel::getBattleSceneTexture(std::string_view key) const
{
    return pictureIn(battleTiles_, key);
}

void MapModel::setBattleSceneViewport(const Ref<SharedRect>& view)
{
    battleViewport_ = view;
    emit(EVENT_BC_VIEWPORT_CHANGE, record({{"viewport", view}}));
}

} // namespace acc
