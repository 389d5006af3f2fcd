#pragma once

#include "game/core/bus/DataEvent.h"

// What the frame of the core needs of the player's guild.
class IClubMainInfo : public Model {
public:
    int advertiseNum = 0; // advertisements sent today
};
