#pragma once

#include "game/world/scene/FogData.h"
#include "game/world/scene/map/BaseMap.h"

// What the player has uncovered of a map, in cells of 128 pixels with four corners each. Every change is reported to
// the server.
class FogMapTileListData : public Object {
public:
    // Takes the map's size in pixels, and covers the whole map with fog again.
    void setMapSize(double width, double height);
    // Takes what the server remembers of the map. Cells outside the map are ignored.
    void setTileData(const std::vector<Ref<FogData>>& records);
    // These uncover what lies around that pixel.
    void initViewRect(int x, int y) { moveViewRect(x, y); }
    void moveViewRect(int x, int y);
    // Returns the sum of the cell's uncovered corners: 0 to 15, unless the server's record was bad.
    int getTileIndex(int row, int col) const;

private:
    MapCellRange map_;
    std::map<MapCell, std::array<int, 4>> corners_; // only of cells that have been touched
    Point last_{-1, -1};
};

// Draws the fog in view. Each cell shows the piece of the atlas that its tile index names.
class BaseFogMap : public BaseMap {
public:
    void setFogListData(Ref<FogMapTileListData> grid) { grid_ = std::move(grid); }
    // The atlas has 4 × 4 pieces, column by column. Fog is drawn from the next render() on.
    void setFogBitmapData(const Ref<Bitmap>& atlas);
    void fillRect(Container& container, const Rect& maxRect, const Rect& viewRect) override;
    void clear() override;

private:
    Bitmap* pieceAt(MapCell at) const;

    Ref<FogMapTileListData> grid_;
    std::array<Ref<Bitmap>, 16> pieces_; // none for a piece that is fully transparent
    std::map<MapCell, Ref<BitmapView>> views_;
};
