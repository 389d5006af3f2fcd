/*
 * Turns each change of a scene into an event for its renderers. Membership is recorded in the
 * object itself, through setScene(), and is set before the event goes out, so listeners see the
 * new state. Adding goes through the earlier scene's removeChild(), which announces the loss there
 * first.
 */
#include "game/world/scene/render/BaseScene.h"

#include "game/world/scene/gpu/MapModel.h"
#include "game/world/scene/map/BaseFogMap.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "game/world/scene/render/BaseViewPort.h"

namespace {

// Looked up only once, because every walking role sends this event in every frame.
const EventType moveChild{SceneEvent::MOVE_CHILD};

Point tileOf(Point at)
{
    // Rounds down, so that a position just left of 0 falls in tile -1 and not in tile 0.
    return {std::floor(at.x / SceneConfig::TILE_SIZE), std::floor(at.y / SceneConfig::TILE_SIZE)};
}

} // namespace

BaseScene::BaseScene(Ref<IMapData> mapData, Ref<IViewPort> viewport)
    : mapData_(std::move(mapData)), viewport_(std::move(viewport))
{
}

BaseScene::~BaseScene() = default;

void BaseScene::dispose()
{
    // From here on width() and height() return 0.
    mapData_ = nullptr;
    viewport_ = nullptr;
}

ISceneObj* BaseScene::toAddChild(ISceneObj* object, bool dispatch)
{
    const Ref<ISceneObj> held(object); // the container that it lies in may hold the only reference
    if (auto* earlier = object->scene()) earlier->removeChild(object);
    object->setScene(this);
    if (dispatch) emit(SceneEvent(SceneEvent::ADD_CHILD, object));
    return object;
}

void BaseScene::toRemoveChild(ISceneObj* object, bool dispatch)
{
    if (!object || object->scene() != this) return;
    const Ref<ISceneObj> held(object);
    object->setScene(nullptr);
    if (dispatch) emit(SceneEvent(SceneEvent::REMOVE_CHILD, object));
}

void BaseScene::move(ISceneObj* object, Point to)
{
    const Ref<ISceneObj> held(object);
    const Point from = object->scenePos();
    const bool otherTile = tileOf(from) != tileOf(to);
    // A subclass that keeps objects by cell can override both calls: the removal runs at the old
    // position, the adding at the new one. Neither announces anything, so listeners get just the
    // one MOVE_CHILD.
    if (otherTile) toRemoveChild(object, false);
    object->setScenePos(to.x, to.y);
    if (otherTile) toAddChild(object, false);
    emit(SceneEvent(moveChild, object, from, to));
}

void BaseScene::show(EventType type, DisplayObject* display)
{
    emit(SceneEvent(type, nullptr, {}, {}, display));
}

BaseMapScene::BaseMapScene(Ref<IMapData> mapData, Ref<IViewPort> viewport)
    : BaseScene(std::move(mapData), std::move(viewport))
{
}

BaseMapScene::~BaseMapScene() = default;

void BaseMapScene::setMap(Ref<BaseMap> map)
{
    map_ = std::move(map);
}

void BaseMapScene::setBackGroundMap(Ref<BaseBackGroundMap> map)
{
    background_ = std::move(map);
    // Passing nullptr takes the background away and tells the GPU map so.
    if (auto* model = acc::activeMapModel()) model->setHasBackground(hasBackGroundMap());
}

void BaseMapScene::setFogMap(Ref<BaseFogMap> map)
{
    fog_ = std::move(map);
}
