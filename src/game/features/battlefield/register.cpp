/*
 * Hands the battlefield's message handlers and the loader of its shop table to the registrar. A
 * new handler in this folder has to be added here too, unless a module registers it itself.
 */
#include "game/features/battlefield/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/battlefield/BattleFieldMessages.h"
#include "game/features/battlefield/GodsBfMessages.h"
#include "game/features/battlefield/GodsBfShopTemplateList.h"

void registerBattlefield(Registrar& add)
{
    add.handler<BattleFieldStartHandler>();
    add.handler<BattleFieldEndHandler>();
    add.handler<EnterBattleFieldHandler>();

    // Ties the table file to the loader that fills the list behind shopList() and getTemplate().
    add.table("GodsBfShopTemplateList.txt", 9, GodsBfShopTemplateList::setup);
    add.handler<RequestGodsBFSocketHandler>();
    add.handler<EnterGodsBfSockeHandler>();
    add.handler<ExitGodsBFSocketHandler>();
    add.handler<AttackPlayerInGodsBfSocketHandler>();
    add.handler<GodsBFresultSocketHandler>();
    add.handler<UpdateContinueKillNumHandler>();

    add.handler<DreamLakeBattleReward>();
}
