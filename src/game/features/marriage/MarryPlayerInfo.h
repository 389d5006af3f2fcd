#pragma once

#include "game/core/net/PackageIn.h"

// Emitted by a player's record.
struct MarryCommonEvent {
    static constexpr std::string_view MARRY_STATE_CHANGE = "marryStateChange";
};

// Whom a player is engaged or married to.
struct MarryPlayerInfo {
    enum : int { SINGLE = 1, ENGAGE = 2, MARRY = 3 };

    int marryState = 0;
    int64_t marryId = 0;
    std::string marryNickName;

    void readData(PackageIn& in)
    {
        marryState = in.readByte();
        marryId = in.readNumber();
        marryNickName = in.readString();
    }
};
