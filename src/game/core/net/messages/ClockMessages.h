#pragma once

#include "game/core/net/Handler.h"

struct SysDateSocketHandler : Handler<ProtocolType::SYS_DATE> {
    void handlePackage(PackageIn& in) override;
};

// The player's counters of the day, which are asked for anew when a day begins. The first reply starts GameTime.
struct PlayerFreeInfoSocketHandler : Handler<ProtocolType::PP_UPDATE_USER_DAILY_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;

private:
    void beginDay();
};
