#pragma once

#include "game/core/common/game.h"

// The one tooltip on the screen.
class ITips : public Object {
public:
    // What kind of thing `info` is decides how its tip looks; a text is marked up. `infoX` is a second one to compare
    // it with. The tip keeps clear of `area`, which is in the stage's coordinates.
    virtual void show(const Value& info, const Value& infoX, const Rect& area, const Value& data = {},
                      int forceWidth = -1) = 0;
    virtual void hide() = 0;
};
