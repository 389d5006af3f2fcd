#pragma once

#include "game/core/net/Handler.h"

// Recruits a partner. One who is in the list already is replaced by a new object.
struct PartnerAddSocketHandler : Handler<ProtocolType::PARTNER_ADD> {
    static void sendAddPartner(int templateId) { sendPacket(code, templateId); }
    void handlePackage(PackageIn& in) override;
};

// Updates an own partner in place, so that listeners stay.
struct UpdatePartnerInfoSocketHandler : Handler<ProtocolType::UPDATE_PARTNER_INFO> {
    void handlePackage(PackageIn& in) override;
};

struct MatrixGetListSocketHandler : Handler<ProtocolType::MATRIX_GET_LIST> {
    // Asks for a player's formation. With `openMatrix` the replies go to the formation's panel; otherwise they mark the
    // own partners who stand in the formation. This holds until the next request.
    static void sendGetList(int64_t userId, bool openMatrix = true);
    void handlePackage(PackageIn& in) override;
};
