#pragma once

#include "game/core/common/game.h"

class PackageIn;

namespace EnumGuildBattle {

enum : int { TYPE_PLAYER = 0, TYPE_BOSS = 1, TYPE_STRONG_HOLD = 2 };
enum : int { COLLECT_START = 0, COLLECT_END = 1 };
enum : int { STRONG_HOLD_UNHOLD = 0, STRONG_HOLD_HOLD = 1 };
enum : int { PLAYER_STATE_IDLE = 0, PLAYER_STATE_BATTLE = 1 };

} // namespace EnumGuildBattle

// A guild in the battle across servers.
class GuildInfo : public Object {
public:
    static constexpr int noTempId = -1;

    int64_t id = -1;
    std::string platform;
    int serverId = -1;
    std::string name;
    int tempId = noTempId; // for one battle; its updates name nothing else. The rankings come without
    int joinTime = -1;
    int score = -1;
    uint32_t power = 0; // in the list of guilds only
};

// A player in it: what is inherited is the player's own.
class GuildMemberInfo : public GuildInfo {
public:
    // The guild's temporary id. Of who is known from the ranking only: the low half of its real one.
    int guildId = noTempId;
    int state = EnumGuildBattle::PLAYER_STATE_IDLE;
    std::string guildName;
};

// Skills 1 and 2 are everybody's, with one free use; 3 and 4 are the administrators'.
struct GuildBattleSkillInfo {
    static constexpr int MAX_TIMES = 5; // paid uses

    int id = 0;
    int cd = -1; // its end, in server seconds
    int usedTimes = -1;

    bool isAdminOnly() const;
    int restTimes() const;
    bool isFreeTime() const;
    // Of the next use.
    int cost() const;
    int skillCooldown() const;
};

struct StrongHoldInfo {
    static constexpr int MAX_AOUNT = 4;
    static constexpr int64_t GUILD_ID_NONE = 0;

    int id = 0;
    int state = EnumGuildBattle::STRONG_HOLD_UNHOLD;
    int64_t defenderGuildId = GUILD_ID_NONE;
    int defenderAmount = 0;
    int64_t attackerGuildId = GUILD_ID_NONE;
    int attackerAmount = 0;

    static StrongHoldInfo read(PackageIn& in);
    bool inAttackerGuild(int64_t guildId) const { return guildId == attackerGuildId; }
    bool inDefenderGuild(int64_t guildId) const { return guildId == defenderGuildId; }
};

struct GuildBattleResultInfo {
    std::string guildName;
    int guildRank = 0;
    int guildScore = 0;
    int playerRank = 0;
    int playerScore = 0;
    int normalPrize = 0;
    int advancedPrize = 0;

    static GuildBattleResultInfo read(PackageIn& in);
};
