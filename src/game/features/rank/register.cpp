/*
 * Registers a handler for each ranking message with the given registrar. The handlers share
 * readRanking, which looks up the message code in its layout table, so a new handler here also
 * needs an entry there; otherwise the lookup throws when a reply comes in.
 */
#include "game/features/rank/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/rank/RankMessages.h"

void registerRank(Registrar& add)
{
    add.handler<RankSelfLevelHandler>();
    add.handler<RankSelfFightingHandler>();
    add.handler<RankSelfReputationHandler>();
    add.handler<RankClubOverallHandler>();
    add.handler<RankTowerHandler>();
    add.handler<RankSaintBeastTowerSocketHandler>();
    add.handler<RankEightImmortalHandler>();
    add.handler<RankFumoHandler>();
    add.handler<RankRideFightingHander>();
    add.handler<RankRideChengZhangHandler>();
    add.handler<RankFlowerHandler>();
    add.handler<RankSkyPalaceHandler>();
    add.handler<RankSelfHonorHandler>();
    add.handler<RankFlowerQinglvHandler>();
    add.handler<RankSaintBeastHandler>();
    add.handler<RankSpriteHandler>();
    add.handler<RankSelfSBFightingHandler>();
    add.handler<RankSaintBeastIllusionSocketHandler>();
    add.handler<RankTitlePowerSocketHandler>();
}
