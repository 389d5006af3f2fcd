#pragma once

#include "game/core/common/game.h"

struct RewardContent;

// Tells the player what fetched rewards gave.
namespace ShowRewardAlert {

// Shows the rewards one after the other, each when the one before is confirmed. Rewards for a rank show in a message
// box, the others in a panel.
void showRewardPanel(const std::vector<RewardContent>& contents);
// Shows a reward for a rank in a message box. `hasReward` adds the button that fetches all pending rewards.
void showRewardAlert(const RewardContent& rewardCont, Fn cbConfirm, bool hasReward);
// Returns a sentence with the names and counts of the items, or "" without items.
std::string getRewardDesc(const RewardContent& content);
// Does the same as getRewardDesc(), with another prefix and separator.
std::string describeItems(const RewardContent& content, std::string_view prefix, std::string_view separator);
// Returns the id of the icon for a type of reward.
inline int getRewardTypeID(int type)
{
    return type;
}
// Returns how many rewards are pending.
int getRestRewardNum();

} // namespace ShowRewardAlert
