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
    int tempId = noTempId; // names it in this battle's updates; records from a ranking have none
    int joinTime = -1;
    int score = -1;
    uint32_t power = 0; // in the list of guilds only
};

// A player in the battle. The inherited fields are the player's own, not the guild's.
class GuildMemberInfo : public GuildInfo {
public:
    // The temporary id of the player's guild. For a player known from a ranking only, it is the low half of the guild's
    // real id.
    int guildId = noTempId;
    int state = EnumGuildBattle::PLAYER_STATE_IDLE;
    std::string guildName;
};

// Everybody may use skills 1 and 2, once for free. Only administrators may use skills 3 and 4.
struct GuildBattleSkillInfo {
    static constexpr int MAX_TIMES = 5; // paid uses

    int id = 0;
    int cd = -1; // end of the cooldown, in server seconds
    int usedTimes = -1;

    bool isAdminOnly() const;
    int restTimes() const;
    bool isFreeTime() const;
    // Returns the price of the next use.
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
