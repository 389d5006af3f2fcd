#pragma once

#include "game/core/net/Handler.h"

// Adds or replaces looks of the own player. Looks are never removed.
struct FashionInfoUpdateHandler : Handler<ProtocolType::PP_FASHION_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

struct WardrobeUpSocketHandler : Handler<ProtocolType::PP_WARDROBE_UP> {
    static void send(int numToken) { sendPacket(code, numToken); }
    void handlePackage(PackageIn& in) override;
};

// Asks for another player's wardrobe, which the role sheet shows.
struct FashionPlayerReferHandler : Handler<ProtocolType::PP_FASHION_PLAYER_REFER> {
    static void send(int64_t id, std::string_view platform = {}) { sendPlayerQuery(code, id, platform); }
    void handlePackage(PackageIn& in) override;
};
