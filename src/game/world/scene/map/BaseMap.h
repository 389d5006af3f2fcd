#pragma once

#include "game/core/clock/ITick.h"
#include "game/world/scene/render/SceneConfig.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

#include <deque>
#include <map>
#include <set>

// Asks the module of a tile map for the tile at `row` and `col`.
class MapEvent : public Event {
public:
    static constexpr std::string_view NEED_DATA = "needData";

    MapEvent(EventType type, int row, int col) : Event(type), row(row), col(col) {}
    int row;
    int col;
};

// One picture layer of a map, in tiles of 512 pixels. It loads nothing itself: on the frame clock it asks for one
// missing tile each tick, and its module answers with addTileBitmap(). Until then the preview is shown.
class BaseMap : public Dispatcher, public ITick {
public:
    // Puts the cells in view into the container, and takes out those that have left the view. Does nothing while the
    // same container still holds all cells in view.
    virtual void fillRect(Container& container, const Rect& maxRect, const Rect& viewRect);
    void update(int times, double dt) override;
    // Call this once for each map. The scales are the map's size divided by the preview's; until clear(), those of a
    // second call are multiplied with the first ones.
    void setThumbnail(Ref<Bitmap> preview, double xscale, double yscale);
    // Returns a shape with the cell's part of the preview. The shape is black when there is no preview.
    Shape* getThumbObj(int row, int col);
    virtual void addTileBitmap(int row, int col, Ref<BitmapView> tile);
    // Returns a picture of the map from the corner of `viewRect` on, as large as the largest view of a battle and black
    // where a tile is missing. The caller owns the picture.
    Ref<Bitmap> takeSnapShotBMD(const Rect& viewRect) const;
    // Forgets all of the map but its preview.
    virtual void clear();

protected:
    struct Cell {
        Ref<BitmapView> tile;
        Ref<Shape> placeholder;
    };

    // Puts the tile in the place of an earlier tile, but not yet in that of the placeholder.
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

// The ground of a battle. Once all tiles in view have arrived, it shows them together and announces "complete". Tiles
// that come before fillRect() or after clear() are ignored.
class BattleMap : public BaseMap {
public:
    // Milliseconds. Nobody reports a tile that fails to load, so after this time without a new tile the battle does
    // without the missing ones.
    static constexpr int patience = 8000;

    void fillRect(Container& container, const Rect& maxRect, const Rect& viewRect) override;
    void update(int times, double dt) override;
    // A tile of 1 × 1 pixel means that the cell has no picture.
    void addTileBitmap(int row, int col, Ref<BitmapView> tile) override;
    void clear() override;

private:
    void complete();

    bool cleared_ = true;
    bool waiting_ = false; // "complete" is still to be announced
    double waited_ = 0;
    std::set<MapCell> pending_;
    std::set<MapCell> without_; // not to be waited for again
};
