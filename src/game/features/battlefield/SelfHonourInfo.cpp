/*
 * Fills the player's standing from messages and works out the wait before the next entry.
 */
#include "game/features/battlefield/SelfHonourInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/PackageIn.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

SelfHonourInfo& getGodsBfInfo()
{
    return *game().godsBfInfo;
}

void SelfHonourInfo::initData(PackageIn& in)
{
    totalKillNum = in.readInt();
    todayHonourNum = in.readInt();
    myRankNum = in.readInt();
    curBattleType = in.readByte();
    openBattleType = in.readByte();
    superBattlePlayerNum = in.readInt();
    preLevServerTime = in.readInt();
    // Emitted last, so that listeners see the complete record.
    emit(INIT_SELF_HONOUR_INOF);
}

void SelfHonourInfo::setContinueKillNum(int num)
{
    if (changed(continueKillNum_, num)) emit(UPDATE_CONTINUE_KILL_NUM);
}

int SelfHonourInfo::getLeftCdTime() const
{
    // Time of leaving plus the interval, minus now: left at 1000, asked at 1100, gives 1000 + 180
    // − 1100 = 80 seconds.
    return wrappedDifference(wrappedSum(preLevServerTime, ENTER_AGAIN_INTERVAL_TIME), GameTime::currServerTime());
}
