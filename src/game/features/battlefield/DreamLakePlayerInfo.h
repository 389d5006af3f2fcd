/*
 * Holds a player's dream lake flags and fills them from a message.
 */
#pragma once

#include "game/core/net/PackageIn.h"

// Events that a player's record emits.
struct DreamLakeEvents {
    static constexpr std::string_view DREAM_LAKE_UPDATE = "dreamLakeUpdate";
};

struct DreamLakePlayerInfo {
    bool isTransporting = false;
    bool isInBattle = false;

    void readData(PackageIn& in)
    {
        // Must stay the first read, or the two flags change places.
        isTransporting = in.readBoolean();
        isInBattle = in.readBoolean();
    }
};
