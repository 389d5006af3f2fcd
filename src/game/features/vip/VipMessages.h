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
