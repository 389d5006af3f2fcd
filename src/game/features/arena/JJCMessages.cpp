/*
 * Sends the single arena's requests and turns the replies into arena state, bus events, notices
 * and result panels. What a reply leaves out is kept in `asked` by the sender and picked up by the
 * handler of the reply. The state itself goes to JJClist, whose cooldown is ended here once the
 * server has confirmed it.
 */
#include "game/features/arena/JJCMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/service/Words.h"
#include "game/features/arena/JJCModuleEvent.h"
#include "game/features/arena/JJClist.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"
#include "runtime/base/lists.h"

namespace {

constexpr Words fightWord{"qorv.core.socketHandlers.JJC.JJCAwardsSocketHandler."};
constexpr Words cooldownWord{"qorv.core.socketHandlers.JJC.JJCClearCDSocketHandler."};

// Parts of the requests that the replies don't repeat.
struct Asked {
    bool isOpenJJC = false;
    int count = 0; // challenges to buy
};
PerGame<Asked> asked;

// The rank enters the text only for a win with a rank other than 0: rank 7 gives text 0, then "7",
// then text 1. A loss ignores the rank.
std::string describeFight(bool won, int rank)
{
    if (!won) return fightWord(3);
    if (rank == 0) return fightWord(2);
    return fightWord(0) + std::to_string(rank) + fightWord(1);
}

void endCooldown()
{
    auto& arena = JJClist::inst();
    // This must come before initCD(), which passes _coldTime to the timers panel as the time left.
    arena._coldTime = 0;
    bus::arena().emit(JJCModuleEvent::CLEAR_JJC_CD);
    arena.initCD();
    const bool vipWithoutPrivilege = selfPlayer().vipPlayerInfo.isVip && !JJClist::clearsForFree();
    noticeText(cooldownWord(vipWithoutPrivilege ? 1 : 0));
}

} // namespace

void EnterJJCSocketHandler::send(bool isOpenJJC)
{
    // The wish is stored only if sendPacket() succeeds, so a request that wasn't sent can't decide
    // what the next reply does.
    if (sendPacket(code)) asked().isOpenJJC = isOpenJJC;
}

void EnterJJCSocketHandler::handlePackage(PackageIn& in)
{
    // Taking the flag also resets it: a further reply without a new request finds false and only
    // updates the state.
    JJClist::inst().initData(in, std::exchange(asked().isOpenJJC, false));
}

void JJCAwardsSocketHandler::handlePackage(PackageIn& in)
{
    const int rank = in.readInt();
    const bool won = in.readByte() != 0;
    auto rewards = readRewards(in);
    const auto closed = [] {
        if (JJClist::clearsForFree()) noticeText(fightWord(4));
    };
    queueResult(create<PvpBattleResultPanel>(describeFight(won, rank), closed), std::move(rewards));
}

void JJCArenaRewardSocketHandler::handlePackage(PackageIn& in)
{
    if (changed(game().JJCGetRewardTime, static_cast<double>(in.readNumber())))
        bus::arena().emit(JJCModuleEvent::UPDATE_JJC_GETREWARD_TIME);
}

void JJCBuyTimesSocketHandler::send(int num)
{
    if (sendPacket(code, num)) asked().count = num;
}

void JJCBuyTimesSocketHandler::handlePackage(PackageIn& in)
{
    switch (in.readInt()) {
    case 0:
        // The reply carries just a result code, so the number of challenges comes from the latest
        // request.
        bus::arena().emit(JJCModuleEvent::UPDATE_JJC_TIIMES, asked().count);
        return;
    case 1:
        return notice("qorv.core.socketHandlers.JJC.JJCBuyTimesSocketHandler.lan0");
    case 2:
        return askTopUp();
    default:
        return;
    }
}

void JJCClearCDSocketHandler::handlePackage(PackageIn& in)
{
    switch (in.readInt()) {
    case 0:
        return endCooldown();
    case 1:
        return noticeText(cooldownWord(2));
    case 2:
        return noticeText(cooldownWord(3));
    case 3:
        return askTopUp();
    default:
        return;
    }
}
