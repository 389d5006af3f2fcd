#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// Asks for the guilds that have signed up.
struct GuildListHandler : Handler<ProtocolType::GUILD_BATTLE_GUILD_LIST> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// The answer is the whole state of the battle.
struct GuildBattleEnterHandler : Handler<ProtocolType::GUILD_BATTLE_ENTER> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct GuildBattleExitHandler : Handler<ProtocolType::GUILD_BATTLE_QUIT> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// Whatever the answer is, the player stops gathering.
struct GuildBattleCollectHandler : Handler<ProtocolType::GUILD_BATTLE_COLLECT> {
    static void send(int type, int collectId) { sendPacket(code, i8(type), collectId); }

    void handlePackage(PackageIn& in) override;
};

// Asks for the ranking of the members.
struct GuildMemberListHandler : Handler<ProtocolType::GUILD_BATTLE_PLAYER_LIST> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct GuildBattleKillHandler : Handler<ProtocolType::GUILD_BATTLE_KILL> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// Requests without an answer of their own.
struct GuildBattleRequest {
    static void sendAttack(int type, int64_t targetId)
    {
        sendPacket(ProtocolType::GUILD_BATTLE_ATTACK, i8(type), targetId);
    }
    static void sendUseSkill(int id) { sendPacket(ProtocolType::GUILD_BATTLE_USE_SKILL, i8(id)); }
};

void addGuildBattleHandlers(Registrar& add);
