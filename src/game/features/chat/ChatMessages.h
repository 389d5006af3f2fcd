#pragma once

#include "game/core/net/Handler.h"

// Lines of players, in both directions: the player's own come back like all others.
struct ChatSockethandler : Handler<ProtocolType::CHAT> {
    // A text of nothing but blanks is refused.
    static void sendMessage(int channel, std::string_view message, std::string_view toNick = {}, int64_t toId = 0);
    // False for an invitation to the team arena while the player is too young for it.
    static bool check(std::string_view message);
    // Lets the chat panel draw attention to a line of that kind.
    static void showEffect(int type);

    void handlePackage(PackageIn& in) override;
};
