/*
 * Passes each function's own name to later() and reads nothing from the rewards it is given.
 */
#include "game/features/activity/ShowRewardAlert.h"

#include "game/core/common/later.h"

void ShowRewardAlert::showRewardPanel(const std::vector<RewardContent>&)
{
    later("ShowRewardAlert::showRewardPanel");
}

std::string ShowRewardAlert::getRewardDesc(const RewardContent&)
{
    return later("ShowRewardAlert::getRewardDesc");
}
