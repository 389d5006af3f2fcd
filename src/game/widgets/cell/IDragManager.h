#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

struct IDragable;

// Drag and drop of cells, by dragging or by clicking. Every drag that has shown a picture ends with "dragComplete" on
// the bus.
class IDragManager : public Object {
public:
    virtual void setup(Container& dragLayer) = 0;
    // Call this from the source's own pointer handler. A drag that is still running ends with the action NONE.
    // `proxyEnable`: the dragged picture takes the pointer.
    // `showFast`: the picture shows at once, before any movement. Counts only for drags by clicking.
    // `showCursor`: the cursor stays visible. Counts only for drags by dragging.
    virtual bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false,
                           bool showCursor = true) = 0;
    // Ends the drag with the action that it has so far, and tells the source.
    virtual void acceptDrag() = 0;
    // Places the dragged picture on the pointer again. Call this after the size of the picture has changed.
    virtual void adjustDragPos() = 0;
};
