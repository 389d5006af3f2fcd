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
    // With `sceneObj`; a move also with both points.
    static constexpr std::string_view ADD_CHILD = "addChild";
    static constexpr std::string_view REMOVE_CHILD = "removeChild";
    static constexpr std::string_view MOVE_CHILD = "moveChild";
    // With a display object in `data`.
    static constexpr std::string_view ADD_TOMAP = "addToMap";
    static constexpr std::string_view ADD_TO_FOGMAP = "addToFogMap";
    static constexpr std::string_view ADD_BOTTOM_EFFECT = "addBottomEffect";
    static constexpr std::string_view ADD_EFFECT = "addEffect";
    static constexpr std::string_view ADD_CONTROL = "addControl";
    // From the battle module: its fighters are to be sorted again.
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

// Draws nothing and keeps no list: it announces every change, and its renderers have acted when a call returns.
class IScene : public Dispatcher, public virtual IDispose {
public:
    // Announced also when the position stays.
    virtual void move(ISceneObj* object, Point to) = 0;
    // The object leaves the scene that it is in, this one too.
    virtual ISceneObj* addChild(ISceneObj* object) = 0;
    // A stranger is left alone.
    virtual void removeChild(ISceneObj* object) = 0;
    virtual IViewPort* getViewPort() const = 0;

    // Who is done with one of these takes it out of its parent.
    virtual void addBottomEffect(DisplayObject* display) = 0;
    virtual void addEffect(DisplayObject* display) = 0;
    virtual void addToMap(DisplayObject* display) = 0;
    virtual void addToFogMap(DisplayObject* display) = 0;
    virtual void addControl(DisplayObject* display) = 0;

    virtual int width() const = 0;
    virtual int height() const = 0;
    virtual IMapData* mapData() const = 0;
    // For kinds that keep their objects by cell.
    virtual std::vector<ISceneObj*> getSceneObjsByPos(int row, int col) const = 0;
};

class BaseScene : public IScene {
public:
    BaseScene(Ref<IMapData> mapData, Ref<IViewPort> viewport);
    ~BaseScene() override;
    // Lets go of map data and viewport. Objects, maps and renderers are the module's to dispose.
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
    // The module's own.
    const Rect& getRect() const { return rect_; }
    void setRect(const Rect& rect) { rect_ = rect; }

private:
    Ref<BaseMap> map_;
    Ref<BaseBackGroundMap> background_;
    Ref<BaseFogMap> fog_;
    Rect rect_;
};
