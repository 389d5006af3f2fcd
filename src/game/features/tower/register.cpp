/*
 * Hands the tower's tables, message handlers and first request to the Registrar. The challenge
 * tower, the mystery place and the sky palace are all registered through this one function, each
 * with its own setup and handlers.
 */
#include "game/features/tower/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/tower/MysteryPlaceMessages.h"
#include "game/features/tower/MysteryPlaceTemplate.h"
#include "game/features/tower/SkyPalaceMessages.h"
#include "game/features/tower/SkyPalaceTables.h"
#include "game/features/tower/TowerMessages.h"
#include "game/features/tower/TowerTables.h"

void registerTower(Registrar& add)
{
    add.table("TowerTemplateList.txt", 6, TowerTemplateList::setup);
    add.table("TowerMallTemplateList.txt", 6, TowerMallTemplateList::setup);
    add.table("TowerSecretLandList.txt", 8, MysteryPlaceTemplate::setup);
    add.table("TowerPalaceTemplateList.txt", 8, SkyPalaceTemplate::setup);
    add.table("StweaponPlaceTemplateList.txt", 8, StWeaponPalaceTemplate::setup);
    addTowerHandlers(add);
    addMysteryPlaceHandlers(add);
    addSkyPalaceHandlers(add);
    // Uses the refresh mode, so the reply fills the model without opening the tower.
    add.firstRequest(ModuleType::TOWER, GetTowerInfoHandler::sendGetInfo);
}
