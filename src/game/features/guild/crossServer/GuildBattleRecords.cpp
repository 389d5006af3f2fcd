/*
 * Works out the uses, price and cooldown of a battle skill, and reads stronghold and result
 * records from packets. The skill methods all look up the same rule by id, so free uses count
 * alike in the price and in the uses left. The readers must take the fields in the packet's order.
 */
#include "game/features/guild/crossServer/GuildBattleRecords.h"

#include "game/core/net/PackageIn.h"
#include "game/features/guild/clubHelpers.h"

namespace {

struct SkillRule {
    int freeUses = 0;
    bool adminOnly = false;
    int firstCost = 0;
    int costIncrease = 0;
};

SkillRule ruleOf(int id)
{
    if (id == 1 || id == 2) return {.freeUses = 1, .firstCost = 5, .costIncrease = 5};
    if (id == 3 || id == 4) return {.adminOnly = true, .firstCost = 50};
    return {};
}

} // namespace

bool GuildBattleSkillInfo::isAdminOnly() const
{
    return ruleOf(id).adminOnly;
}

int GuildBattleSkillInfo::restTimes() const
{
    // Counts free and paid uses together: skill 1 has 5 + 1 − 2 = 4 left after 2 uses.
    return MAX_TIMES + ruleOf(id).freeUses - usedTimes;
}

bool GuildBattleSkillInfo::isFreeTime() const
{
    return usedTimes < ruleOf(id).freeUses;
}

int GuildBattleSkillInfo::cost() const
{
    const auto rule = ruleOf(id);
    // Skill 1 is free once, then its price climbs: after 3 uses it is 5 + (3 − 1) * 5 = 15. Skills
    // 3 and 4 stay at 50.
    return isFreeTime() ? 0 : rule.firstCost + (usedTimes - rule.freeUses) * rule.costIncrease;
}

int GuildBattleSkillInfo::skillCooldown() const
{
    return club::secondsLeft(cd);
}

StrongHoldInfo StrongHoldInfo::read(PackageIn& in)
{
    StrongHoldInfo hold;
    hold.id = in.readInt();
    hold.state = in.readByte();
    hold.defenderGuildId = in.readNumber();
    hold.defenderAmount = in.readByte();
    hold.attackerGuildId = in.readNumber();
    hold.attackerAmount = in.readByte();
    return hold;
}

GuildBattleResultInfo GuildBattleResultInfo::read(PackageIn& in)
{
    GuildBattleResultInfo result;
    result.guildName = in.readString();
    result.guildRank = in.readShort();
    result.guildScore = in.readInt();
    result.playerRank = in.readShort();
    result.playerScore = in.readInt();
    result.normalPrize = in.readByte();
    result.advancedPrize = in.readByte();
    return result;
}
