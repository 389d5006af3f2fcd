/*
 * Registers the result feature by passing the registrar on to addBattleHandlers().
 */
#include "game/features/result/register.h"

#include "game/features/result/BattleMessages.h"

void registerResult(Registrar& add)
{
    addBattleHandlers(add);
}
