/*
 * Records which corners of each fog cell are uncovered, and draws the cells in view from an atlas.
 * moveViewRect() marks corners and sends off the cells that changed. getTileIndex() adds up a
 * cell's corner values, and the sum picks the piece that fillRect() shows. setMapSize() has to
 * come before setTileData() and the first move, because cells outside the map are skipped and a
 * new size clears all corners.
 */
#include "game/world/scene/map/BaseFogMap.h"

#include "game/core/app/GlobalData.h"
#include "game/core/net/messages/MapMessages.h"
#include "runtime/base/numbers.h"

#include <numeric>

using SceneConfig::FOG_TILE_SIZE;

namespace {

// The four cells around a point of the grid, with the corner of each that lies at this point. They are in the order of
// the report.
struct Corner {
    int rows;
    int cols;
    size_t slot;
    int value;
};
// The slots run top left, bottom left, top right, bottom right, with the values 2, 8, 1 and 4. A
// cell whose left half is uncovered has the sum 2 + 8 = 10, and a fully uncovered one has 15.
constexpr Corner cornersOfPoint[] = {{-1, -1, 3, 4}, {-1, 0, 1, 8}, {0, 0, 0, 2}, {0, -1, 2, 1}};

// How far the player sees to each side, in points of the grid.
constexpr int sight = 2;

// Rounding down keeps pixels above or left of the map out of cell 0: pixel -1 gives cell -1, where
// an integer division would give 0.
int cellOfPixel(int pixel)
{
    return toInt32(std::floor(1.0 * pixel / FOG_TILE_SIZE));
}

FogData& recordOf(std::vector<Ref<FogData>>& report, MapCell at)
{
    for (const auto& record : report)
        if (record->xIndex == at.col && record->yIndex == at.row) return *record;
    auto& record = *report.emplace_back(create<FogData>());
    record.xIndex = at.col;
    record.yIndex = at.row;
    return record;
}

} // namespace

void FogMapTileListData::setMapSize(double width, double height)
{
    map_ = MapCellRange::ofMap(width, height, FOG_TILE_SIZE, FOG_TILE_SIZE);
    corners_.clear();
}

void FogMapTileListData::setTileData(const std::vector<Ref<FogData>>& records)
{
    for (const auto& record : records)
        if (const MapCell at{record->yIndex, record->xIndex}; map_.holds(at)) corners_[at] = record->fogData;
}

void FogMapTileListData::moveViewRect(int x, int y)
{
    const Point here{1.0 * x, 1.0 * y};
    if (std::exchange(last_, here) == here) return;

    std::vector<Ref<FogData>> report;
    const auto uncover = [&](MapCell point) {
        for (const auto& [rows, cols, slot, value] : cornersOfPoint) {
            const MapCell at{point.row + rows, point.col + cols};
            if (!map_.holds(at)) continue;
            auto& corners = corners_[at];
            if (corners[slot] == value) continue;
            corners[slot] = value;
            // Neighbouring points touch the same cell, which still gets a single record. Each
            // further corner overwrites that record with the fuller state.
            recordOf(report, at).fogData = corners;
        }
    };
    // A square without its corners, around the bottom right corner of the player's cell.
    const MapCell centre{cellOfPixel(y) + 1, cellOfPixel(x) + 1};
    // For x = 300, y = 100 the centre is row 0 + 1 = 1, column 2 + 1 = 3. The loops then uncover
    // 25 - 4 = 21 points, in rows -1 to 3 and columns 1 to 5.
    for (int across = -sight; across <= sight; ++across)
        for (int down = -sight; down <= sight; ++down)
            if (std::abs(across) < sight || std::abs(down) < sight) uncover({centre.row + down, centre.col + across});
    SendFogmapDataHandler::sendFogMapData(game().currentMapId(), report);
}

int FogMapTileListData::getTileIndex(int row, int col) const
{
    const auto found = corners_.find({row, col});
    return found == corners_.end() ? 0 : std::accumulate(found->second.begin(), found->second.end(), 0);
}

void BaseFogMap::setFogBitmapData(const Ref<Bitmap>& atlas)
{
    constexpr int side = 4;
    pieces_ = {};
    if (!atlas) return;
    const double width = std::floor(1.0 * atlas->width() / side);
    const double height = std::floor(1.0 * atlas->height() / side);
    auto piece = pieces_.begin();
    for (int col = 0; col < side; ++col)
        for (int row = 0; row < side; ++row, ++piece) {
            // The piece's index is col * 4 + row, so the sum 10 shows the piece in column 2, row
            // 2.
            auto cut = atlas->part({col * width, row * height, width, height});
            if (cut && !cut->visibleBounds().empty()) *piece = std::move(cut);
        }
}

Bitmap* BaseFogMap::pieceAt(MapCell at) const
{
    if (!grid_) return nullptr;
    // A negative sum becomes a huge index, so the check below turns it away together with sums
    // above 15.
    const auto index = static_cast<size_t>(grid_->getTileIndex(at.row, at.col));
    return index < pieces_.size() ? pieces_[index].get() : nullptr;
}

// A cell keeps its view while it is seen, so that only the cells which have changed are drawn anew.
void BaseFogMap::fillRect(Container& container, const Rect& maxRect, const Rect& viewRect)
{
    const auto seen = MapCellRange::inView(maxRect, viewRect, FOG_TILE_SIZE, FOG_TILE_SIZE);
    std::erase_if(views_, [&](const auto& cell) {
        if (seen.holds(cell.first)) return false;
        cell.second->removeFromParent();
        return true;
    });
    seen.each([&](MapCell at) {
        auto& view = views_[at];
        if (!view) {
            view = create<BitmapView>();
            view->move(1.0 * at.col * FOG_TILE_SIZE, 1.0 * at.row * FOG_TILE_SIZE);
        }
        if (Bitmap* piece = pieceAt(at); piece != view->bitmap()) view->setBitmap(piece);
        if (view->parent() != &container) container.add(view);
    });
}

void BaseFogMap::clear()
{
    // The grid of uncovered corners is kept, so a new atlas is enough to show the fog again.
    BaseMap::clear();
    for (const auto& [at, view] : std::exchange(views_, {})) view->removeFromParent();
    pieces_ = {};
}
