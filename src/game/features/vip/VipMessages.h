#pragma once

#include "game/core/clock/timers.h"
#include "game/core/net/Handler.h"

// The own VIP state. The server isn't relied on to tell of its end: it is asked then, and at least once a day.
struct UpdateVipLvSocketHandler : Handler<ProtocolType::PP_UPDATE_SELF_VIP> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
    void dispose() override { cancel(recheck_); }

private:
    TimerId recheck_{};
    int endAskedAt_ = 0; // the end in whose own second the server has been asked
};

struct PlayerVipAwardSocketHandler : Handler<ProtocolType::PLAYER_VIP_AWARD> {
    // Type 0 only asks.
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

// The server wants the page around the game asked whether the player is a top VIP of the portal.
struct TopVipRequestHandler : Handler<ProtocolType::TOP_VIP_REQUEST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct TopVipClickHandler : Handler<ProtocolType::TOP_VIP_CLICK> {
    static void send() { sendPacket(code); }
};

// What one portal says of its member. It comes from the launch parameters, which the player can edit: the server must
// not take it on trust.
struct GetTolvaneRewardInfoHandler : Handler<ProtocolType::PP_AWARD_TOLVANE_USER_LOGIN> {
    static void send(int isvip, int viplevel, int viptype, int paytype, int isgoldvip, int goldlevel)
    {
        sendPacket(code, i8(isvip), i8(viplevel), i8(viptype), i8(paytype), i8(isgoldvip), i8(goldlevel));
    }
};
