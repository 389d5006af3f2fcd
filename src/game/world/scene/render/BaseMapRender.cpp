/*
 * Shows a scene's maps by placing tile containers in the viewport's layers and moving those layers
 * against the view. render() updates the fog first, then either lays out the tiles in the display
 * list or leaves the drawing to the GPU map. Three fields steer this: active_ picks the branch,
 * backToGpu_ keeps the tiles attached during the change back, and cleared_ stops window events
 * from showing an old view. The fog needs both a grid and its records, which may come in either
 * order.
 */
#include "game/world/scene/render/BaseMapRender.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/timers.h"
#include "game/core/common/display.h"
#include "game/world/scene/gpu/MapModel.h"
#include "game/world/scene/map/BaseFogMap.h"
#include "runtime/base/Callback.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"

using namespace LayerIndex;

namespace {

Ref<Container> tileContainer()
{
    auto container = create<Container>();
    ignorePointer(*container);
    return container;
}

} // namespace

BaseMapRender::BaseMapRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort)
    : BaseRender(std::move(scene), std::move(camera), std::move(viewPort)), mapContainer_(tileContainer())
{
}

BaseMapRender::~BaseMapRender()
{
    // The timer would call back into a destroyed renderer. The containers lie in the viewport's
    // layers, and the viewport may live longer than this.
    cancel(backToGpu_);
    for (const auto& container : {mapContainer_, backgroundContainer_, fogContainer_})
        if (container) container->removeFromParent();
}

void BaseMapRender::init()
{
    // Without a stage no window events come, and active_ stays true.
    if (auto* stage = Stage::current()) {
        stage->on(ev::activate, this, &BaseMapRender::onActive);
        stage->on(ev::deactivate, this, &BaseMapRender::onDeactivate);
    }
}

void BaseMapRender::createBackGroundContainer()
{
    if (!backgroundContainer_) backgroundContainer_ = tileContainer();
}

void BaseMapRender::createFogMapContainer()
{
    if (!fogContainer_) fogContainer_ = tileContainer();
}

BaseMapScene* BaseMapRender::mapScene() const
{
    auto* maps = cast<BaseMapScene>(scene);
    return maps && maps->getMap() ? maps : nullptr;
}

Point BaseMapRender::mapOrigin() const
{
    return {std::trunc(viewPort->maxRect().x), std::trunc(viewPort->maxRect().y)};
}

void BaseMapRender::render()
{
    const auto* maps = mapScene();
    if (!maps) return;
    cleared_ = false;
    if (auto* fog = maps->getFogMap()) renderFog(*fog);
    if (game().is3DAvailable && active_)
        renderOnGpu(*maps);
    else
        showMaps(*maps);
}

void BaseMapRender::clear()
{
    for (const auto& container : {mapContainer_, backgroundContainer_, fogContainer_})
        if (container) container->removeAll();
    // The other two containers stay in their layers and are only emptied. This one is made anew by
    // the next renderFog().
    if (const auto fog = std::exchange(fogContainer_, nullptr)) fog->removeFromParent();
    // A grid that stayed would take the next map's records, and report its own cells under that map's id.
    fogGrid_ = nullptr;
    fogRecords_ = {};
    fogWaits_ = false;
    cleared_ = true;
}

// --- Tiles ---

void BaseMapRender::showMaps(const BaseMapScene& maps)
{
    attachMaps(maps);
    scrollLayers(BACKGROUND_MAPLAYER, Pixel::whole);
    fillMaps(maps);
}

void BaseMapRender::attachMaps(const BaseMapScene& maps)
{
    const auto attach = [&](Container& container, int index) {
        Container* layer = viewPort->getLayerContainer(index);
        // A container is placed only when it enters the layer; after that, scrolling moves the
        // layer and not the container.
        if (container.parent() == layer) return;
        container.move(mapOrigin());
        layer->addAt(&container, 0); // beneath what has been put on the map meanwhile
    };
    if (maps.hasBackGroundMap()) {
        createBackGroundContainer();
        attach(*backgroundContainer_, BACKGROUND_MAPLAYER);
    }
    attach(*mapContainer_, MAPLAYER);
}

void BaseMapRender::detachMaps()
{
    mapContainer_->removeFromParent();
    if (backgroundContainer_) backgroundContainer_->removeFromParent();
    // The GPU branch scrolls only from GREYLAYER up, so the last scroll of these two layers has to
    // be undone here.
    for (const int layer : {BACKGROUND_MAPLAYER, MAPLAYER}) viewPort->getLayerContainer(layer)->move(0, 0);
}

void BaseMapRender::scrollLayers(int from, Pixel pixel)
{
    for (int layer = from; layer <= FOG_MAP_LAYER; ++layer) {
        const Rect& view = layer == BACKGROUND_MAPLAYER ? viewPort->getBackGroundViewRect() : viewPort->viewRect();
        // A view at (300.7, 120.2) puts the layer at (-300, -120) with whole pixels, and at
        // (-300.7, -120.2) with exact ones. The background has a view of its own and can scroll at
        // another pace.
        const Point at = pixel == Pixel::whole ? Point{std::trunc(view.x), std::trunc(view.y)} : Point{view.x, view.y};
        viewPort->getLayerContainer(layer)->move(Point{} - at);
    }
}

void BaseMapRender::fillMaps(const BaseMapScene& maps)
{
    maps.getMap()->fillRect(*mapContainer_, viewPort->maxRect(), viewPort->viewRect());
    if (auto* background = maps.getBackGroundMap()) {
        // In the GPU branch attachMaps() hasn't run, so the container may not exist yet.
        createBackGroundContainer();
        background->fillRect(*backgroundContainer_, viewPort->maxRect(), viewPort->getBackGroundViewRect());
    }
}

// --- Fog ---

void BaseMapRender::renderFog(BaseFogMap& fog)
{
    createFogMapContainer();
    if (!fogGrid_) createFogData();
    fog.setFogListData(fogGrid_);
    if (Container* layer = viewPort->getLayerContainer(FOG_MAP_LAYER); fogContainer_->parent() != layer)
        layer->add(fogContainer_);
    const Point focus = viewPort->focusPoint();
    // The grid has to follow the focus before the fog is filled, or the fog would lag one render
    // behind.
    fogGrid_->moveViewRect(toInt32(focus.x), toInt32(focus.y));
    fog.fillRect(*fogContainer_, viewPort->maxRect(), viewPort->viewRect());
}

void BaseMapRender::createFogData()
{
    fogGrid_ = create<FogMapTileListData>();
    // The grid takes its size from the viewport, which must already have that of the new map.
    fogGrid_->setMapSize(viewPort->maxRect().width, viewPort->maxRect().height);
    initFogData(fogRecords_);
}

void BaseMapRender::initFogData(const Value& records)
{
    fogRecords_ = records;
    // Of the two calls for a map, the first only sets fogWaits_ and the second fills the grid. If
    // the records come first, createFogData() makes the second call with the stored ones; if the
    // grid comes first, its own call is the first, with an empty list. A new pair needs a clear()
    // before it.
    if (!fogGrid_ || !fogWaits_) {
        fogWaits_ = true;
        return;
    }
    fogWaits_ = false;
    std::vector<Ref<FogData>> cells;
    // Entries that aren't FogData are skipped, and a value that is no list counts as empty.
    if (const auto given = fogRecords_.list())
        for (const auto& item : *given)
            if (auto cell = item.as<FogData>()) cells.push_back(std::move(cell));
    const Point focus = viewPort->focusPoint();
    if (cells.empty())
        fogGrid_->initViewRect(toInt32(focus.x), toInt32(focus.y));
    else
        fogGrid_->setTileData(cells);
}

// --- With the GPU map ---

void BaseMapRender::renderOnGpu(const BaseMapScene& maps)
{
    // While the timer runs the tiles stay attached, which covers the time until the GPU map has
    // drawn.
    if (!backToGpu_) detachMaps();
    moveGpuViews();
    scrollLayers(GREYLAYER, Pixel::whole);
    fillMaps(maps); // unseen, but it is what asks for the tiles
}

void BaseMapRender::moveGpuViews()
{
    auto* model = acc::activeMapModel();
    if (!model) return;
    model->viewPort = viewPort;
    model->updateViewport(BACKGROUND_MAPLAYER, viewPort->sharedBackGroundViewRect());
    model->updateViewport(MAPLAYER, viewPort->sharedViewRect());
}

// The GPU stage rests while the window is inactive: the display list shows the map instead.
void BaseMapRender::onDeactivate()
{
    active_ = false;
    const auto* maps = mapScene();
    // After clear() the view still belongs to the old map, so there is nothing right to show.
    if (!maps || cleared_ || !game().is3DAvailable) return;
    attachMaps(*maps);
    scrollLayers(BACKGROUND_MAPLAYER, Pixel::exact);
    fillMaps(*maps);
}

// The display list shows the map for one more frame, until the GPU stage has drawn again.
void BaseMapRender::onActive()
{
    // Quick changes of the window leave only the latest timer running.
    cancel(backToGpu_);
    backToGpu_ = afterInGame(CommonConfig::tick, Callback<>(this, &BaseMapRender::backToGpu));
    // active_ is still false after a deactivation, so this call brings the display list up to
    // date. The second call takes the GPU branch, and the running timer keeps it from detaching
    // the tiles.
    if (isSeen()) render();
    active_ = true;
    if (isSeen()) render();
}

void BaseMapRender::backToGpu()
{
    // Must be 0 before render(), which otherwise leaves the tiles attached.
    backToGpu_ = 0;
    if (!isSeen() || !game().is3DAvailable) return;
    // If the window is inactive again, render() takes the other branch and doesn't move the GPU
    // views itself.
    moveGpuViews();
    render();
}

// --- In a battle ---

void BattleMapRender::render()
{
    const auto* maps = mapScene();
    if (!maps) return;
    showMaps(*maps);
    // attachMaps() leaves attached containers where they are, so a changed origin is applied here
    // on each render.
    mapContainer_->move(mapOrigin());
    if (backgroundContainer_) backgroundContainer_->move(mapOrigin());
}

void BattleMapRender::clear()
{
    BaseMapRender::clear();
    // mapScene() now returns nullptr, and render() does nothing until a scene is set.
    scene = nullptr;
}
