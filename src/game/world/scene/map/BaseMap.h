#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/scene/render/SceneConfig.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

#include <deque>
#include <map>
#include <set>

// A tile map wants a tile.
class MapEvent : public Event {
public:
    static constexpr std::string_view NEED_DATA = "needData";

    MapEvent(EventType type, int row, int col) : Event(type), row(row), col(col) {}
    int row;
    int col;
};

// One picture layer of a map, in tiles of 512 pixels. It loads nothing: on the frame clock it asks for one missing tile
// each tick, its module answers with addTileBitmap(), and meanwhile the preview stands in.
class BaseMap : public Dispatcher, public ITick {
public:
    // Puts the cells in view into the container, and takes out those that have left it; but only for another container,
    // or once the view has left the cells that are there.
    virtual void fillRect(Container& container, const Rect& maxRect, const Rect& viewRect);
    void update(int times, double dt) override;
    // Once for each map: the scales are map size over preview size, and multiply until clear().
    void setThumbnail(Ref<Bitmap> preview, double xscale, double yscale);
    // The cell's part of the preview; black without one.
    Shape* getThumbObj(int row, int col);
    virtual void addTileBitmap(int row, int col, Ref<BitmapView> tile);
    // The largest view of a battle, from the view's corner on; black where a tile is missing. The caller owns it.
    Ref<Bitmap> takeSnapShotBMD(const Rect& viewRect) const;
    // Forgets all of the map but its preview.
    virtual void clear();

protected:
    struct Cell {
        Ref<BitmapView> tile;
        Ref<Shape> placeholder;
    };

    // Takes the place of an earlier tile, but not yet that of the placeholder.
    Cell& keep(MapCell at, Ref<BitmapView> tile);
    const BitmapView* tileAt(MapCell at) const;

    std::map<MapCell, Cell> cells_;
    MapCellRange inView_;

private:
    void drawPlaceholder(Shape& shape) const;

    Weak<Container> filled_;
    std::deque<MapCell> wanted_;
    Ref<Bitmap> preview_;
    Matrix previewScale_;
};

// The far layer, which scrolls at half the speed.
class BaseBackGroundMap : public BaseMap {};

// The ground of a battle. It shows its tiles all at once when those in view are in, and announces "complete". Tiles are
// taken only between a fill and clear().
class BattleMap : public BaseMap {
public:
    // A tile that fails is never reported: after so many milliseconds without any, the battle does without the rest.
    static constexpr int patience = 8000;

    void fillRect(Container& container, const Rect& maxRect, const Rect& viewRect) override;
    void update(int times, double dt) override;
    // One of 1 × 1 pixel says that the cell has none.
    void addTileBitmap(int row, int col, Ref<BitmapView> tile) override;
    void clear() override;

private:
    void complete();

    bool cleared_ = true;
    bool waiting_ = false; // "complete" is owed
    double waited_ = 0;
    std::set<MapCell> pending_;
    std::set<MapCell> without_; // not to be waited for again
};
