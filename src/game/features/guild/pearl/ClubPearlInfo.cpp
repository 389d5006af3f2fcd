/*
 * Keeps the state of the guild's pearl and works out its total experience and the gain from a
 * charge. The server gives only the level and the experience inside it, so the sums rest on the
 * table of levels, which has to be loaded before them.
 */
#include "game/features/guild/pearl/ClubPearlInfo.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "runtime/base/numbers.h"

namespace {

PerGame<Table<int, ClubPearlUpgradeTemplateInfo>> levels;

// Returns the experience between the beginnings of two levels. A level without a row needs none.
int64_t needBetween(int from, int to)
{
    // The upper level is left out: if levels 1 and 2 need 100 and 200, going from 1 to 3 takes
    // 300.
    int64_t need = 0;
    for (const auto& [level, row] : levels())
        if (level >= from && level < to) need += row.needExp;
    return need;
}

} // namespace

void ClubPearlUpgradeTemplateList::setData(ByteReader& in)
{
    levels->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ClubPearlUpgradeTemplateInfo level;
        level.lev = row.i32();
        level.needExp = row.i32();
        level.effectId = row.i32();
        levels->addNew(level.lev, level);
    });
}

const ClubPearlUpgradeTemplateInfo* ClubPearlUpgradeTemplateList::getItemByLv(int level)
{
    return levels->find(level);
}

void ClubPearlInfo::setData(int lev, int expNum, int chargePlayerNum, bool needShowTip, int totalNum)
{
    // Must come before the fields are overwritten. From level 2 with 150 of 200 to level 3 with
    // 30, the gain is 200 + 30 - 150 = 80. A lower level than before counts as no gain.
    const int64_t gain = lev < pearlLev ? 0 : needBetween(pearlLev, lev) + expNum - pearExpNum;
    pearlLev = lev;
    pearExpNum = expNum;
    pearlChargePlayerNum = chargePlayerNum;
    totalPlayerNum = totalNum;
    // exchange() stands first so that known_ is set on every call.
    const bool comparable = std::exchange(known_, true) || chargePlayerNum == 1;
    if (comparable && needShowTip && gain > 0) notice("tarne.club.chargeSuccess", gain);

    totalExpNum = toInt32(needBetween(1, lev) + expNum);
    totalUpgradeNeedNum = toInt32(needBetween(1, lev + 1));
    emit(CHANGE_INFO);
}

void ClubPearlInfo::setAchieveNum(int expNum, int experienceNum)
{
    totalAchieveExpNum = expNum;
    totalAchieveExperienceNum = experienceNum;
    emit(CHANGE_ACHIEVE_INFO);
}
