#pragma once

#include "game/core/common/game.h"

struct RewardContent;

// Tells the player what fetched rewards gave.
namespace ShowRewardAlert {

// One after the other, each when the one before is confirmed: ranks in a message box, the others in a panel.
void showRewardPanel(const std::vector<RewardContent>& contents);
// `hasReward` adds the button that fetches all pending rewards.
void showRewardAlert(const RewardContent& rewardCont, Fn cbConfirm, bool hasReward);
// Names and counts in a sentence; "" without items.
std::string getRewardDesc(const RewardContent& content);
// The same with other words.
std::string describeItems(const RewardContent& content, std::string_view prefix, std::string_view separator);
// The icon of a type of reward.
inline int getRewardTypeID(int type)
{
    return type;
}
// How many are pending.
int getRestRewardNum();

} // namespace ShowRewardAlert
