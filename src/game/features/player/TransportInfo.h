#pragma once

#include "game/core/net/PackageIn.h"

// Events of a player's record.
struct TransportEvents {
    static constexpr std::string_view TRANSPORT_UPDATE = "transportUpdate";
};

// A player's escort of goods.
struct TransportInfo {
    int quality = 0; // above 0 while escorting
    bool isRobbed = false;
    bool isFighting = false;

    // These are known for the own escort only, and stay as they are when it ends.
    int secureType = 0;
    int nextRobTime = 0;
    double additionRatio = 1; // factor of the reward

    bool isTransporting() const { return quality > 0; }
    // Returns the share of the reward that the escort still has after a robbery; 1 without one.
    double transportRatio() const
    {
        if (!isRobbed) return 1;
        return secureType == 0 ? 0.8 : secureType == 1 ? 0.9 : 1;
    }

    void readData(PackageIn& in)
    {
        quality = in.readByte();
        isRobbed = in.readBoolean();
        isFighting = in.readBoolean();
    }
};
