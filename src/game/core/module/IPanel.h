#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

// A panel on the display list. Announces its closing with "close".
struct IPanel : virtual IDispose {
    virtual void doEscHandler() = 0;
    virtual void disposeWithEffect(bool toItsIcon = true) = 0;
    // Called when a panel that excludes this one is about to be shown.
    virtual void close() { dispose(); }
    // Width and height that count when panels are placed.
    virtual Point layoutSize()
    {
        const auto* shown = cast<DisplayObject>(this);
        return {shown->width(), shown->height()};
    }
};
