/*
 * Wires the saint beast feature into the program through the Registrar that the caller passes in.
 * Fifteen data tables are registered first, then eight message handlers. Each table call ties a
 * file name and a number to the function that takes in the contents, so the three arguments of a
 * call belong together.
 */
#include "game/features/beast/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/beast/SaintBeastMessages.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/beast/SaintTempleTables.h"

void registerBeast(Registrar& add)
{
    add.table("SabeastUpgradeList.txt", 9, SaintBeastUpgradeTemplateList::setData);
    add.table("SabeastGrowthList.txt", 9, SaintBeastGrowthTemplateList::setData);
    add.table("SabeastGrowthAdditionList.txt", 9, SaintBeastGrowthAdditionTemplateList::setData);
    add.table("SabeastQualList.txt", 9, SaintBeastQualTemplateList::setData);
    add.table("SabeastBloodLvUpList.txt", 9, SaintBeastBloodLevelTemplateList::setData);
    add.table("SabeastBloodStageUpList.txt", 9, SaintBeastBloodUpgradeTemplateList::setData);
    // The loading functions are spelled differently from list to list: setData, setup and setUp
    // all occur. Check the list's own header when adding a table.
    add.table("SabeastWakeList.txt", 10, SaintBeastAwakeTemplateList::setup);
    // File and list names don't match here, nor for IllusionTemplateList.txt below. These calls
    // are the place to look up which list a file fills.
    add.table("SabeastWakeAdditionList.txt", 10, SaintBeastSuitTemplateList::setup);
    add.table("SabeastTowerList.txt", 9, SaintBeastTowerTemplateList::setUp);
    add.table("SabeastPetList.txt", 9, SaintBeastPetTemplateList::setUp);
    add.table("SabeastMallTemplateList.txt", 9, SaintBeastShopTemplateList::setup);
    add.table("SabeastBoxTemplateList.txt", 9, SaintBeastBoxTemplateList::setData);
    add.table("SabeastMatrixTemplateList.txt", 10, SaintBeastMatrixTemplateList::setData);
    add.table("MatrixEffectTemplateList.txt", 10, MatrixEffectTemplateList::setData);
    add.table("IllusionTemplateList.txt", 10, SaintBeastFairyFloorTemplateList::setData);

    // Handlers are passed as types; this function makes no instance of them itself.
    add.handler<SaintBeastInfoSocketHandler>();
    add.handler<SaintBeastFightForceSocketHandler>();
    add.handler<SaintBeastSkillLearnSocketHandler>();
    add.handler<SaintBeastSkillErrorSocketHandler>();
    add.handler<TempleChallengeResultSocketHandler>();
    add.handler<SaintBeastAwakeHandler>();
    add.handler<SaintBeastPlayerInfoSocketHandler>();
    add.handler<IllusionResultSocketHandler>();
}
