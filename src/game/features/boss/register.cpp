/*
 * Registers the world boss feature: its one data table with the loading function, then its three
 * message handlers.
 */
#include "game/features/boss/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/boss/WorldBossGrowthTemplateList.h"
#include "game/features/boss/WorldBossMessages.h"

void registerBoss(Registrar& add)
{
    add.table("WorldBossGrowthTemplateList.txt", 1, WorldBossGrowthTemplateList::setup);

    add.handler<WorldBossStartSocketHandler>();
    add.handler<WorldBossEnterSocketHandler>();
    add.handler<WorldBossAttackResultHandler>();
}
