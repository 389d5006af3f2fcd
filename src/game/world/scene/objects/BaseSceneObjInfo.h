#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/world/scene/objects/sceneObjEvents.h"

#include <limits>
#include <optional>

namespace MapElementType {

enum : int {
    EMPTY = 0,
    PLAYER = 1,
    SELF_PLAYER = 2, // told by the player's own scene object; its record says PLAYER like any other
    MONSTER = 3,
    FALL_PROP = 5,
    DOOR = 6,
    NPC = 7,
    BOSS = 8,
    COLLECT_PROP = 9,
    CAR = 10,
    BATTLE_FIELD_CAR = 11,
    PARTNER = 12,
    IA = 13, // interactive object
    TEMP = 99
};

constexpr bool isPlayer(int type)
{
    return type == PLAYER || type == SELF_PLAYER;
}
constexpr bool isMonster(int type)
{
    return type == MONSTER || type == BOSS;
}
constexpr bool attackAble(int type)
{
    return isPlayer(type) || isMonster(type);
}

} // namespace MapElementType

namespace MoveType {

enum : int { STAND = 0, WALK = 1, JUMP = 11 };

} // namespace MoveType

// Scripted moves: a jump to a point, a jump onto the carrier, a flight with it, and a jump off it. 0 is no such move.
namespace PlayerSpecMoveType {

enum : int { EX_JUMP_TO = 1, EX_JUMP_ON_ZJJ = 2, EX_FLY_ZJJ = 3, EX_JUMP_OFF_ZJJ = 4 };

} // namespace PlayerSpecMoveType

// Waypoints in map pixels, in walking order.
using WalkPath = std::vector<Point>;

// Where something stands on a map and where it walks. Its view listens to this record and keeps no position of its own.
class BaseSceneObjInfo : public Model, public virtual IDispose {
public:
    struct PathFindInfo {
        std::optional<WalkPath> path;
        Fn walkComplete;
    };

    int dir = 0; // a DirectType; 0 is none yet
    int spaDir = 0;
    bool isInSafe = false;
    std::optional<WalkPath> path; // the one being walked

    // Map pixels; not-a-number until it is placed.
    virtual Point scenePos() const { return position_; }
    double sceneX() const { return scenePos().x; }
    double sceneY() const { return scenePos().y; }
    // Announces MOVE, also when nothing has changed.
    void setScenePos(double x, double y);
    void setScenePosWhitoutDispath(double x, double y) { position_ = {x, y}; }
    double getDistance(Point point) const { return (point - scenePos()).length(); }

    int moveType() const { return moveType_; }
    void setMoveType(int type);
    void setMoving() { setMoveType(MoveType::WALK); }
    virtual void setStand() { setMoveType(MoveType::STAND); }

    // Starts a walk along the waypoints, and calls `walkComplete` at the end. Without waypoints it calls `walkComplete`
    // at once, and a running walk goes on. Unless `allPath` is set, an object that already stands on the path goes on
    // from there. When a path is replaced, its callback is never called.
    void setPath(std::optional<WalkPath> waypoints, Fn walkComplete = {}, double stopAtDistance = 0,
                 bool allPath = false);
    // Remembers path and callback until getCachePathFindInfo() hands them over.
    void cachePathFindInfo() { cached_ = {path, walkComplete_}; }
    PathFindInfo getCachePathFindInfo() { return std::exchange(cached_, {}); }

    bool selected() const { return selected_; }
    void setSelected(bool selected);
    bool getCanAttack() const { return MapElementType::attackAble(getObjType()); }
    void sceneRemove() { emit(BaseSceneObjInfoUpdateEvent::SCENEREMOVE); }

    virtual int getObjType() const { return MapElementType::EMPTY; }
    virtual int64_t getObjId() const { return 0; }
    virtual std::string getPlatformCode() const { return {}; }
    virtual int getServerId() const { return 0; }
    // Plain text, not markup: another player may have chosen it.
    virtual std::string getName() const { return {}; }
    virtual void setName(std::string_view) {}
    virtual int getLevel() const { return 0; }

    void dispose() override;

protected:
    // Called at the end of setPath().
    virtual void startWalk() {}

    Fn walkComplete_;

private:
    Point position_{std::numeric_limits<double>::quiet_NaN(), std::numeric_limits<double>::quiet_NaN()};
    int moveType_ = MoveType::STAND;
    bool selected_ = false;
    PathFindInfo cached_;
};

// Something that a table has placed on a map.
class MapElementInfo : public BaseSceneObjInfo {
public:
    int id = 0;
    int templateId = 0;

    int64_t getObjId() const override { return templateId; }
};

// Returns one of the points at random, or `otherwise` when there are none.
Point anyPoint(const std::vector<Point>& points, Point otherwise);
