#pragma once

#include "game/core/bus/DataEvent.h"

// The battlefield that the player has entered.
class BattleFieldInfo : public Model {
public:
    bool isMixPlatform = false; // players of several operators meet in it
};
