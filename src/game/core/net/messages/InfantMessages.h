#pragma once

#include "game/core/net/Handler.h"

// Messages about the limits on the play time of minors.

// Reports to the server how the registration of the real name went.
struct AccountInfantHandler : Handler<ProtocolType::ACCOUNT_INFANT> {
    static void send(std::string_view cm);
};

// Tells the player that the play time ends, and leaves the game.
struct AccountInfantTimeHandler : Handler<ProtocolType::ACCOUNT_INFANT_TIME> {
    void handlePackage(PackageIn& in) override;
};

struct AccountOnTimeHandler : Handler<ProtocolType::ACCOUNT_ON_TIME> {
    void handlePackage(PackageIn& in) override;
};

// Brings whether the limits apply to the account. If they do, a player without a registered real name is asked to
// register.
struct AccountInfantControlHandler : Handler<ProtocolType::ACCOUNT_INFANT_CONTROL> {
    void handlePackage(PackageIn& in) override;
};
