#pragma once

#include "game/common/game.h"

class PackageIn;

// What the frame of the core needs of the logged-in player.
class ISelfPlayer : public Dispatcher {
public:
    int64_t userId = 0;
    std::string platform;
    int level = 0;
    int currentMapID = 0;

    // The record at the end of the login reply.
    virtual void readSelfPlayer(PackageIn& in) = 0;
    virtual void clearClubEnemyList() = 0;
};

// Throws where nobody is logged in.
ISelfPlayer& selfPlayer();
