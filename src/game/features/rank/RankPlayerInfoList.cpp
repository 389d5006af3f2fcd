/*
 * Stores player sheets stamped with the server time; a sheet stamped 1000 is valid up to and
 * including 1180, a missing one isn't.
 */
#include "game/features/rank/RankPlayerInfoList.h"

#include "game/core/clock/GameTime.h"

void RankPlayerInfoList::addPlayerData(const Ref<RoleInfo>& role)
{
    dict.add(role->playerInfo->userId, {.info = role, .lastUpdateTime = GameTime::currServerTime()});
}

bool RankPlayerInfoList::checkDataValid(int64_t userId) const
{
    constexpr int64_t life = 180;
    const auto* sheet = getPlayerData(userId);
    return sheet && GameTime::currServerTime() <= sheet->lastUpdateTime + life;
}
