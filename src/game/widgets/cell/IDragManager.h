#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

struct IDragable;

// Drag and drop of cells, by dragging or by clicking. Every drag that has shown a picture ends with "dragComplete" on
// the bus.
class IDragManager : public Object {
public:
    virtual void setup(Container& dragLayer) = 0;
    // From the source's own pointer handler; a drag that is still running ends with NONE. `proxyEnable`: the picture
    // takes the pointer. `showFast`: by clicking, it shows at once. `showCursor`: by dragging, the cursor stays.
    virtual bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false,
                           bool showCursor = true) = 0;
    // Ends the drag as it stands, and tells the source.
    virtual void acceptDrag() = 0;
    // For a picture whose size has changed meanwhile.
    virtual void adjustDragPos() = 0;
};
