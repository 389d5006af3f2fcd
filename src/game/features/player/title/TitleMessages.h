#pragma once

#include "game/core/net/Handler.h"

// Asks for the player's titles.
struct TitleInfoSocketHandler : Handler<ProtocolType::PLAYER_ROLE_NAME> {
    static void sendMessage() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Chooses the title over the figure. Once the choice is saved, the list of titles is fetched again.
struct TitleSelectSocketHandler : Handler<ProtocolType::PLAYER_CHOOSE_TITLE> {
    static void sendSave(int titleId, bool isHide) { sendPacket(code, titleId, isHide); }
    void handlePackage(PackageIn& in) override;
};

// Tells which running event has titles of its own.
struct TitleAppendInfoHandler : Handler<ProtocolType::PLAYER_TITLE_APPEND_INFO> {
    void handlePackage(PackageIn& in) override;
};
