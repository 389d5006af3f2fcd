#pragma once

#include "game/core/common/game.h"

struct IDragable;

// The menu of an item in the bag or on the role sheet.
class ItemUseTip {
public:
    static ItemUseTip& getInstance();

    // At that point of the tip layer.
    void show(IDragable& cell, Point pos);
};
