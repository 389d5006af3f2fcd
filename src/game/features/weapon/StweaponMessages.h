#pragma once

#include "game/core/net/Handler.h"

// Places of the bag, the player and the partners.
struct ImmortalsStwpUpdateHandler : Handler<ProtocolType::PP_STWP_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

// Weapon places that have opened; none ever closes.
struct ImmortalsPlaceUpdateHandler : Handler<ProtocolType::PP_STWP_PLACE_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

struct ImmortalsFightUpdateHandler : Handler<ProtocolType::PP_STWP_ESTIMATE> {
    void handlePackage(PackageIn& in) override;
};

// Looks a weapon up for its tip; the answer is announced with "loadStInfoComplete".
struct StReferSocketHandler : Handler<ProtocolType::PP_STWP_REFER> {
    static void send(int64_t userId, int64_t itemId, int templateId) { sendPacket(code, userId, itemId, templateId); }
    void handlePackage(PackageIn& in) override;
};

// Another player's weapons, for the role sheet.
struct ImmortalsPlayerInfoHandler : Handler<ProtocolType::PP_STWP_PLAYER_REFER> {
    static void send(int64_t id, std::string_view platform = {}) { sendPlayerQuery(code, id, platform); }
    void handlePackage(PackageIn& in) override;
};
