#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// The answer comes to all members.
struct OpenGuildPearlHandler : Handler<ProtocolType::PP_GUILD_PEARL_OPEN> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct EnterGuildPearlHandler : Handler<ProtocolType::PP_GUILD_PEARL_ENTER> {
    // Does nothing while the player may not enter; a notice then says why.
    static void send();

    void handlePackage(PackageIn& in) override;
};

// The answer also comes when another player has charged.
struct UpgradePearlHandler : Handler<ProtocolType::PP_GUILD_PEARL_CHARGE> {
    static void sendCharge() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct CollectClubPearSocketHandler : Handler<ProtocolType::PP_GUILD_PEARL_COLLECT> {
    // Type 0 begins to collect.
    static void sendCollect(int collectId, int type) { sendPacket(code, collectId, i8(type)); }

    void handlePackage(PackageIn& in) override;
};

struct ExitPearlHandler {
    static void sendExit() { sendPacket(ProtocolType::PP_GUILD_PEARL_LEAVE); }
};

void addClubPearlHandlers(Registrar& add);
