#include "findPath.h"

#include "game/core/app/CommonConfig.h"
#include "game/world/scene/map/SceneMapInfo.h"
#include "game/world/scene/render/SceneConfig.h"
#include "runtime/base/numbers.h"

#include <map>
#include <queue>

namespace {

constexpr int cellSize = CommonConfig::GRID_SIZE;

bool isFree(const SceneMapInfo& map, Point at)
{
    return at.x >= 0 && at.y >= 0 && map.isCanMove(toInt32(at.x), toInt32(at.y));
}

// Tells whether one can walk straight from one point to the other. Some room on both sides has to be free too, because
// a walk moves by whole pixels and strays from its line.
bool isClear(const SceneMapInfo& map, Point from, Point to)
{
    constexpr double room = 3;
    const double length = (to - from).length();
    for (int step = 2; (step + 1) * room < length; ++step) {
        const Point at = from + (to - from) * (step * room / length);
        for (const Point beside : {Point{room, room}, Point{room, -room}})
            if (!isFree(map, at + beside) || !isFree(map, at - beside)) return false;
    }
    return true;
}

MapCell cellOf(Point at)
{
    return {toInt32(at.y / cellSize), toInt32(at.x / cellSize)};
}

Point middleOf(MapCell cell)
{
    return Point{cell.col + 0.5, cell.row + 0.5} * cellSize;
}

// Returns the middles of the cells on the shortest way, without the cell at the start.
WalkPath searchCells(const SceneMapInfo& map, Point from, Point goal, double reach)
{
    struct Step {
        double estimate; // length of the whole way
        double walked;
        MapCell cell;
        MapCell before;

        bool operator<(const Step& other) const { return estimate > other.estimate; }
    };
    const auto left = [goal](MapCell cell) { return (goal - middleOf(cell)).length(); };

    const MapCell start = cellOf(from);
    MapCell nearest = start;
    std::map<MapCell, MapCell> cameFrom;
    std::priority_queue<Step> open;
    for (open.push({0, 0, start, start}); !open.empty();) {
        const Step step = open.top();
        open.pop();
        if (!cameFrom.emplace(step.cell, step.before).second) continue;
        const bool there = step.cell == cellOf(goal) || left(step.cell) <= reach;
        if (there || left(step.cell) < left(nearest)) nearest = step.cell;
        if (there) break;

        const int row = step.cell.row;
        const int col = step.cell.col;
        MapCellRange{row - 1, col - 1, row + 2, col + 2}.each([&](MapCell next) {
            // A diagonal step needs both cells beside it free, so that no corner is cut.
            for (const MapCell touched : {next, MapCell{row, next.col}, MapCell{next.row, col}})
                if (touched != step.cell && !isFree(map, middleOf(touched))) return;
            const double walked = step.walked + (middleOf(next) - middleOf(step.cell)).length();
            if (!cameFrom.contains(next)) open.push({walked + left(next), walked, next, step.cell});
        });
    }
    WalkPath cells;
    for (MapCell cell = nearest; cell != start; cell = cameFrom[cell]) cells.push_back(middleOf(cell));
    std::ranges::reverse(cells);
    return cells;
}

} // namespace

WalkPath findPath(const SceneMapInfo& map, Point from, Point goal, double reach)
{
    if ((goal - from).length() <= reach) return {};
    WalkPath cells = searchCells(map, from, goal, reach);
    if (isFree(map, goal) && cellOf(cells.empty() ? from : cells.back()) == cellOf(goal)) cells.push_back(goal);

    // Drops the waypoints that a straight walk can skip.
    WalkPath path;
    for (size_t i = 0; i < cells.size(); ++i)
        if (i + 1 == cells.size() || !isClear(map, path.empty() ? from : path.back(), cells[i + 1]))
            path.push_back(cells[i]);
    return path;
}
