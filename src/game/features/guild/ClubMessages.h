#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// Information about guilds, and the log and the altar of the player's own.

// Asks for all about the player's guild. A player without a guild gets an answer too.
struct GetClubMainHandler : Handler<ProtocolType::PP_UPDATE_GUILD_INFO> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// Asks about any guild. The answer opens a panel that shows it.
struct GetClubDetailHandler : Handler<ProtocolType::PP_GUILD_INFO> {
    static void send(int64_t clubID);

    void handlePackage(PackageIn& in) override;
};

// Tells which members of the player's guild are new, changed or gone.
struct UpdateClubMemberInfoHandler : Handler<ProtocolType::PP_UPDATE_GUILD_MEMBER_LIST> {
    // Does nothing without a guild, or within 15 seconds of the last request.
    static void send();

    void handlePackage(PackageIn& in) override;
};

// Asks for the guild's log, or for its recent sacrifices.
struct GetClubLogHandler : Handler<ProtocolType::PP_GUILD_LOG> {
    static void send(bool getSacrificeInfo) { sendPacket(code, getSacrificeInfo); }

    void handlePackage(PackageIn& in) override;
};

struct SacrificeClubHandler : Handler<ProtocolType::PP_GUILD_SACRIFICE> {
    static void send(int sacrificeType) { sendPacket(code, i8(sacrificeType)); }

    void handlePackage(PackageIn& in) override;
};

void addClubInfoHandlers(Registrar& add);
