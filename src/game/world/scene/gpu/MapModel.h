#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/world/scene/gpu/contracts.h"
#include "game/world/scene/render/SceneConfig.h"
#include "runtime/display/Bitmap.h"

#include <map>

class IViewPort;

namespace acc {

// Returns the key of a tile: "3_7" is row 3, column 7.
std::string tileKey(MapCell cell);

// The pictures of a layer's tiles, by key.
using TileStore = std::map<std::string, Ref<Bitmap>, std::less<>>;

// What the two layers of the GPU map show. Layer 0 is the background, layer 1 the map; calls with any other number do
// nothing.
//
// For each map the scene module calls clearMapData(), sets the size, then the thumbnails, then the tiles. The order
// matters: each of these steps undoes the later ones.
class MapModel : public Model, public IModel {
public:
    static constexpr int MAP_AMOUNT = 2;

    // The events, each with its data.
    static constexpr std::string_view EVENT_THUMBNAIL_CHANGE = "eventThumbnailChange";    // {layer, scaleX, scaleY}
    static constexpr std::string_view EVENT_TEXTURE_UPDATE = "eventTextureUpdate";        // {layer, index}
    static constexpr std::string_view EVENT_VIEWPORT_CHANGE = "eventViewportChange";      // the layer
    static constexpr std::string_view EVENT_MAIN_VIEWPORT_RESIZE = "eventViewportResize"; // {viewport}
    static constexpr std::string_view EVENT_CLEAR_MAP_DATA = "eventClearMapData";
    // The events for the height and the width have the same text. Their data is {height} or {width}.
    static constexpr std::string_view EVENT_MAP_HEIGHT_CHANGE = "eventMapHeightChange";
    static constexpr std::string_view EVENT_MAP_WIDTH_CHANGE = EVENT_MAP_HEIGHT_CHANGE;
    static constexpr std::string_view EVENT_HAS_BACKGROUND_CHANGE = "eventHasBackgroundChange"; // {hasBackground}
    static constexpr std::string_view EVENT_STAGE_ACTIVE_CHANGE = "eventStageActiveChange";
    static constexpr std::string_view EVENT_INBATTLE_CHANGE = "eventInbattleChange";
    // {index, texture}
    static constexpr std::string_view EVENT_BATTLE_SCENE_TEXTURE_UPDATE = "eventBattleSceneTexureUpdate";
    static constexpr std::string_view EVENT_BC_VIEWPORT_CHANGE = "eventBattleSceneViewPortChange"; // {viewport}

    // Whether a layer has got its viewport since the last clearing.
    bool isViewPortInitialized = false;
    // The viewport that shows what stands on the map. The GPU map is kept in the same place.
    Weak<IViewPort> viewPort;

    // --- Pictures ---
    // Sets the picture that a layer shows until its tiles come. The scales turn the picture's pixels into those of the
    // map.
    void setThumbnailBd(const Ref<Bitmap>& bitmap, double scaleX, double scaleY, int layer);
    Bitmap* getThumbnail(int layer) const;
    Bitmap* getThumbnailByLayer(int layer) const { return getThumbnail(layer); }
    void updateTexture(const Ref<Bitmap>& bitmap, int layer, const std::string& key);
    Bitmap* getTexture(int layer, std::string_view key) const;
    // Returns the store itself, which the layer on the screen shares.
    std::shared_ptr<TileStore> getSourceBmd(int layer) const;
    // Calls dispose() and announces it.
    void clearMapData();
    // Forgets tiles, thumbnails and the layers' viewports.
    void dispose() override;

    // --- Views. The rectangles are the viewport's own, and go on changing. ---
    void updateViewport(int layer, const Ref<SharedRect>& view);
    const SharedRect* getViewportByLayer(int layer) const;
    // Whether the layer still has to move to its viewport.
    bool viewportNeedFresh(int layer) const;
    void setViewportNeedFresh(int layer, bool needed);
    const SharedRect* mainViewport() const { return mainViewport_.get(); }
    void setMainViewport(const Ref<SharedRect>& view);

    // --- What outlasts a clearing ---
    int mapWidth() const { return mapWidth_; }
    void setMapWidth(int width);
    int mapHeight() const { return mapHeight_; }
    void setMapHeight(int height);
    bool hasBackground() const { return hasBackground_; }
    void setHasBackground(bool has);
    bool isStageActive() const { return isStageActive_; }
    void setIsStageActive(bool active);

    // --- A battle hides both layers. Its own ground is only kept here: the display list draws it. ---
    bool inBattleScene() const { return inBattleScene_; }
    void setInBattleScene(bool inBattle);
    void setBattleSceneBg(const Ref<Bitmap>& bitmap, const std::string& key);
    Bitmap* getBattleSceneTexture(std::string_view key) const;
    TileStore& getBattleSceneBmd() { return battleTiles_; }
    void clearBattleSceneTexture() { battleTiles_.clear(); }
    const SharedRect* battleSceneViewport() const { return battleViewport_.get(); }
    void setBattleSceneViewport(const Ref<SharedRect>& view);

private:
    struct Layer {
        Ref<Bitmap> thumbnail;
        std::shared_ptr<TileStore> tiles = std::make_shared<TileStore>();
        Ref<SharedRect> viewport;
        bool needsFresh = false;
    };

    static bool isLayer(int layer) { return layer >= 0 && layer < MAP_AMOUNT; }
    Layer& at(int layer) { return layers_[static_cast<size_t>(layer)]; }
    const Layer& at(int layer) const { return layers_[static_cast<size_t>(layer)]; }

    std::array<Layer, MAP_AMOUNT> layers_;
    Ref<SharedRect> mainViewport_;
    int mapWidth_ = 0;
    int mapHeight_ = 0;
    bool hasBackground_ = true;
    bool isStageActive_ = true;
    bool inBattleScene_ = false;
    TileStore battleTiles_;
    Ref<SharedRect> battleViewport_;
};

// Returns nullptr while the GPU map is off, and until its stage is ready.
MapModel* activeMapModel();

} // namespace acc
