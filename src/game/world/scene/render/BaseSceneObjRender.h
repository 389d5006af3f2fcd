#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/scene/render/BaseRender.h"

#include <map>

namespace rt {
class Timer;
}

// Comparisons return a number above 0 when `a` is drawn in front of `b`. move() brings the children of a cell into that
// order.

// Sorts by layer type, then y, then object id.
namespace SceneObjSort {

int sortFun(const DisplayObject* a, const DisplayObject* b);
void move(Container* cell);

} // namespace SceneObjSort

namespace BattleSceneObjSort {

// Whatever isn't a fighter lies above all fighters.
int sort1(const DisplayObject* a, const DisplayObject* b);
// Compares fighters by y, but an attacker is in front of fighters of the other side.
int sortFun(const DisplayObject* a, const DisplayObject* b);
void move(Container* cell);

} // namespace BattleSceneObjSort

// Keeps the objects of a scene in cells of 500 × 300. Only the cells in view are on the display, so what stands in the
// others costs no drawing.
class BaseSceneObjRender : public BaseRender, public ITick {
public:
    BaseSceneObjRender(Ref<IScene> scene, Ref<ICamera> camera, Ref<IViewPort> viewPort);
    ~BaseSceneObjRender() override;
    void init() override;

    // Does nothing until the view has moved more than 50 pixels, or changed its size.
    void render() override;
    // Every fifth call sorts the cells in which something has come or moved.
    void update(int times, double dt) override;
    // Returns the front one of all objects that say they are under the pointer, or nullptr.
    virtual ISceneObj* getMouseOverObject();

    // Returns the container of a cell, which is made if it isn't there.
    Container* getContainer(int row, int col) { return cellAt({row, col}).box.get(); }
    // Returns the cells to show, in drawing order: those in view, and those around it that hold an object which reaches
    // beyond its cell.
    virtual std::vector<MapCell> getViewTiles(const Rect& maxRect, const Rect& viewRect, int tileWidth,
                                              int tileHeight) const;

protected:
    struct Cell {
        Ref<Container> box;
        bool unsorted = false;
    };

    Cell& cellAt(MapCell at);
    void sortSoon(Cell& cell);
    // Returns the topmost object of the cell that is under the pointer, or nullptr.
    ISceneObj* pick(MapCell at) const;

    virtual MapCell cellOf(Point scenePos) const;
    virtual void objectMoved(SceneEvent& event);
    virtual void sort(Container& cell) { SceneObjSort::move(&cell); }

private:
    void objectAdded(SceneEvent& event);
    void objectRemoved(SceneEvent& event);
    void displayAdded(SceneEvent& event);
    bool reachesOut(MapCell at) const;
    void placeCells(const Rect& view);
    void enterCell(ISceneObj& object, MapCell at);
    void detachLeftCells();

    Ref<Container> layer_;
    std::map<MapCell, Cell> cells_;
    std::vector<Cell*> unsorted_;
    // The cells on the display: first those in view, then those that have left the view and wait for the timer to
    // remove them.
    std::vector<Container*> attached_;
    size_t inView_ = 0;
    std::optional<Rect> placedFor_;
    Ref<Timer> detachTimer_;
    int ticks_ = 0;
};

// All fighters stand in one cell, and are sorted only when one comes or the battle asks with UPDATE_DEPTH.
class BattleSceneObjRender : public BaseSceneObjRender {
public:
    using BaseSceneObjRender::BaseSceneObjRender;
    void init() override;
    ISceneObj* getMouseOverObject() override { return pick({}); }
    // Returns the one cell of the fighters, wherever the view is.
    std::vector<MapCell> getViewTiles(const Rect&, const Rect&, int, int) const override { return {MapCell{}}; }

protected:
    MapCell cellOf(Point) const override { return {}; }
    void objectMoved(SceneEvent& event) override;
    void sort(Container& cell) override { BattleSceneObjSort::move(&cell); }

private:
    void depthChanged() { sortSoon(cellAt({})); }
};
