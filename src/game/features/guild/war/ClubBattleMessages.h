#pragma once

#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

#include <variant>

class Registrar;

// The bracket.
struct GetClubBattleList : Handler<ProtocolType::PP_GUILD_BATTLE_LIST> {
    // Not within three seconds of the last one.
    static void send();

    void handlePackage(PackageIn& in) override;
};

struct EnterClubBattleHandler : Handler<ProtocolType::PP_GUILD_BATTLE_ENTER> {
    EnterClubBattleHandler();

    // Unless the player can't now, and is told why.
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

// It answers no code: the skill's use comes with the guild's next update.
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

// The players of one pairing, which is named by the ranks of its guilds.
struct GetClubBattleResultRankHandler : Handler<ProtocolType::PP_GUILD_BATTLE_RANK_INFO> {
    static void send(int clubRank1, int clubRank2) { sendPacket(code, i8(clubRank1), i8(clubRank2)); }

    void handlePackage(PackageIn& in) override;
};

void addClubBattleHandlers(Registrar& add);
