/*
 * Hooks the item feature into the game by naming the reader of each of its tables and adding its
 * message handlers.
 */
#include "game/features/item/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/item/ItemTables.h"

void registerItem(Registrar& add)
{
    add.table("ItemTemplateList.txt", 1, ItemTemplateList::setup);
    add.table("ItemEquipList.txt", 3, ItemTemplateList::setupEquitTemplate);
    add.table("ItemGemList.txt", 3, ItemTemplateList::setupGemTemplate);
    add.table("ItemPropsList.txt", 3, ItemTemplateList::setupPropTemplate);
    // This reader stops at a row whose item has no template, so the templates must exist before it
    // runs.
    add.table("ItemOpenList.txt", 7, ItemTemplateList::openSetup);
    add.table("ItemEffectList.txt", 1, ItemEffectTemplateList::setup);
    add.table("ItemMapList.txt", 1, ItemMapTemplateList::setup);
    add.table("OrangeItemTemplateList.txt", 2, OrangeItemTemplateList::parseData);
    add.table("ItemCategoryTemplateList.txt", 2, PlaceCategoryTemaplteList::parseData);
    addItemHandlers(add);
}
