#pragma once

#include "game/core/net/Handler.h"

// Buys stamina at the prices of VigourOffer.
struct BuyVigorHandler : Handler<ProtocolType::PP_BUY_VIGOUR> {
    static void send() { sendPacket(code); }
    // Offers stamina to a player who can't enter a dungeon without more. `bought` runs when the request has been sent.
    static void enterDupBuyVigour(std::function<void()> bought);
    // Brings the panel that sells stamina up to date and shows it.
    static void checkAndSend();
    void handlePackage(PackageIn& in) override;
};

// Carries the player to a point of a map, for one transfer item. Modules that need the handler register it themselves.
struct UseTransferShoeSocketHandler : Handler<ProtocolType::USE_TRANSFER_SHOE> {
    static void send(int mapId, int x, int y);
    void handlePackage(PackageIn& in) override;
};

// How often the player may still call for wealth today.
struct UpdateSelfZhaocaiNumSocketHandler : Handler<ProtocolType::PP_ZHAOCAI_NUM_UPDATE> {
    static void sendUpdate() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// How often the player may still gather spirit today, and at which price.
struct JuhunGetInfoSocketHandler : Handler<ProtocolType::PP_GATHER_SPIRIT_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
