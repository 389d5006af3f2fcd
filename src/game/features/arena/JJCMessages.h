#pragma once

#include "game/core/net/Handler.h"

// Ways to pay for a service of the arena.
namespace PayType {

enum : int {
    VIP_TYPE = 0, // free, for VIPs with the privilege
    LJ_TYPE = 1,  // vouchers
    YB_TYPE = 2   // ingots
};

} // namespace PayType

struct EnterJJCSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_OPEN> {
    // The latest request decides whether the next reply opens the arena or only updates JJClist.
    static void send(bool isOpenJJC = true);
    void handlePackage(PackageIn& in) override;
};

// Shows the result of a fight.
struct JJCAwardsSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_JOIN_AWARD> {
    void handlePackage(PackageIn& in) override;
};

// Tells when the reward for the player's rank can be fetched.
struct JJCArenaRewardSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_REWARD> {
    void handlePackage(PackageIn& in) override;
};

// Buys more challenges for today.
struct JJCBuyTimesSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_BUY_CHALLENGE_NUM> {
    static void send(int num);
    void handlePackage(PackageIn& in) override;
};

// Ends the cooldown after a challenge, for a price.
struct JJCClearCDSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_BUY_CHALLENGE_TIME> {
    static void send(int payType) { sendPacket(code, payType); }
    void handlePackage(PackageIn& in) override;
};
