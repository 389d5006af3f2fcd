#pragma once

#include "game/core/net/Handler.h"

// The player's titles.
struct TitleInfoSocketHandler : Handler<ProtocolType::PLAYER_ROLE_NAME> {
    static void sendMessage() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Which title stands over the figure. Once it is saved, the list is fetched again.
struct TitleSelectSocketHandler : Handler<ProtocolType::PLAYER_CHOOSE_TITLE> {
    static void sendSave(int titleId, bool isHide) { sendPacket(code, titleId, isHide); }
    void handlePackage(PackageIn& in) override;
};

// The running event that has titles of its own.
struct TitleAppendInfoHandler : Handler<ProtocolType::PLAYER_TITLE_APPEND_INFO> {
    void handlePackage(PackageIn& in) override;
};
