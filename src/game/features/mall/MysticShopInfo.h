#pragma once

#include "game/core/bus/DataEvent.h"

// The state of the mystic shop.
class MysticShopInfo : public Model {
public:
    int freeRefeshTime = 0; // free refreshes left
};
