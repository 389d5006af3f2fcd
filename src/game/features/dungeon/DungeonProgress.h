#pragma once

#include "game/core/common/game.h"

// How far the player has come in a dungeon for one.
struct SingleDupItem {
    enum : int { OPEN = 1, FINISH = 2, NOT_OPEN = 3 };

    bool isOpen() const { return state == OPEN || state == FINISH; }

    int dupId = 0;
    int star = 0;
    int state = 0;
    int enterTimes = 0;
};

class SingleDupItemList : public Object {
public:
    const SingleDupItem* getSingleDup(int dupId) const;
};

// The dungeons for teams that the player has passed.
class MultiDups : public Object {
public:
    // A harder grade opens when the one below it is passed.
    bool isOpen(int dupId) const;

    std::vector<int> ids;
};
