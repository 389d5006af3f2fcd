#pragma once

#include "game/core/common/game.h"

#include <array>

// In map pixels.
namespace SceneConfig {

inline constexpr int TILE_SIZE = 512;
inline constexpr int FOG_TILE_SIZE = 128;
// The size of a cell of scene objects. The server uses the same cells.
inline constexpr int BROST_WIDTH = 500;
inline constexpr int BROST_HEIGHT = 300;

} // namespace SceneConfig

// The layers of a viewport, from the bottom up.
namespace LayerIndex {

enum : int {
    BACKGROUND_MAPLAYER,
    MAPLAYER,
    GREYLAYER, // only modules use it
    BOTTOM_LAYER,
    SCENEOBJLAYER,
    CONTROLLER,
    EFFECTLAYER,
    FOG_MAP_LAYER
};

constexpr std::array<int, 8> getLayers()
{
    return {BACKGROUND_MAPLAYER, MAPLAYER,   GREYLAYER,   BOTTOM_LAYER,
            SCENEOBJLAYER,       CONTROLLER, EFFECTLAYER, FOG_MAP_LAYER};
}
// Which take the pointer themselves, and which let their children take it.
constexpr std::array<bool, 8> getMouseEnableds()
{
    return {true, true, false, false, false, false, false, false};
}
constexpr std::array<bool, 8> getMouseChildrens()
{
    return {false, false, false, false, true, true, false, false};
}

} // namespace LayerIndex

// A tile, a cell of fog or a cell of objects; ordered row by row.
struct MapCell {
    int row = 0;
    int col = 0;

    bool operator==(const MapCell&) const = default;
    bool operator<(const MapCell& other) const { return row != other.row ? row < other.row : col < other.col; }
};

// Rows and columns from the start ones up to, but without, the end ones.
struct MapCellRange {
    int startRow = 0;
    int startCol = 0;
    int endRow = 0;
    int endCol = 0;

    // Returns the cells of that size which the view touches. Cells left of the map or above it are never among them.
    static MapCellRange inView(const Rect& maxRect, const Rect& viewRect, int width, int height);
    // All cells of that size in a map.
    static MapCellRange ofMap(double mapWidth, double mapHeight, int width, int height)
    {
        return inView({}, {0, 0, mapWidth, mapHeight}, width, height);
    }

    bool holds(MapCell cell) const
    {
        return cell.row >= startRow && cell.row < endRow && cell.col >= startCol && cell.col < endCol;
    }
    // Calls `visit` for each cell, row by row.
    template <class Visit> void each(Visit visit) const
    {
        for (int row = startRow; row < endRow; ++row)
            for (int col = startCol; col < endCol; ++col) visit(MapCell{row, col});
    }
};

// One rectangle that several owners see changing.
class SharedRect final : public Object {
public:
    explicit SharedRect(const Rect& rect = {}) : rect(rect) {}
    Rect rect;
};
