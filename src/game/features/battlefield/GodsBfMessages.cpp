/*
 * Handles the messages of the gods' battlefield. Entering, leaving and the settlement are each
 * packed into a ToMultiPlayerBfData and passed to SetModuleUtils::addGodsBf(), while the player's
 * standing and run of kills go into the record behind getGodsBfInfo(). Fields are read in message
 * order, so the reads mustn't be rearranged.
 */
#include "game/features/battlefield/GodsBfMessages.h"

#include "game/core/common/notice.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/battlefield/GodsBfState.h"
#include "game/features/battlefield/SelfHonourInfo.h"
#include "game/features/result/rewards.h"
#include "runtime/base/numbers.h"

namespace {

// Adds up the rewards of one template, so that several entries count together: 3 and 5 give 8. The
// sum has 64 bits and is narrowed once, at the end.
int countOf(int templateId, const RewardList& rewards)
{
    int64_t count = 0;
    for (const auto& reward : rewards)
        if (reward.templateID == templateId) count += reward.num;
    return toInt32(count);
}

} // namespace

void RequestGodsBFSocketHandler::handlePackage(PackageIn& in)
{
    getGodsBfInfo().initData(in);
}

void EnterGodsBfSockeHandler::handlePackage(PackageIn& in)
{
    // Read into locals first, because C++ doesn't fix the order in which the arguments of a call
    // are evaluated.
    const int battleType = in.readByte();
    const bool mixedPlatforms = in.readByte() == 1;
    const int camp = in.readByte();
    const int secondsLeft = in.readInt();
    const auto entry =
        create<ToMultiPlayerBfData>(ToMultiPlayerBfData::ENTER_BATTLE_FIELD, battleType, camp, secondsLeft);
    entry->isMixPlatform = mixedPlatforms;
    SetModuleUtils::addGodsBf(entry);
}

void ExitGodsBFSocketHandler::handlePackage(PackageIn&)
{
    SetModuleUtils::addGodsBf(create<ToMultiPlayerBfData>(ToMultiPlayerBfData::EXIT_BATTLE_FIELD));
    // Without this the camps of the battle just left would still be there when the player enters
    // the next one.
    game().godsBfState->clearGodsCampInfo();
}

void AttackPlayerInGodsBfSocketHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText refusals[]{{1, "tarne.godsBf.attackTip1"}, {2, "tarne.godsBf.attackTip2"}};

    noticeByResult(in.readByte(), refusals);
}

void GodsBFresultSocketHandler::handlePackage(PackageIn& in)
{
    const auto result = create<GodsBFresultInfo>();
    result->winCamp = in.readByte();
    result->leftCampPointNum = in.readInt();
    result->rightCampPointNum = in.readInt();
    result->rankNum = in.readShort();
    result->myCamp = in.readByte();
    result->pointNum = in.readInt();
    result->killNum = in.readInt();
    result->honourNum = in.readInt();
    const auto rewards = readRewards(in);
    result->lowLevTokenNum = countOf(GodsBFresultInfo::LOW_TOKEN, rewards);
    result->hightLevTokenNum = countOf(GodsBFresultInfo::HIGH_TOKEN, rewards);

    const auto settlement = create<ToMultiPlayerBfData>(ToMultiPlayerBfData::ENTER_RESULT_PANEL);
    settlement->resultInfo = result;
    SetModuleUtils::addGodsBf(settlement);
}

void UpdateContinueKillNumHandler::handlePackage(PackageIn& in)
{
    getGodsBfInfo().setContinueKillNum(in.readInt());
}
