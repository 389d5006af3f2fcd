/*
 * Ties the equipment and gem tables to their input files. It hands the Registrar a file name, a
 * number and a loader function for each table, and finally lets the gem workshop add its handlers.
 * The loaders do the parsing and storing, and nothing is kept here.
 */
#include "game/features/equip/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/GemWorkshop.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/equip/RecipeTables.h"

// All loaders have the same signature, so the compiler accepts a file name paired with the wrong
// one. As each loader reads its columns in a fixed order, such a mix-up would fill the table with
// misplaced values. Check the pair when adding or moving a line.
void registerEquip(Registrar& add)
{
    add.table("EquipStrengthenList.txt", 4, EquipStrenthenCalculateTemplateList::setup);
    add.table("StrengthenAdditionTemplateList.txt", 4, StrengthenAdditionTemplateList::setup);
    add.table("SuitStrengthTemplateList.txt", 2, EquipStrengthTemplateList::parseData);
    add.table("EquipSoulList.txt", 11, EquipSoulTemplateList::setup);
    add.table("EquipSoulAdditionList.txt", 11, EquipSoulAddtionTemplateList::setup);

    add.table("EquipGodcastList.txt", 4, EquipGodcastTemplateList::setup);
    add.table("GodcastAdditionList.txt", 4, GodcastAdditionTemplateList::setup);
    // One namespace takes three files here, each through a loader of its own.
    add.table("EquipPolishList.txt", 5, EquipPolishTemplateList::setup);
    add.table("EquipPolishAttrMaxList.txt", 4, EquipPolishTemplateList::setupMax);
    add.table("GodcastPolishPlusList.txt", 8, EquipPolishTemplateList::setupGCPlus);

    add.table("EquipCombineList.txt", 4, EquipCombineTemplateList::setup);
    add.table("ItemSmeltTemplateList.txt", 5, EquipMeltTemplateList::setup);
    add.table("EquipRebuildList.txt", 5, EquipRemoldTemplateList::setup);
    add.table("MallEquipTemplateList.txt", 7, EquipMallTemplateList::setup);

    add.table("EquipStarUpList.txt", 9, EquipStarUpTemplateList::setup);
    add.table("EquipCuiLianList.txt", 9, EquipDipTemplateList::setup);
    add.table("EquipLvAdditionList.txt", 9, EquipLvAddtionTemplateList::setup);
    // The ring and talisman loaders are called parseData, like that of
    // SuitStrengthTemplateList.txt, but are registered in the same way as the setup functions.
    add.table("RingLevelUpList.txt", 8, RingLevelUpTemplateList::parseData);
    add.table("TaliLevelUpList.txt", 9, RuyiLevelUpTemplateList::parseData);

    add.table("GemAdditionList.txt", 9, GemAdditionList::setup);
    add.table("SpecGemAdditionList.txt", 10, TrinketGemSuitTemplateList::setup);
    add.table("GemMeltAdditionList.txt", 11, GemMixSuiteAddtionTemplateList::setup);
    add.table("GemMeltList.txt", 11, GemForgeTemplateList::setup);
    add.table("GemReverseList.txt", 11, GemReForgeTemplateList::setup);

    add.table("PrescriptionTemplateList.txt", 4, GemFormulaTemplateList::setup);
    add.table("GemRefineList.txt", 7, GemRefineTemplateList::setup);
    addWorkshopHandlers(add);
}
