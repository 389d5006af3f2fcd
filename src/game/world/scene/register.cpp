/*
 * Hands the registrar each template table of the scene by file name, together with the function
 * that receives its data.
 */
#include "game/world/scene/register.h"

#include "game/core/common/Registrar.h"
#include "game/world/scene/MapElementTables.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/NpcTemplateList.h"

void registerScene(Registrar& add)
{
    add.table("MapTemplateList.txt", 1, MapTemplateList::parseData);
    // Mind the names: the battle file goes to MonsterBattleList, and the scene file below goes to
    // MonsterBattleTemplateList.
    add.table("MonsterBattleTemplateList.txt", 1, MonsterBattleList::setup);
    add.table("MonsterSceneTemplateList.txt", 2, MonsterBattleTemplateList::setup);
    add.table("DoorTemplateList.txt", 2, DoorTemplateList::setup);
    add.table("MapEffectTemplateList.txt", 2, MapEffectTemplateList::parseData);
    add.table("NpcTemplateList.txt", 2, NpcTemplateList::setup);
    add.table("DuplicateObjectTemplateList.txt", 9, IAObjectTemplateList::setup);
}
