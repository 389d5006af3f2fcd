/*
 * Works out sweep floors, resets and remaining challenges from the fields that the tower's
 * messages fill in. The day-based answers depend on setRefreshSeconds, which sets both the refresh
 * time and the cycle test made from it.
 */
#include "game/features/tower/TowerInfo.h"

#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "runtime/base/dates.h"
#include "runtime/base/numbers.h"

int TowerInfo::currSweepFloor() const
{
    return wrappedSum(currFloorID, 1);
}

int TowerInfo::restFloorNum() const
{
    // With maxPassFloorID 200 and currFloorID 150 this is 199 - 150 = 49. Before any floor is
    // passed, -1 and 0 give -1.
    return wrappedDifference(endSweepFloor(), currFloorID);
}

void TowerInfo::setRefreshSeconds(int seconds)
{
    const auto today = Date::now().local();
    refreshTime_ = localTime(today.year, today.month, today.day) + 1000.0 * seconds;
    isAnotherDay_ = cycleTest(refreshTime_);
}

bool TowerInfo::isAnEarlierDay(int64_t stamp) const
{
    // A stamp ahead of the server clock is not an earlier day. The comparison uses the full 64
    // bits, before the stamp is narrowed.
    return stamp <= GameTime::currServerTime() && isAnotherDay_(toInt32(stamp));
}

bool TowerInfo::checkUseTomorrowResetTower() const
{
    const auto today = GameTime::currServerDate().local();
    const auto at = refreshTime_.local();
    // The date comes from the server clock and the time of day from refreshTime_. With a refresh
    // at 05:00 on the 10th, only a reset stamp after 05:00 on the 11th gives true.
    const Date tomorrow =
        localTime(today.year, today.month, today.day, at.hour, at.minute, at.second) + millisecondsPerDay;
    return tomorrow < Date(1000.0 * static_cast<double>(lastResetTowerTime));
}

int TowerInfo::challengeRestNum() const
{
    if (isFirstSuccessDay()) return restResetNum();
    return checkUseTomorrowResetTower() ? 0 : 1;
}
