#pragma once

#include "game/core/net/Handler.h"

// Updates places of the bag, the player and the partners.
struct ImmortalsStwpUpdateHandler : Handler<ProtocolType::PP_STWP_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

// Opens weapon places. None ever closes.
struct ImmortalsPlaceUpdateHandler : Handler<ProtocolType::PP_STWP_PLACE_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

struct ImmortalsFightUpdateHandler : Handler<ProtocolType::PP_STWP_ESTIMATE> {
    void handlePackage(PackageIn& in) override;
};

// Looks up a weapon for its tip. The reply is announced as "loadStInfoComplete".
struct StReferSocketHandler : Handler<ProtocolType::PP_STWP_REFER> {
    static void send(int64_t userId, int64_t itemId, int templateId) { sendPacket(code, userId, itemId, templateId); }
    void handlePackage(PackageIn& in) override;
};

// Asks for another player's weapons, which the role sheet shows.
struct ImmortalsPlayerInfoHandler : Handler<ProtocolType::PP_STWP_PLAYER_REFER> {
    static void send(int64_t id, std::string_view platform = {}) { sendPlayerQuery(code, id, platform); }
    void handlePackage(PackageIn& in) override;
};
