#pragma once

#include "game/core/net/Handler.h"

// How a service of the arena is paid.
namespace PayType {

enum : int {
    VIP_TYPE = 0, // free, by the privilege
    LJ_TYPE = 1,  // vouchers
    YB_TYPE = 2   // ingots
};

} // namespace PayType

struct EnterJJCSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_OPEN> {
    // The latest request decides whether the next reply opens the arena or only fills its model.
    static void send(bool isOpenJJC = true);
    void handlePackage(PackageIn& in) override;
};

// The result of a fight.
struct JJCAwardsSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_JOIN_AWARD> {
    void handlePackage(PackageIn& in) override;
};

// When the reward of the rank can be fetched.
struct JJCArenaRewardSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_REWARD> {
    void handlePackage(PackageIn& in) override;
};

// More challenges for today.
struct JJCBuyTimesSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_BUY_CHALLENGE_NUM> {
    static void send(int num);
    void handlePackage(PackageIn& in) override;
};

// Buys the cooldown off.
struct JJCClearCDSocketHandler : Handler<ProtocolType::PP_SINGLE_ARENA_BUY_CHALLENGE_TIME> {
    static void send(int payType) { sendPacket(code, payType); }
    void handlePackage(PackageIn& in) override;
};
