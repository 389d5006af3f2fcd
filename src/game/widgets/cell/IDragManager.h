#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

struct IDragable;

// Moves the contents of cells, either by dragging or by a click on the source and another on the target. Every drag
// that has shown a picture ends with CommonModuleEvent::DRAG_COMPLETE on the bus.
class IDragManager : public Object {
public:
    virtual void setup(Container& dragLayer) = 0;
    // Call this from the source's own pointer handler. A drag that is still running ends with the action NONE.
    // `proxyEnable`: the dragged picture takes the pointer.
    // `showFast`: the picture shows at once, before any movement. Only ClickDragManager looks at it.
    // `showCursor`: the cursor stays visible. ClickDragManager never hides it.
    virtual bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false,
                           bool showCursor = true) = 0;
    // Ends the drag without asking a target; the source gets the action UNDRAG. Does nothing while no dragged picture
    // shows.
    virtual void acceptDrag() = 0;
    // Places the dragged picture on the pointer again. Call this after the size of the picture has changed.
    virtual void adjustDragPos() = 0;
};
