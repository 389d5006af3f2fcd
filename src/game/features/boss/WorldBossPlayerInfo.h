#pragma once

#include "game/core/net/PackageIn.h"

// Emitted by a player's record.
struct WorldBossEvent {
    static constexpr std::string_view WORLDBOSS_UPDATE = "worldboss_update";
};

// How a player fares against the world boss.
struct WorldBossPlayerInfo {
    bool isWBDead = false;
    bool isWBFighting = false;

    void readData(PackageIn& in)
    {
        isWBDead = in.readBoolean();
        isWBFighting = in.readBoolean();
    }
};
