#pragma once

#include "game/core/bus/DataEvent.h"

// What the frame of the core needs of the challenge tower.
class ITowerInfo : public Model {
public:
    virtual bool ableToEnterSkyPalace() const = 0;
    virtual int restResetNum() const = 0; // today

    int maxPassFloorID = -1; // the highest floor ever passed
};
