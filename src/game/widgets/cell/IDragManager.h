#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// Drag and drop of cells, by dragging or by clicking.
class IDragManager : public Object {
public:
    virtual void setup(Container& dragLayer) = 0;
};
