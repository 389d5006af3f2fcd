#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/scene/render/BaseRender.h"
#include "runtime/host/loop.h"

class FogMapTileListData;

// Scrolls the layers of the viewport, lays out the maps of a BaseMapScene, and uncovers the fog around the focus. With
// the GPU map on, the tiles are its business for as long as the window is active.
//
// Between two maps: clear() this and the maps, give the viewport the new size, initFogData(), render().
class BaseMapRender : public BaseRender, public ITick {
public:
    BaseMapRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort);
    ~BaseMapRender() override;
    void init() override;

    void render() override;
    void update(int, double) override {}
    virtual void clear();

    // The list of FogData that came with the map; it may come before or after the first render(). Without any, the fog
    // clears around the focus.
    void initFogData(const Value& records);
    // A new grid for the viewport's map, all fogged.
    void createFogData();
    void createBackGroundContainer();
    void createFogMapContainer();

protected:
    virtual void onDeactivate();
    virtual void onActive();

    // None while there is no scene with a map.
    BaseMapScene* mapScene() const;
    void showMaps(const BaseMapScene& maps);
    Point mapOrigin() const;
    // Its map may be on the screen.
    bool isSeen() const { return !cleared_ && viewPort && viewPort->stage(); }

    Ref<Container> mapContainer_;
    Ref<Container> backgroundContainer_;

private:
    enum class Pixel { whole, exact };

    void renderFog(BaseFogMap& fog);
    void renderOnGpu(const BaseMapScene& maps);
    void attachMaps(const BaseMapScene& maps);
    void detachMaps();
    void fillMaps(const BaseMapScene& maps);
    // That layer and all above it.
    void scrollLayers(int from, Pixel pixel);
    void moveGpuViews();
    void backToGpu();

    Ref<Container> fogContainer_;
    Ref<FogMapTileListData> fogGrid_;
    Value fogRecords_;
    bool fogWaits_ = false; // the records for the grid, or the grid for the records
    bool active_ = true;
    bool cleared_ = false;  // and no map rendered since: the view is still that of the old one
    TimerId backToGpu_ = 0; // while it runs, the display list still shows the map
};

// Without fog and without the GPU. It begins, and is after clear(), without a scene: set `scene` before render().
class BattleMapRender : public BaseMapRender {
public:
    BattleMapRender(const Ref<IScene>&, Ref<ICamera> camera, Ref<IViewPort> viewPort)
        : BaseMapRender(nullptr, std::move(camera), std::move(viewPort))
    {
    }

    void init() override {}
    void render() override;
    void clear() override;
};
