/*
 * Finds guilds in the war's bracket and groups them into the pairings of a stage. The bracket is a
 * map by rank, and that order decides who comes first in each pair.
 */
#include "game/features/guild/war/ClubBattleAgainstInfo.h"

#include "game/core/common/rows.h"
#include "game/features/player/SelfPlayerInfo.h"

const ClubBattleRound* ClubBattleAgainstInfoItem::getRoundData(int round) const
{
    return rowAt(roundsData, round);
}

ClubBattleAgainstInfoItem* ClubBattleAgainstInfo::getClubFightingInfo(int64_t clubID) const
{
    return firstWith(againstList, &ClubBattleAgainstInfoItem::clubID, clubID);
}

ClubBattleAgainstInfoItem* ClubBattleAgainstInfo::getMyClubFightingInfo() const
{
    return getClubFightingInfo(selfPlayer().clubId);
}

bool ClubBattleAgainstInfo::isMyClubInAgainstList() const
{
    return selfPlayer().hasJoinClub() && getMyClubFightingInfo();
}

std::optional<ClubBattleAgainstInfo::Pairs> ClubBattleAgainstInfo::getRoundPairsList(int round) const
{
    if (againstList.empty()) return {};
    Pairs pairs;
    for (const auto& [rank, guild] : againstList) {
        const auto* pairing = guild->getRoundData(round);
        // One guild without a valid pairing voids the stage, so callers may rely on getRoundData()
        // for every guild they get.
        if (!pairing || pairing->team < 1 || pairing->team > teams) return {};
        auto& pair = pairs[static_cast<size_t>(pairing->team - 1)];
        // Keeps a pair at two at most: a third guild with the same team replaces the second. Team
        // 3 is pairs[2].
        if (pair.size() == 2) pair.pop_back();
        pair.push_back(guild);
    }
    return pairs;
}

std::optional<ClubBattleAgainstInfo::Guilds> ClubBattleAgainstInfo::getMyClubAgainstPair() const
{
    if (const auto pairs = getCurrRoundPairsList())
        for (const auto& pair : *pairs)
            if (firstWith(pair, &ClubBattleAgainstInfoItem::clubID, selfPlayer().clubId)) return pair;
    return {};
}
