#pragma once

#include "game/core/clock/timers.h"
#include "game/core/net/Handler.h"

// Asks for the own VIP state. The client asks again when the VIP ends, and at least once a day, because the server may
// not tell of the end.
struct UpdateVipLvSocketHandler : Handler<ProtocolType::PP_UPDATE_SELF_VIP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
    void dispose() override { cancel(recheck_); }

private:
    TimerId recheck_{};
    int endAskedAt_ = 0; // the last `vipTime` for which the server was asked in that very second
};

struct PlayerVipAwardSocketHandler : Handler<ProtocolType::PLAYER_VIP_AWARD> {
    // A `type` of 0 only asks for the state.
    static void send(int type) { sendPacket(code, i8(type)); }
    void handlePackage(PackageIn& in) override;
};

struct VipMapEnterSocketHandler : Handler<ProtocolType::VIP_MAP_ENTER> {
    static void send(int mapType) { sendPacket(code, mapType); }
};

struct VipMapLeaveSocketHandler : Handler<ProtocolType::VIP_MAP_LEAVE> {
    static void send() { sendPacket(code); }
};

// --- The operators' own schemes ---

struct VipBrennInfoUpdateHandler : Handler<ProtocolType::VIP_BRENN_INFO> {
    static void send(int64_t userId, std::string_view platform) { sendPacket(code, userId, platform); }
    void handlePackage(PackageIn& in) override;
};

struct VipBrennGetRequest : Handler<ProtocolType::VIP_BRENN_GET> {
    static void send() { sendPacket(code); }
};

// The server sends this to learn whether the player is a top VIP of the portal. The client then asks the page around
// the game.
struct TopVipRequestHandler : Handler<ProtocolType::TOP_VIP_REQUEST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct TopVipClickHandler : Handler<ProtocolType::TOP_VIP_CLICK> {
    static void send() { sendPacket(code); }
};

// Sends what one portal says about its member. The values come from the launch parameters, which the player can edit:
// the server must not trust them.
struct GetTolvaneRewardInfoHandler : Handler<ProtocolType::PP_AWARD_TOLVANE_USER_LOGIN> {
    static void send(int isvip, int viplevel, int viptype, int paytype, int isgoldvip, int goldlevel)
    {
        sendPacket(code, i8(isvip), i8(viplevel), i8(viptype), i8(paytype), i8(isgoldvip), i8(goldlevel));
    }
};
