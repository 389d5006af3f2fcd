/*
 * Turns the server's messages about the challenge into stored progress, events on bus::theEight(),
 * notices and a result panel. The info reply overwrites the progress in TheEightInfo, while a
 * reset or a refresh of the bosses only shows a notice. The sweep handlers start in
 * TheEightSweepHandler::handlePackage(), which reads the result byte, so each succeeded() begins
 * with the byte after it. Swept floors aren't stored but travel in the event.
 */
#include "game/features/arena/TheEightMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/arena/TheEightInfo.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/result/resultPanels.h"

namespace {

// The current heaven of a player who has cleared them all.
constexpr int lastHeaven = 9;

TheEightRewardItemInfo readFirstClearReward(PackageIn& in)
{
    TheEightRewardItemInfo reward;
    reward.heaven = in.readByte();
    reward.dropID = in.readInt();
    reward.state = in.readByte();
    return reward;
}

Ref<TheEightFloorRewardInfo> readSweptFloor(PackageIn& in)
{
    auto swept = create<TheEightFloorRewardInfo>();
    swept->heaven = in.readByte();
    swept->floor = in.readByte();
    swept->rewards = readRewards(in);
    return swept;
}

// Listeners get a list in every case, even when the message brought a single floor.
void announceSwept(const std::vector<Ref<TheEightFloorRewardInfo>>& floors)
{
    bus::theEight().emit(TheEightModuleEvent::SWEEP_RESULT, listOf(floors));
}

} // namespace

void GetTheEightInfoHandler::handlePackage(PackageIn& in)
{
    // The fields are read in the order of the message, and the reading is finished before any of
    // the old progress is overwritten.
    const int recordHeaven = in.readByte();
    const int recordFloor = in.readByte();
    const int retFlag = in.readByte();
    const int heaven = in.readByte();
    const int floor = in.readByte();
    const int dropId = in.readInt();
    auto bosses = readList(in, &PackageIn::readByte);
    const auto rewards = readList(in, readFirstClearReward);
    const int refreshCost = in.readInt();
    const int resets = in.readByte();
    const bool firstDay = in.readByte() == 1;

    auto& ladder = *game().theEightInfo;
    ladder.recordHeaven = recordHeaven;
    ladder.recordFloor = recordFloor;
    // Once everything is cleared the server sends 0, which becomes heaven 9 here and floor 8
    // below. The comparisons in TheEightInfo then still work: with a record of heaven 9, floor 8,
    // canSweep() compares 80 with 80.
    ladder.currHeaven = heaven != 0 ? heaven : lastHeaven;
    ladder.currFloor = floor != 0 ? floor : TheEightInfo::FLOOR_MAX;
    ladder.currDropID = dropId;
    // This has to test the value that was read, because currHeaven has already been turned from 0
    // into 9.
    ladder.isAllChallengeFinish = heaven == 0;
    ladder.bossSeqList = std::move(bosses);
    // Without clearing first, heavens that the message doesn't name would keep their old rewards,
    // and each replaced one would emit REMOVE_REWARD_ITEM.
    ladder.cleanAllRewardInfo();
    for (const auto& reward : rewards) ladder.addRewardItemInfo(reward);
    ladder.refreshBossCost = refreshCost;
    ladder.resetCount = resets;
    ladder.isFirstDay = firstDay;
    bus::theEight().emit(TheEightModuleEvent::RETURN_THE_EIGHT_INFO, record({{"retFlag", retFlag}}));
    // This is set last, so that listeners can still tell whether the data that they had was of another day.
    ladder.lastUpdateTime = GameTime::currServerTime();
}

void ChallengeTheEightResultHandler::handlePackage(PackageIn& in)
{
    // Here 0 means a win, the reverse of the byte in the single arena's result.
    const bool won = in.readByte() == 0;
    const int heaven = in.readByte();
    const int floor = in.readByte();
    auto& rewards = game().theEightInfo->getResultRewardInfo();
    rewards = readRewards(in);
    // After a loss the panel gets an empty list, though the rewards that were read stay stored.
    // After a win it gets a copy, so the stored list is still whole when CHALLENGE_RESULT goes
    // out.
    queueResult(create<PveBattleResultPanel>(), won ? rewards : RewardList());
    bus::theEight().emit(TheEightModuleEvent::CHALLENGE_RESULT,
                         record({{"isWin", won}, {"heaven", heaven}, {"floor", floor}}));
}

void FetchTheEightRewardHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText refusals[]{{1, "qorv.common.bagFull"}};

    // Any result but 0 ends the handling here, so a refused reward stays in the list.
    if (const int result = in.readByte()) return noticeByResult(result, refusals);
    // The heaven precedes the items in the message, so it must be read before readRewards() below.
    game().theEightInfo->removeRewardItemInfo(in.readByte());
    std::string items;
    // Items without a template are left out. The others are joined like "Herbx3 Orex1 ", and if
    // none is left no notice appears.
    for (const auto& reward : readRewards(in))
        if (const auto* item = ItemTemplateList::getTemplate(reward.templateID))
            items += item->name() + 'x' + std::to_string(reward.num) + ' ';
    if (!items.empty())
        noticeText(LanguageManager::getWord("qorv.core.socketHandlers.theEight.FetchTheEightRewardHandler.lan0")
                   + items);
}

void TheEightRefreshBossHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() == 0) notice("qorv.core.socketHandlers.theEight.TheEightRefreshBossHandler.lan0");
}

void ResetTheEightHandler::handlePackage(PackageIn& in)
{
    notice(in.readByte() == 0 ? "tarne.theEight.resetSuccess" : "tarne.theEight.resetFail");
}

void StartSweepTheEightHandler::succeeded(PackageIn&)
{
    bus::theEight().emit(TheEightModuleEvent::SWEEP_START);
}

void SweepResultTheEightHandler::succeeded(PackageIn& in)
{
    announceSwept({readSweptFloor(in)});
}

void SweepEndResultTheEightHandler::succeeded(PackageIn& in)
{
    // The rewards go out before SWEEP_END, so listeners have the last floor by the time they learn
    // that the sweep is over.
    announceSwept({readSweptFloor(in)});
    bus::theEight().emit(TheEightModuleEvent::SWEEP_END);
}

void SweepAccTheEightHandler::succeeded(PackageIn& in)
{
    announceSwept(readList(in, readSweptFloor));
    bus::theEight().emit(TheEightModuleEvent::SWEEP_END);
}

void ExitSweepTheEightHandler::succeeded(PackageIn&)
{
    // Leaving a sweep brings no floors, so SWEEP_END goes out alone.
    bus::theEight().emit(TheEightModuleEvent::SWEEP_END);
}
