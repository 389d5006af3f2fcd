#pragma once

#include "game/app/GlobalData.h"
#include "game/net/PackageIn.h"
#include "game/player/ISelfPlayer.h"

// The logged-in player, without a model behind.
struct FakePlayer : ISelfPlayer {
    void readSelfPlayer(PackageIn& in) override { name = in.readString(); }
    void clearClubEnemyList() override { ++cleared; }

    std::string name;
    int cleared = 0;
};
