/*
 * Turns the camp battlefield's messages into events on bus::battleField() and into adding or
 * removing its module, and queues a result panel for the dream lake's rewards. The reply to an
 * enter request passes through a handover kept per game, so its event can wait for the module's
 * gate.
 */
#include "game/features/battlefield/BattleFieldMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/modules.h"
#include "game/features/battlefield/BattleFieldModuleEvent.h"
#include "game/features/result/resultPanels.h"

#include <variant>

namespace {

struct Entry {
    // The reply's content isn't read, so the value handed over is empty: only its arrival counts.
    HandOver<std::monostate> waiting{
        moduleGate(ModuleType::BATTLE_FIELD, [] { SetModuleUtils::addBattleField(false); }),
        [](std::monostate) { bus::battleField().emit(BattleFieldModuleEvent::ENTER_BATTLE_FIELD_REALLY); }};
};
PerGame<Entry> entry;

} // namespace

void BattleFieldStartHandler::handlePackage(PackageIn&)
{
    SetModuleUtils::addBattleField();
    bus::battleField().emit(BattleFieldModuleEvent::START_BATTLE_FIELD);
}

void EnterBattleFieldHandler::handlePackage(PackageIn&)
{
    entry->waiting.put({});
}

void BattleFieldEndHandler::handlePackage(PackageIn&)
{
    // Withdrawn first, so that a reply still waiting can't announce an entry after the end of the
    // battle.
    entry->waiting.withdraw();
    bus::battleField().emit(BattleFieldModuleEvent::END_BATTLE_FIELD);
    api().moduleManager->removeModule(ModuleType::BATTLE_FIELD);
}

void DreamLakeBattleReward::handlePackage(PackageIn& in)
{
    auto rewards = readRewards(in);
    queueResult(create<PveBattleResultPanel>(PveBattleResultPanel::DREAM_LAKE), std::move(rewards));
}
