#pragma once

#include "game/common/game.h"

// Captions that tell the story at the edge of the screen.
class IBelowPrompt : public Object {
public:
    virtual void firstEnterMap(int mapId) = 0;
};
