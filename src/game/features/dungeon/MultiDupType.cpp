/*
 * Remembers which kind of team run is under way and decides whether a run still earns awards. The
 * two parts are independent: hasEnoughRest judges the kind it is given, not the remembered one.
 */
#include "game/features/dungeon/MultiDupType.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/player/SelfPlayerInfo.h"

// Returns a reference, so callers set the kind by assigning to it. Each game starts with NORMAL.
int& MultiDupType::currentDupType()
{
    struct Run {
        int type = NORMAL;
    };
    static PerGame<Run> run;
    return run->type;
}

bool MultiDupType::hasEnoughRest(int dupType, int copyId)
{
    constexpr int usualLimit = PlayerConfig::MULTI_DUP_MAX_AWARD_TIMES;
    constexpr int trialLimit = PlayerConfig::TRIAL_DUP_MAX_AWARD_TIMES;
    const auto& player = selfPlayer();
    if (dupType == CHILDREN) return player.enterChildrenDupTimes < usualLimit;
    // This counter holds what is left, while the others hold what is used, hence the comparison
    // with zero.
    if (dupType == QIXI) return player.qixiRestAwardTimes > 0;
    const auto* dungeon = CopyTemplateList::getCopy(copyId);
    // Also the result for a normal run when copyId is left at 0 and no row has that id.
    if (!dungeon) return true;
    if (dungeon->isTrial()) return player.freeCount(FreeInfoConst::DAILY_TRIAL_DUP) < trialLimit;
    return player.enterMultiDupTimes < usualLimit;
}
