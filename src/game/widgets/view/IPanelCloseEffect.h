#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"

// The animation of a closing panel.
class IPanelCloseEffect : public Object {
public:
    virtual void play(DisplayObject& panel, bool toItsIcon) = 0;
};
