#pragma once

#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

#include <variant>

class Registrar;

// Asks for the bracket.
struct GetClubBattleList : Handler<ProtocolType::PP_GUILD_BATTLE_LIST> {
    // Does nothing within three seconds of the last answer.
    static void send();

    void handlePackage(PackageIn& in) override;
};

struct EnterClubBattleHandler : Handler<ProtocolType::PP_GUILD_BATTLE_ENTER> {
    EnterClubBattleHandler();

    // Shows a notice instead when the player can't enter now.
    static void send();

    void handlePackage(PackageIn& in) override;

private:
    HandOver<std::monostate> entry_;
};

struct ExitClubBattleHandler : Handler<ProtocolType::PP_GUILD_BATTLE_LEAVE> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct StartClubFightingHandler : Handler<ProtocolType::PP_GUILD_BATTLE_ATTACK> {
    static void attackPlayer(int64_t userID) { sendPacket(code, userID); }
    static void attackBoss() { attackPlayer(0); }
};

// Has no code to answer to: the skill's use comes with the guild's next update.
struct UseClubBattleSkillHandler : Handler<0> {
    static void send(int skillType) { sendPacket(ProtocolType::PP_GUILD_BATTLE_SKILL, i8(skillType)); }
};

struct AssignClubBattleRewardBoxHandler : Handler<ProtocolType::PP_GUILD_BATTLE_BOX_GIVE> {
    struct Assignment {
        int64_t userID = 0;
        int num = 0;
    };
    // An empty list isn't sent.
    static void send(const std::vector<Assignment>& assignList);
};

struct GetClubBattleRewardBoxInfoHandler : Handler<ProtocolType::PP_GUILD_BATTLE_BOX_POINT> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

// Asks for the players of one pairing, which is named by the ranks of its two guilds.
struct GetClubBattleResultRankHandler : Handler<ProtocolType::PP_GUILD_BATTLE_RANK_INFO> {
    static void send(int clubRank1, int clubRank2) { sendPacket(code, i8(clubRank1), i8(clubRank2)); }

    void handlePackage(PackageIn& in) override;
};

void addClubBattleHandlers(Registrar& add);
