#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace ui {

namespace LayOutUtils {
// Adds the objects to the parent in a row, `grapX` apart. The row's middle is that of `pWidth`, or of the parent's own
// width when `pWidth` isn't above 0.
void layOutCenterChild(Container* parent, const std::vector<Ref<DisplayObject>>& childArr, int grapX, int posY = 0,
                       int pWidth = 0);
} // namespace LayOutUtils

namespace DisposeUtil {
// Empties the container, and disposes what can be disposed.
void dispose(Container& container);
} // namespace DisposeUtil

// Moves the object to the middle of `area`, on whole pixels. `area` is in the coordinates of the object's parent.
void centreIn(DisplayObject& object, const Rect& area);

// Disposes the part if it is there, and lets go of it.
template <class T> void disposePart(Ref<T>& part)
{
    if (const auto gone = std::exchange(part, nullptr)) gone->dispose();
}

} // namespace ui
