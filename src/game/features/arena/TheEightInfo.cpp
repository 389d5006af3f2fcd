/*
 * Answers questions about the player's progress through the heavens and looks after the
 * first-clear rewards. Adding a reward first removes that of the same heaven, so that a lookup by
 * heaven has one answer.
 */
#include "game/features/arena/TheEightInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/moments.h"
#include "game/core/common/rows.h"
#include "game/features/loot/DropTemplateList.h"

#include <algorithm>

using Reward = TheEightRewardItemInfo;

const DropTemplateInfo* TheEightFloorInfo::dropTemplate() const
{
    return DropTemplateList::getTemplate(dropID);
}

bool TheEightInfo::isDataValid() const
{
    // A lastUpdateTime of 0 means that no data has come, so it fails before its day is looked at.
    const auto isAnotherDay = cycleTest(CommonConfig::REFRESH_TIME_3());
    return lastUpdateTime != 0 && !isAnotherDay(lastUpdateTime);
}

void TheEightInfo::addRewardItemInfo(Reward info)
{
    // When this replaces a reward, REMOVE_REWARD_ITEM goes out before the new one is in the list.
    removeRewardItemInfo(info.heaven);
    rewardList.push_back(info);
}

void TheEightInfo::removeRewardItemInfo(int heaven)
{
    if (std::erase_if(rewardList, [heaven](const Reward& reward) { return reward.heaven == heaven; }) > 0)
        emit(TheEightDataEvent::REMOVE_REWARD_ITEM, heaven);
}

const Reward* TheEightInfo::getRewardInfo(int heaven) const
{
    return firstWith(rewardList, &Reward::heaven, heaven);
}

const Reward* TheEightInfo::getFirstRewardInfo() const
{
    const Reward* first = nullptr;
    // Rewards stand in the order in which they were added, not by heaven, so the whole list is
    // searched.
    for (const auto& reward : rewardList)
        if (reward.state == Reward::STATE_CAN_FETCH && (!first || reward.heaven < first->heaven)) first = &reward;
    return first;
}

bool TheEightInfo::hasReward() const
{
    return std::ranges::any_of(rewardList, [](const Reward& reward) { return reward.state != Reward::STATE_FETCHED; });
}
