#pragma once

#include "game/core/net/Handler.h"

// The rules for the play time of minors.

// Reports how the registration of the real name went.
struct AccountInfantHandler : Handler<ProtocolType::ACCOUNT_INFANT> {
    static void send(std::string_view cm);
};

// The play time ends.
struct AccountInfantTimeHandler : Handler<ProtocolType::ACCOUNT_INFANT_TIME> {
    void handlePackage(PackageIn& in) override;
};

struct AccountOnTimeHandler : Handler<ProtocolType::ACCOUNT_ON_TIME> {
    void handlePackage(PackageIn& in) override;
};

// Whether the rules hold for the account.
struct AccountInfantControlHandler : Handler<ProtocolType::ACCOUNT_INFANT_CONTROL> {
    void handlePackage(PackageIn& in) override;
};
