#pragma once

#include "game/common/game.h"

// A panel on the display list. Announces its closing with "close".
struct IPanel : IDispose {
    // What it does when Esc reaches it.
    virtual void doEscHandler() = 0;
    virtual void disposeWithEffect(bool toItsIcon = true) = 0;
};
