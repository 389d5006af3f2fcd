#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/scene/render/BaseRender.h"
#include "runtime/host/loop.h"

class FogMapTileListData;

// Scrolls the layers of the viewport, lays out the maps of a BaseMapScene, and uncovers the fog around the focus. While
// the GPU map is on and the window active, the GPU map draws the tiles instead.
//
// Between two maps call clear() on this and on the maps, give the viewport the new size, then call initFogData() and
// render().
class BaseMapRender : public BaseRender, public ITick {
public:
    BaseMapRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort);
    ~BaseMapRender() override;
    void init() override;

    void render() override;
    void update(int, double) override {}
    virtual void clear();

    // Takes the list of FogData that came with the map, before or after the first render(). If the list is empty, the
    // fog clears around the focus.
    void initFogData(const Value& records);
    // Makes a new fog grid for the viewport's map.
    void createFogData();
    void createBackGroundContainer();
    void createFogMapContainer();

protected:
    virtual void onDeactivate();
    virtual void onActive();

    // Returns nullptr while there is no scene with a map.
    BaseMapScene* mapScene() const;
    void showMaps(const BaseMapScene& maps);
    Point mapOrigin() const;
    // Whether the map may be on the screen.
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
    // Scrolls the layer `from` and all above it.
    void scrollLayers(int from, Pixel pixel);
    void moveGpuViews();
    void backToGpu();

    Ref<Container> fogContainer_;
    Ref<FogMapTileListData> fogGrid_;
    Value fogRecords_;
    bool fogWaits_ = false; // the records wait for the fog grid, or the grid for the records
    bool active_ = true;
    bool cleared_ = false;  // no map was rendered since clear(), so the view is still the old map's
    TimerId backToGpu_ = 0; // while this timer runs, the display list still shows the map
};

// Draws the map of a battle, without fog and without the GPU. It has no scene at first and after clear(): set `scene`
// before render().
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
