#pragma once

#include "game/common/game.h"

// What the frame of the core needs of the logged-in player.
class ISelfPlayer : public Dispatcher {
public:
    int64_t userId = 0;
    int level = 0;
    int career = 0;
    int sex = 2; // 1 male, 2 female
    int currentMapID = 0;

    virtual void clearClubEnemyList() = 0;
};
