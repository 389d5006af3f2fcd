/*
 * Turns a view in map pixels into the range of grid cells that it touches.
 */
#include "game/world/scene/render/SceneConfig.h"

#include "runtime/base/numbers.h"

MapCellRange MapCellRange::inView(const Rect& maxRect, const Rect& viewRect, int width, int height)
{
    const Rect view = viewRect.moved(-maxRect.x, -maxRect.y);
    // A view from x 250 to 1250 over cells 500 wide gives columns 0 to 2, as endCol is ceil(2.5) =
    // 3.
    return {.startRow = std::max(toInt32(view.y / height), 0),
            .startCol = std::max(toInt32(view.x / width), 0),
            .endRow = toInt32(std::ceil(view.bottom() / height)),
            .endCol = toInt32(std::ceil(view.right() / width))};
}
