#pragma once

#include "game/common/game.h"

// Turns clips into bitmap movies.
class IMovieManager : public Object {
public:
    // Default frame period in milliseconds.
    virtual void setup(int tick = 40) = 0;
};
