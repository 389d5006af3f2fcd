#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// What guilds are like, and what happened in the own one.

// The own guild, whole. A player without one is answered too.
struct GetClubMainHandler : Handler<ProtocolType::PP_UPDATE_GUILD_INFO> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// Any guild; the answer opens its panel.
struct GetClubDetailHandler : Handler<ProtocolType::PP_GUILD_INFO> {
    static void send(int64_t clubID);

    void handlePackage(PackageIn& in) override;
};

// Members who are new, changed or gone.
struct UpdateClubMemberInfoHandler : Handler<ProtocolType::PP_UPDATE_GUILD_MEMBER_LIST> {
    // Only in a guild, and not again within 15 seconds.
    static void send();

    void handlePackage(PackageIn& in) override;
};

// The log, or the recent sacrifices.
struct GetClubLogHandler : Handler<ProtocolType::PP_GUILD_LOG> {
    static void send(bool getSacrificeInfo) { sendPacket(code, getSacrificeInfo); }

    void handlePackage(PackageIn& in) override;
};

struct SacrificeClubHandler : Handler<ProtocolType::PP_GUILD_SACRIFICE> {
    static void send(int sacrificeType) { sendPacket(code, i8(sacrificeType)); }

    void handlePackage(PackageIn& in) override;
};

void addClubInfoHandlers(Registrar& add);
