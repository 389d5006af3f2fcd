#pragma once

#include "game/world/scene/gpu/MapModel.h"
#include "runtime/gpu/nodes.h"

namespace acc {

// One layer of tiles. Only those in view have a texture; each is drawn by the batch of its slot.
class MapLayer : public gpu::Container {
public:
    // The largest view touches 24 tiles.
    static constexpr size_t numQuads = 27;

    // Of the grid, in tiles.
    int row = 10;
    int col = 10;

    using gpu::Container::init;
    // Shows nothing until it is moved, or a tile arrives.
    void init(std::shared_ptr<TileStore> store);
    // None keeps the view. This and the next do nothing off the GPU stage.
    void moveLayer(const SharedRect* view);
    // For a tile in view.
    void updateTexture(const Bitmap& bitmap, std::string_view key);
    // Empties the store. From then on it makes what a tile in view shows until its own picture comes.
    void setStandIn(std::function<Ref<Bitmap>(MapCell)> make);
    // Empties the store too.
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

// Keeps the two layers in step with the model.
class MapView : public gpu::Container, public IView {
public:
    // Of the host that draws; 0 where it tells none, as the native program does.
    int mainVer = 0;
    int subVer = 0;
    std::string driverInfo;
    // The background, then the map; children of the context.
    std::array<Ref<MapLayer>, MapModel::MAP_AMOUNT> mapLayers;

    // Once.
    void inject(IModel& model, IContext& context) override;
    void dispose() { removeAll(); }

private:
    // Such hosts draw before the frame's callbacks have run, so their layers move at once.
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
