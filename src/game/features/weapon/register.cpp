/*
 * Connects the immortal weapons to the game. It pairs seven table files with the parsers that fill
 * the lists, then adds the handlers for the weapons' server messages.
 */
#include "game/features/weapon/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/weapon/StweaponMessages.h"
#include "game/features/weapon/StweaponTables.h"

void registerWeapon(Registrar& add)
{
    add.table("StweaponTemplateList.txt", 8, StweaponTemplateList::parseData);
    add.table("StWeaponMallTemplateList.txt", 8, StWeaponMallTemplateList::parseData);
    add.table("StweaponUpgradeList.txt", 8, StWeaponUpgradeList::parseData);
    // The file name begins with "Sb" while the list is called Stweapon; the next two lines differ
    // in the same way. A search for the list's name won't lead to the file.
    add.table("SbEquipPolishList.txt", 8, StweaponPolishList::parseData);
    add.table("SbEquipPolishAttrMaxList.txt", 8, StweaponPolishMaxList::parseData);
    add.table("SbDefaultAttrList.txt", 8, StweaponDefaultAttrList::parseData);
    add.table("StweaponAdditionList.txt", 9, StWeaponAdditionList::parseData);

    add.handler<ImmortalsStwpUpdateHandler>();
    add.handler<ImmortalsPlaceUpdateHandler>();
    add.handler<ImmortalsFightUpdateHandler>();
    add.handler<StReferSocketHandler>();
    add.handler<ImmortalsPlayerInfoHandler>();
}
