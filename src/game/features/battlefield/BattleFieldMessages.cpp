#include "game/features/battlefield/BattleFieldMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/battlefield/BattleFieldModuleEvent.h"
#include "game/features/result/resultPanels.h"

void BattleFieldStartHandler::handlePackage(PackageIn&)
{
    SetModuleUtils::addBattleField();
    bus::battleField().emit(BattleFieldModuleEvent::START_BATTLE_FIELD);
}

EnterBattleFieldHandler::EnterBattleFieldHandler()
    : entry_(moduleGate(ModuleType::BATTLE_FIELD, [] { SetModuleUtils::addBattleField(false); }),
             [](std::monostate) { bus::battleField().emit(BattleFieldModuleEvent::ENTER_BATTLE_FIELD_REALLY); })
{
}

void BattleFieldEndHandler::handlePackage(PackageIn&)
{
    bus::battleField().emit(BattleFieldModuleEvent::END_BATTLE_FIELD);
    api().moduleManager->removeModule(ModuleType::BATTLE_FIELD);
}

void DreamLakeBattleReward::handlePackage(PackageIn& in)
{
    auto rewards = readRewards(in);
    queueResult(create<PveBattleResultPanel>(PveBattleResultPanel::DREAM_LAKE), std::move(rewards));
}
