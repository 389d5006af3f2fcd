/*
 * Holds a player's battlefield flags and fills them from a message.
 */
#pragma once

#include "game/core/net/PackageIn.h"

// Events that a player's record emits.
struct BattleFieldEvents {
    static constexpr std::string_view BATTLE_FIELD_UPDATE = "battlefieldUpdate";
};

struct BfBasePlayerInfo {
    bool isBfTransporting = false;
    bool isBfDead = false;
    bool isBfFighting = false;

    void readData(PackageIn& in)
    {
        // The three reads follow the message's order; swapping two would silently exchange the
        // flags.
        isBfTransporting = in.readBoolean();
        isBfDead = in.readBoolean();
        isBfFighting = in.readBoolean();
    }
};
