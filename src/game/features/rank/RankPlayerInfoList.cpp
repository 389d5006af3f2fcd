#include "game/features/rank/RankPlayerInfoList.h"

#include "game/core/clock/GameTime.h"

void RankPlayerInfoList::addPlayerData(const Ref<RoleInfo>& role)
{
    dict.add(role->playerInfo->userId, {.info = role, .lastUpdateTime = GameTime::currServerTime()});
}
