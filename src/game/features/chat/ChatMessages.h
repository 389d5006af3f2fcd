#pragma once

#include "game/core/net/Handler.h"

// Sends and receives the lines of players. The server returns the player's own lines like all others.
struct ChatSockethandler : Handler<ProtocolType::CHAT> {
    // Refuses a text that has only blanks.
    static void sendMessage(int channel, std::string_view message, std::string_view toNick = {}, int64_t toId = 0);
    // Returns false for an invitation to the team arena while the player's level is too low for it.
    static bool check(std::string_view message);
    // Lets the chat panel draw attention to a line of that kind.
    static void showEffect(int type);

    void handlePackage(PackageIn& in) override;
};
