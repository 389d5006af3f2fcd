/*
 * Stores where a scene object stands, and announces changes of its position, move type and
 * selection as events. setPath() is the way into a walk: it stores the waypoints and the callback,
 * announces WALK_START and then calls startWalk(). That does nothing here; a subclass that walks
 * overrides it.
 */
#include "game/world/scene/objects/BaseSceneObjInfo.h"

#include "game/core/common/Geometry.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/rows.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"

namespace {

// Looked up once: every walking role sends it in every frame.
const EventType moved{BaseSceneObjInfoUpdateEvent::MOVE};

} // namespace

void BaseSceneObjInfo::setScenePos(double x, double y)
{
    position_ = {x, y};
    emit(moved);
}

void BaseSceneObjInfo::setMoveType(int type)
{
    if (changed(moveType_, type)) emit(BaseSceneObjInfoUpdateEvent::MOVETYPE_UPDATE);
}

void BaseSceneObjInfo::setSelected(bool selected)
{
    if (changed(selected_, selected)) emit(BaseSceneObjInfoUpdateEvent::SELECTED_CHANGE);
}

void BaseSceneObjInfo::setPath(std::optional<WalkPath> waypoints, Fn walkComplete, double stopAtDistance, bool allPath)
{
    if (!waypoints) {
        if (walkComplete) walkComplete();
        return;
    }
    const Ref<BaseSceneObjInfo> self(this);
    path = allPath ? std::move(*waypoints) : LineUtils::checkPath(std::move(*waypoints), scenePos());
    // Path and callback are both in place before the event, as its record is built from them.
    walkComplete_ = std::move(walkComplete);
    emit(BaseSceneObjInfoUpdateEvent::WALK_START, record({{"path", listOf(*path)},
                                                          {"walkComplete", functionOf(walkComplete_)},
                                                          {"stopAtDistance", stopAtDistance}}));
    startWalk();
}

void BaseSceneObjInfo::dispose()
{
    const Ref<BaseSceneObjInfo> self(this); // the callbacks may hold it
    walkComplete_ = nullptr;
    // A remembered callback may hold this record too, which would keep both alive.
    cached_ = {};
}

Point anyPoint(const std::vector<Point>& points, Point otherwise)
{
    if (points.empty()) return otherwise;
    // The cast rounds down: with 4 points, a draw of 0.8 gives 3.2 and so the last point, index 3.
    return points[static_cast<size_t>(rt::random() * static_cast<double>(points.size()))];
}
