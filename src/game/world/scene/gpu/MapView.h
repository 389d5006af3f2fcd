#pragma once

#include "game/world/scene/gpu/MapModel.h"
#include "runtime/gpu/nodes.h"

namespace acc {

// One layer of the map. Only tiles in view have a texture. Each place in the view has a batch of its own, which draws
// the tile that lies there.
class MapLayer : public gpu::Container {
public:
    // How many tiles can be drawn. The largest view touches 24.
    static constexpr size_t numQuads = 27;

    // The size of the grid, in tiles.
    int row = 10;
    int col = 10;

    using gpu::Container::init;
    // Takes the tiles' pictures from `store`. Shows nothing until the layer is moved or a tile arrives.
    void init(std::shared_ptr<TileStore> store);
    // Shows the tiles that `view` touches; nullptr keeps the earlier view. Does nothing off the GPU stage.
    void moveLayer(const SharedRect* view);
    // Shows a tile's new picture if the tile is in view. Does nothing off the GPU stage.
    void updateTexture(const Bitmap& bitmap, std::string_view key);
    // Empties the store. From then on `make` provides what a tile in view shows until its own picture comes.
    void setStandIn(std::function<Ref<Bitmap>(MapCell)> make);
    // Takes everything off the layer and empties the store. Call init() before using the layer again.
    void clearTexture();

private:
    struct Tile {
        MapCell cell;
        size_t slot = 0;
        Ref<gpu::Texture> texture; // none while it has no picture
    };

    // Tiles that stay in view keep their textures.
    void findTilesInView();
    void drawTile(const Tile& tile);
    Ref<Bitmap> pictureOf(std::string_view key, MapCell cell) const;

    std::shared_ptr<TileStore> source_;
    std::function<Ref<Bitmap>(MapCell)> standIn_;
    Rect view_;
    std::map<std::string, Tile, std::less<>> inView_;
    std::vector<Ref<gpu::QuadBatch>> batches_;
    Ref<gpu::Image> quad_ = create<gpu::Image>();
};

// Makes the map's two layers, and moves and redraws them when the model changes.
class MapView : public gpu::Container, public IView {
public:
    // The version of the host that draws; 0 when the host tells none, as in the native program.
    int mainVer = 0;
    int subVer = 0;
    std::string driverInfo;
    // The background layer, then the map layer. Both are children of the context.
    std::array<Ref<MapLayer>, MapModel::MAP_AMOUNT> mapLayers;

    // Call this once.
    void inject(IModel& model, IContext& context) override;
    void dispose() { removeAll(); }

private:
    // Whether the host draws before the frame's callbacks have run. If so, a layer has to move as soon as its viewport
    // does.
    bool drawsEarly() const;
    void moveLayer(int layer);
    void moveLayerIfThere(int layer);
    void viewportChanged(DataEvent& event) { moveLayerIfThere(event.data.toInt()); }
    void moveStaleLayers();
    void showThumbnail(DataEvent& event);
    void tileArrived(DataEvent& event);
    void resize();
    void rebuild();
    void hideInBattle();
    void activate();

    Ref<MapModel> model_;
};

// Keeps the GPU stage where the scene's viewport lies, however the game is placed and scaled.
class MapController : public Object, public IController {
public:
    void inject(IModel& model, IView& view, IContext& context) override;
    void dispose() override { model_ = nullptr; }

private:
    void place();

    Ref<MapModel> model_;
};

} // namespace acc
