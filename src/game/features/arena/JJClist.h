#pragma once

#include "game/core/bus/DataEvent.h"

// The player's state in the single arena.
class JJClist : public Model {
public:
    static JJClist& inst();

    int _restChallengeNum = 0; // challenges left today
};
