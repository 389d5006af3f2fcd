/*
 * Stores leaderboards under their type and condition, announces each new one, and judges whether a
 * stored one is still current. A newer list replaces the older one under the same key, and an
 * outdated one stays available until then.
 */
#include "game/features/rank/RankInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/moments.h"
#include "game/core/clock/units.h"
#include "game/core/common/rows.h"
#include "game/features/player/FigurePlayerInfo.h"

std::string BaseSelfRankData::careerName() const
{
    return ::careerName(career);
}

std::string BaseSelfRankData::levelStr() const
{
    return levelText(level);
}

void RankInfo::updateRankListData(const Ref<RankListData>& ranking)
{
    // Stored before the event, so that listeners who ask for the list get the new one.
    lists_[{ranking->rankType, ranking->condition}] = ranking;
    emit(RankDataEvent::RETURN_RANK_DATA, ranking);
}

Ref<RankListData> RankInfo::getRankListData(int rankType, uint32_t condition) const
{
    return rowAt(lists_, {rankType, condition});
}

bool RankInfo::checkRankListDataValid(int rankType, uint32_t condition) const
{
    const auto ranking = getRankListData(rankType, condition);
    if (!ranking) return false;
    const bool openingDay = sameDay(GameTime::currServerDate(), Date(config().OPEN_SERVER_TIME));
    const CycleTest passed = cycleTest(CommonConfig::REFRESH_TIME_3(), openingDay ? secondsPerHour : secondsPerDay);
    return !passed(ranking->lastUpdateTime);
}
