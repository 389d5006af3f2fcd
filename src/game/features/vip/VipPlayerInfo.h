#pragma once

#include "game/core/net/PackageIn.h"

// Events of a player's record.
struct VipCommonEvent {
    static constexpr std::string_view VIPSTATECHANGE = "vipStateChange";
    static constexpr std::string_view AWARDSTATECHANGE = "awardStateChange";
    static constexpr std::string_view EFFECT_TIP_CHANGED = "effectTipChange";
};

struct VipPlayerInfo {
    int type = 0;       // VipType; it stays when the VIP has run out
    bool isVip = false; // in force
    int vipTime = 0;    // when the VIP ends, in server seconds

    void readData(PackageIn& in)
    {
        type = in.readByte();
        isVip = in.readBoolean();
        vipTime = in.readInt();
    }
};

// The weekly award and the buff of the own VIP, and whether each shows its glow.
struct VipAwardInfo {
    bool weekAwardState = true;
    bool weekAwardEffTip = true;
    bool buffState = true;
    bool buffEffTip = true;
};
