#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace ui {

namespace LayOutUtils {
// Adds the objects in a row, `grapX` apart, around the middle of `pWidth`, or without one of the parent's width.
void layOutCenterChild(Container* parent, const std::vector<Ref<DisplayObject>>& childArr, int grapX, int posY = 0,
                       int pWidth = 0);
} // namespace LayOutUtils

namespace DisposeUtil {
// Empties the container, and disposes what can be disposed.
void dispose(Container& container);
} // namespace DisposeUtil

// In the middle of that area of its parent, on whole pixels.
void centreIn(DisplayObject& object, const Rect& area);

// Disposes the part if it is there, and lets go of it.
template <class T> void disposePart(Ref<T>& part)
{
    if (const auto gone = std::exchange(part, nullptr)) gone->dispose();
}

} // namespace ui
