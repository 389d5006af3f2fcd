/*
 * Keeps the rows of the world boss table and answers lookups on them. setup() fills a table keyed
 * by monster id; getTemp() uses that key directly, while the lookups by activity and growth level
 * go through bossOf(). Before setup() has run, they find no row.
 */
#include "game/features/boss/WorldBossGrowthTemplateList.h"

#include "game/core/common/PerGame.h"

namespace {

PerGame<Table<int, WorldBossGrowthTemplateInfo>> byMonster;

// Returns a row of zeros when there is none.
WorldBossGrowthTemplateInfo bossOf(int activityId, int growthLv)
{
    // Activity and level aren't the key, so this walks the rows and takes the first that fits
    // both.
    for (const auto& [monsterId, boss] : byMonster())
        if (boss.activityId == activityId && boss.growthLv == growthLv) return boss;
    return {};
}

} // namespace

void WorldBossGrowthTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        WorldBossGrowthTemplateInfo boss;
        // The reads follow the order of the columns, so the key can't be read first.
        boss.activityId = row.i32();
        boss.growthLv = row.i32();
        boss.monsterId = row.i32();
        boss.mapId = row.i32();
        boss.monsterSceneId = row.i32();
        byMonster().add(boss.monsterId, boss);
    });
}

const Table<int, WorldBossGrowthTemplateInfo>& WorldBossGrowthTemplateList::list()
{
    return byMonster();
}

const WorldBossGrowthTemplateInfo* WorldBossGrowthTemplateList::getTemp(int monsterId)
{
    return byMonster().find(monsterId);
}

int WorldBossGrowthTemplateList::getIdByActAndGrow(int act, int grow)
{
    return bossOf(act, grow).monsterId;
}

int WorldBossGrowthTemplateList::getMapIdByActAndGrow(int act, int grow)
{
    return bossOf(act, grow).mapId;
}
