#pragma once

#include "game/core/common/tables.h"

// The boss of an activity at one level of its growth.
struct WorldBossGrowthTemplateInfo {
    int activityId = 0;
    int growthLv = 0;
    int monsterId = 0;
    int mapId = 0;
    int monsterSceneId = 0;
};

// Keyed by monster. Of two rows with one monster the later one counts.
namespace WorldBossGrowthTemplateList {

void setup(ByteReader& in);
const Table<int, WorldBossGrowthTemplateInfo>& list();
const WorldBossGrowthTemplateInfo* getTemp(int monsterId);
// Return the ids of the monster and of its map; 0 when no row has that activity and level.
int getIdByActAndGrow(int act, int grow);
int getMapIdByActAndGrow(int act, int grow);

} // namespace WorldBossGrowthTemplateList
