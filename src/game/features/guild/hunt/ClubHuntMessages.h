#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// The answer comes to all members.
struct OpenGuildHuntHandler : Handler<ProtocolType::PP_GUILD_HUNT_OPEN> {
    static void sendOpen() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// The answer also comes when another player enters.
struct EnterGuildHuntHandler : Handler<ProtocolType::PP_GUILD_HUNT_ENTER> {
    // Shows a notice instead while the player is busy with the saint beasts.
    static void sendEnter();

    void handlePackage(PackageIn& in) override;
};

struct ClubHuntUseSkillHandler {
    static void sendUseSkill(int skillType) { sendPacket(ProtocolType::PP_GUILD_HUNT_SKILL, i8(skillType)); }
};

struct ClubHuntAttackHandler : Handler<ProtocolType::PP_GUILD_HUNT_FIGHT> {
    // Sends at most one attack a second, and drops the others.
    static void sendAttackMonster(int monsterId);

    void handlePackage(PackageIn& in) override;
};

struct ClubHuntRebornHandler : Handler<ProtocolType::PP_GUILD_HUNT_REBORN> {
    static void sendReborn(int type) { sendPacket(code, i8(type)); }

    void handlePackage(PackageIn& in) override;
};

struct ExitClubHuntHandler : Handler<ProtocolType::PP_GUILD_HUNT_LEAVE> {
    static void sendExit() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

void addClubHuntHandlers(Registrar& add);
