/*
 * Sends the requests to enter dungeons and turns the server's replies into game state, dialogs and
 * scene events. Replies about progress go straight to the lists held by the game object, which
 * parse the packet themselves. The copper dungeon instead passes its entry through a gate for the
 * scene module, because that module may not be ready when the reply arrives. The attack throttle
 * and the waiting entry are kept per game, since the senders are static and the handlers hold no
 * state.
 */
#include "game/features/dungeon/DungeonMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/Throttle.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/modules.h"
#include "game/features/dungeon/DungeonProgress.h"
#include "game/features/mall/AddVigourUtils.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

struct Attacks {
    Throttle throttle{CopperDupAttackHandler::INTERVAL_TIME, Edge::at, First::counts};
};
PerGame<Attacks> attacks;

struct CopperEntry {
    HandOver<Value> waiting{sceneGate(),
                            [](const Value& entry) { bus::scene().emit(SceneModuleEvent::COPPER_DUP_ENTER, entry); }};
};
PerGame<CopperEntry> copperEntry;

struct SingleDupUpdateSocketHandler : Handler<ProtocolType::PP_DUP_LIST_UPDATE> {
    void handlePackage(PackageIn& in) override { game().singleDupList->parseData(in); }
};

struct SingleAdventureDupUpdateSocketHandler : Handler<ProtocolType::PP_DUP_1_LIST_UPDATE> {
    void handlePackage(PackageIn& in) override { game().singleAdvDupList->parseData(in); }
};

} // namespace

void EnterDupSocketHandler::enterDup(int dupId)
{
    // Captures the id by value, so that the copy given to addVigourFunc doesn't depend on this
    // call's stack frame.
    const auto enter = [dupId] {
        sendPacket(ProtocolType::PP_SIT_START_OR_CANCLE, i8(0)); // stands up, sitting or not
        sendPacket(code, dupId);
    };
    if (selfPlayer().physicalValue() >= CommonConfig::dupPowerUse) return enter();
    AddVigourUtils::addVigourFunc(enter);
}

void EnterDupSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int refused = -1; // says nothing of the dungeon that the player may be in
    const int dupId = in.readInt();
    // A refusal leaves curDupId as it was and only shows the dialog; any other id becomes the
    // current dungeon.
    if (dupId != refused) {
        game().curDupId = dupId;
        return;
    }
    alert({.text = LanguageManager::getWord("qorv.core.socketHandlers.copy.EnterDupSocketHandler.lan0"),
           .title = LanguageManager::getWord("qorv.core.socketHandlers.copy.EnterDupSocketHandler.lan1")});
}

void MultiDupPassedSocketHandler::handlePackage(PackageIn& in)
{
    game().multiDups->parseData(in);
}

// --- The copper dungeon ---

void CopperDupEnterHandler::handlePackage(PackageIn& in)
{
    const int copper = in.readInt();
    const int time = in.readInt();
    copperEntry->waiting.put(record({{"copper", copper}, {"time", time}}));
}

void CopperDupAttackHandler::send()
{
    // An attack that comes too early is dropped, not queued, so the caller must ask again.
    if (attacks->throttle.pass()) sendPacket(code);
}

void CopperDupLeaveHandler::handlePackage(PackageIn&)
{
    // Comes before the exit event: an entry still waiting at the gate would otherwise be announced
    // after the player has left.
    copperEntry->waiting.withdraw();
    bus::scene().emit(SceneModuleEvent::COPPER_DUP_EXIT);
}

// CopperDupAttackHandler is left out because it only sends and has no handlePackage of its own.
void addDungeonHandlers(Registrar& add)
{
    add.handler<EnterDupSocketHandler>();
    add.handler<SingleDupUpdateSocketHandler>();
    add.handler<SingleAdventureDupUpdateSocketHandler>();
    add.handler<MultiDupPassedSocketHandler>();
    add.handler<CopperDupEnterHandler>();
    add.handler<CopperDupLeaveHandler>();
}
