/*
 * Passes battles and their results to the battle module as bus events, and stores battle reports
 * in game().battleReportModel. A battle packet goes through BattleHandOver, which notes in
 * `starts` whether the module is still absent. BattleResultSocketHandler holds a result for that
 * time, and when the module is set up or has failed it settles the result first and then calls
 * endLoading, which clears the flag and may recall cached messages.
 */
#include "game/features/result/BattleMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/Throttle.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/ProtocolCaches.h"
#include "game/core/net/readList.h"
#include "game/features/result/BattleGMInfo.h"
#include "game/features/result/BattleReportModel.h"
#include "runtime/host/errors.h"

#include <optional>

namespace {

// Shared by the handlers here: the throttle limits sendInitBattle, and `loading` is set by
// BattleHandOver::put and cleared by endLoading.
struct Starts {
    Throttle throttle{BattleInitSocketHandler::INTERVAL_TIME, Edge::at, First::counts};
    bool loading = false;
};
PerGame<Starts> starts;

// Called when the module has the battle, or can't be had. Shows the results that have waited, unless the module is
// showing the battle: then it fetches them itself.
void endLoading()
{
    // Clears the flag in any case, even inside the battle scene, and goes on only if it was set. A
    // module event without a waiting battle therefore recalls nothing.
    if (!std::exchange(starts->loading, false) || game().isInBattleScene) return;
    // The call does the work; the loop ends when it returns false.
    while (api().socketManager->recallBattleCache(ProtocolCaches::CLICK_AND_DISCONFIG)) {
    }
}

// Closes the result of the last battle, because a new one begins.
void begin(BattleHandOver& battle, PackageIn& in)
{
    // Must come before put: the event also reaches BattleResultSocketHandler::forget, which drops
    // a result still held from the battle before.
    bus::battle().emit(BattleModuleEvent::CLOSE_BATTLE_REUSLT);
    battle.put(in);
}

struct BattleIllusionIintSocketHandler : Handler<ProtocolType::BATTLE_ILLUSION_INIT> {
    void handlePackage(PackageIn& in) override { begin(battle, in); }

    BattleHandOver battle{BattleModuleEvent::BATTLE_ILLUSION};
};

// Keeps the result until the battle module is there and has its battle, without requesting the module. When a battle
// couldn't be shown, its result is dropped, so that it doesn't reach the next battle.
struct BattleResultSocketHandler : Handler<ProtocolType::BATTLE_RESULT> {
    void init() override
    {
        bus::battle().on(BattleModuleEvent::CLOSE_BATTLE_REUSLT, this, &BattleResultSocketHandler::forget);
        bus::module().on(ModuleEvent::MODULE_FAILED, this, &BattleResultSocketHandler::moduleFailed);
        // The module needs battle and result before the rewards.
        constexpr ListenOptions last{.priority = -1000};
        bus::module().on(ModuleEvent::MODULE_SETUP, this, &BattleResultSocketHandler::moduleReady, last);
    }
    void handlePackage(PackageIn& in) override
    {
        // A newer result replaces one that is still held. Without the module it stays here until
        // moduleReady or forget.
        held = in.readInt();
        if (api().moduleManager->getModule(ModuleType::BATTLE)) tell();
    }
    void tell()
    {
        // Empties `held` before emitting, so the same result can't go out twice, even if a
        // listener leads back here.
        if (const auto result = std::exchange(held, std::nullopt))
            bus::battle().emit(BattleModuleEvent::BATTLE_RESULT, *result);
    }
    void forget() { held.reset(); }
    void moduleFailed(DataEvent& event)
    {
        if (event.data.toInt() != ModuleType::BATTLE) return;
        forget();
        endLoading();
    }
    void moduleReady(DataEvent& event)
    {
        if (event.data.toInt() != ModuleType::BATTLE) return;
        // The result goes out before endLoading recalls the waiting messages, so they can't
        // overtake it.
        guarded([this] { tell(); });
        endLoading();
    }

    std::optional<int> held;
};

struct BattleGMSocketHandler : Handler<ProtocolType::BATTLE_SWITCH> {
    void handlePackage(PackageIn& in) override
    {
        // Both bytes are read before the type is checked; a type other than TYPE_SKILL_ZERO_CD
        // changes nothing.
        const int type = in.readByte();
        const int value = in.readByte();
        if (type == BattleGMInfo::TYPE_SKILL_ZERO_CD) BattleGMInfo::SKILL_ZERO_CD() = value;
    }
};

} // namespace

// The callback copies the view, not its characters, so `eventType` must outlive this object, as
// the BattleModuleEvent constants do.
BattleHandOver::BattleHandOver(std::string_view eventType)
    : held_(moduleGate(ModuleType::BATTLE, SetModuleUtils::addBattle, Unless::failed), [eventType](const Kept& kept) {
          // Goes back to where put found the packet. If that was position 8 and another reader has
          // moved on to 20, listeners still start at 8.
          kept.packet->setPosition(kept.firstField);
          guarded([&] { bus::battle().emit(eventType, kept.packet); });
      })
{
}

void BattleHandOver::put(PackageIn& in)
{
    // Set before the packet is handed over, so that a module event raised during that call already
    // finds the right flag.
    starts->loading = !api().moduleManager->getModule(ModuleType::BATTLE);
    held_.put({&in, in.position()});
}

bool battleLoads()
{
    return starts->loading;
}

void BattleInitSocketHandler::sendInitBattle(int battleId)
{
    // A request that the throttle refuses is dropped, not sent later.
    if (starts->throttle.pass()) sendPacket(code, battleId);
}

void BattleInitSocketHandler::handlePackage(PackageIn& in)
{
    begin(battle_, in);
}

void BattleReportInfoHandler::handlePackage(PackageIn& in)
{
    const auto reports = create<BattleReportStruct>();
    reports->system = in.readShort();
    reports->floor = in.readShort();
    reports->reportList = readList(in, BattleReportInfo::read);
    // The entries a, b, c of the message become c, b, a.
    std::ranges::reverse(reports->reportList);
    reports->battleName = BattleReportModel::getTitle(reports->system, reports->floor);
    // Comes last because setReport emits an event with this object, so list and title must be
    // complete by then.
    game().battleReportModel->setReport(reports->system, reports->floor, reports);
}

void FirstDownHandler::handlePackage(PackageIn& in)
{
    // System and floor are read into variables first, because the order in which call arguments
    // are evaluated isn't fixed and the player's fields follow them in the packet.
    const int system = in.readShort();
    const int floor = in.readShort();
    game().battleReportModel->setFirstDown(system, floor, BattleReportInfo::read(in));
}

// Also registers the handlers of the unnamed namespace above, which can't be named outside this
// file.
void addBattleHandlers(Registrar& add)
{
    add.handler<BattleInitSocketHandler>();
    add.handler<BattleIllusionIintSocketHandler>();
    add.handler<BattleReConnect>();
    add.handler<BattleResultSocketHandler>();
    add.handler<BattleGMSocketHandler>();
    add.handler<BattleReportInfoHandler>();
    add.handler<BattleReportEnterHandler>();
    add.handler<FirstDownHandler>();
}
