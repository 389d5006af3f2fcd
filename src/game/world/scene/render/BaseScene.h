#pragma once

#include "game/core/common/game.h"

#include <optional>

class BaseBackGroundMap;
class BaseFogMap;
class BaseMap;
class ISceneObj;
class IViewPort;

namespace rt {
class DisplayObject;
}

// A change of a scene, for its renderers.
class SceneEvent : public Event {
public:
    // These events have `sceneObj`; a move also has both points.
    static constexpr std::string_view ADD_CHILD = "addChild";
    static constexpr std::string_view REMOVE_CHILD = "removeChild";
    static constexpr std::string_view MOVE_CHILD = "moveChild";
    // These events have a display object in `data`.
    static constexpr std::string_view ADD_TOMAP = "addToMap";
    static constexpr std::string_view ADD_TO_FOGMAP = "addToFogMap";
    static constexpr std::string_view ADD_BOTTOM_EFFECT = "addBottomEffect";
    static constexpr std::string_view ADD_EFFECT = "addEffect";
    static constexpr std::string_view ADD_CONTROL = "addControl";
    // Sent by the battle module when its fighters have to be sorted again.
    static constexpr std::string_view UPDATE_DEPTH = "updateDepth";

    explicit SceneEvent(EventType type, ISceneObj* sceneObj = nullptr, std::optional<Point> sourcePoint = {},
                        std::optional<Point> destPoint = {}, Value data = {})
        : Event(type), sceneObj(sceneObj), sourcePoint(sourcePoint), destPoint(destPoint), data(std::move(data))
    {
    }

    ISceneObj* sceneObj;
    std::optional<Point> sourcePoint;
    std::optional<Point> destPoint;
    Value data;
};

// The size of a scene's map, as its module tells it.
class IMapData : public Dispatcher {
public:
    virtual int getWidth() const = 0;
    virtual int getHeight() const = 0;
    virtual void dispatchRender() = 0;
};

// A scene draws nothing and keeps no list of its objects. It announces every change, and its renderers have acted by
// the time the call returns.
class IScene : public Dispatcher, public virtual IDispose {
public:
    // Announces MOVE_CHILD, also when the position stays the same.
    virtual void move(ISceneObj* object, Point to) = 0;
    // Takes the object out of the scene that it is in, even if that is this one, and adds it here.
    virtual ISceneObj* addChild(ISceneObj* object) = 0;
    // Does nothing for an object that isn't in this scene.
    virtual void removeChild(ISceneObj* object) = 0;
    virtual IViewPort* getViewPort() const = 0;

    // These put a display object on one of the viewport's layers. To remove it, take it out of its parent.
    virtual void addBottomEffect(DisplayObject* display) = 0;
    virtual void addEffect(DisplayObject* display) = 0;
    virtual void addToMap(DisplayObject* display) = 0;
    virtual void addToFogMap(DisplayObject* display) = 0;
    virtual void addControl(DisplayObject* display) = 0;

    virtual int width() const = 0;
    virtual int height() const = 0;
    virtual IMapData* mapData() const = 0;
    // Returns the objects in a cell. Scenes that don't keep their objects by cell return none.
    virtual std::vector<ISceneObj*> getSceneObjsByPos(int row, int col) const = 0;
};

class BaseScene : public IScene {
public:
    BaseScene(Ref<IMapData> mapData, Ref<IViewPort> viewport);
    ~BaseScene() override;
    // Lets go of map data and viewport. The module disposes of objects, maps and renderers.
    void dispose() override;

    void move(ISceneObj* object, Point to) override;
    ISceneObj* addChild(ISceneObj* object) override { return toAddChild(object); }
    void removeChild(ISceneObj* object) override { toRemoveChild(object); }
    IViewPort* getViewPort() const override { return viewport_.get(); }

    void addBottomEffect(DisplayObject* display) override { show(SceneEvent::ADD_BOTTOM_EFFECT, display); }
    void addEffect(DisplayObject* display) override { show(SceneEvent::ADD_EFFECT, display); }
    void addToMap(DisplayObject* display) override { show(SceneEvent::ADD_TOMAP, display); }
    void addToFogMap(DisplayObject* display) override { show(SceneEvent::ADD_TO_FOGMAP, display); }
    void addControl(DisplayObject* display) override { show(SceneEvent::ADD_CONTROL, display); }

    int width() const override { return mapData_ ? mapData_->getWidth() : 0; }
    int height() const override { return mapData_ ? mapData_->getHeight() : 0; }
    IMapData* mapData() const override { return mapData_.get(); }
    std::vector<ISceneObj*> getSceneObjsByPos(int, int) const override { return {}; }

protected:
    virtual ISceneObj* toAddChild(ISceneObj* object, bool dispatch = true);
    virtual void toRemoveChild(ISceneObj* object, bool dispatch = true);

private:
    void show(EventType type, DisplayObject* display);

    Ref<IMapData> mapData_;
    Ref<IViewPort> viewport_;
};

// A scene with the maps that its map renderer draws. It neither makes nor clears them.
class BaseMapScene : public BaseScene {
public:
    BaseMapScene(Ref<IMapData> mapData, Ref<IViewPort> viewport);
    ~BaseMapScene() override;

    BaseMap* getMap() const { return map_.get(); }
    void setMap(Ref<BaseMap> map);
    BaseBackGroundMap* getBackGroundMap() const { return background_.get(); }
    void setBackGroundMap(Ref<BaseBackGroundMap> map);
    bool hasBackGroundMap() const { return getBackGroundMap() != nullptr; }
    BaseFogMap* getFogMap() const { return fog_.get(); }
    void setFogMap(Ref<BaseFogMap> map);
    bool hasFogMap() const { return getFogMap() != nullptr; }
    // A rectangle for the module's own use.
    const Rect& getRect() const { return rect_; }
    void setRect(const Rect& rect) { rect_ = rect; }

private:
    Ref<BaseMap> map_;
    Ref<BaseBackGroundMap> background_;
    Ref<BaseFogMap> fog_;
    Rect rect_;
};
