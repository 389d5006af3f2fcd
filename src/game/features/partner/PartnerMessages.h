#pragma once

#include "game/core/net/Handler.h"

// Recruiting. A partner who is in the list already is replaced by a new object.
struct PartnerAddSocketHandler : Handler<ProtocolType::PARTNER_ADD> {
    static void sendAddPartner(int templateId) { sendPacket(code, templateId); }
    void handlePackage(PackageIn& in) override;
};

// Into the object that is there, so its listeners stay.
struct UpdatePartnerInfoSocketHandler : Handler<ProtocolType::UPDATE_PARTNER_INFO> {
    void handlePackage(PackageIn& in) override;
};

struct MatrixGetListSocketHandler : Handler<ProtocolType::MATRIX_GET_LIST> {
    // Until the next request, replies go unread to the formation's panel (`openMatrix`), or else mark the own partners.
    static void sendGetList(int64_t userId, bool openMatrix = true);
    void handlePackage(PackageIn& in) override;
};
