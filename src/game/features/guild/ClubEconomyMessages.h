#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// What the player's guild and its members spend and earn. Most answers are ignored while the player has no guild.

struct UpgradeClubBuildingHandler : Handler<ProtocolType::PP_GUILD_BUILD_LV_UP> {
    static void send(int buildingType) { sendPacket(code, i8(buildingType)); }

    void handlePackage(PackageIn& in) override;
};

// The answer comes to all members.
struct SpeedUpClubBuildingCDHandler : Handler<ProtocolType::PP_GUILD_SPEED_UP_BUILDING_CD> {
    static void send(int type) { sendPacket(code, i8(type)); }

    void handlePackage(PackageIn& in) override;
};

// Learns one of the guild's skills for the player.
struct LearnClubSkillHandler : Handler<ProtocolType::PP_GUILD_LEARN_SKILL> {
    static void send(int skillType) { sendPacket(code, i8(skillType)); }

    void handlePackage(PackageIn& in) override;
};

// Raises the level up to which the guild offers a skill.
struct UpgradeClubSkillHandler : Handler<ProtocolType::PP_GUILD_SKILL_LV_UP> {
    static void send(int skillType) { sendPacket(code, i8(skillType)); }

    void handlePackage(PackageIn& in) override;
};

// The answer comes to all members.
struct ClubDonateHandler : Handler<ProtocolType::PP_GUILD_GIVE_ON> {
    static void send(int moneyType, int amount) { sendPacket(code, i8(moneyType), amount); }

    void handlePackage(PackageIn& in) override;
};

struct ExchangeClubItemHandler : Handler<ProtocolType::PP_MALL_GUILD_MALL_BUY> {
    static void send(int mallID, int num) { sendPacket(code, mallID, num); }

    void handlePackage(PackageIn& in) override;
};

// Asks how many of each item of the guild's shop the player has bought.
struct ExchangeClubItemLimiteHandler : Handler<ProtocolType::PP_MALL_GUILD_LIMITE_INFO> {
    static void sendRequest() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct SendClubRecruitAdHandler : Handler<ProtocolType::PP_GUILD_SEND_AD> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

void addClubEconomyHandlers(Registrar& add);
