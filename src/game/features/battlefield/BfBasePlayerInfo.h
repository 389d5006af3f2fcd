#pragma once

#include "game/core/net/PackageIn.h"

// On a player's record.
struct BattleFieldEvents {
    static constexpr std::string_view BATTLE_FIELD_UPDATE = "battlefieldUpdate";
};

// How a player fares on the battlefield.
struct BfBasePlayerInfo {
    bool isBfTransporting = false;
    bool isBfDead = false;
    bool isBfFighting = false;

    void readData(PackageIn& in)
    {
        isBfTransporting = in.readBoolean();
        isBfDead = in.readBoolean();
        isBfFighting = in.readBoolean();
    }
};
