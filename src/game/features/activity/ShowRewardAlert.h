#pragma once

#include <string>
#include <vector>

struct RewardContent;

// Tells the player what fetched rewards gave.
namespace ShowRewardAlert {

// One after the other.
void showRewardPanel(const std::vector<RewardContent>& contents);
// Names and counts in a sentence; "" without items.
std::string getRewardDesc(const RewardContent& content);
// The icon of a type of reward.
inline int getRewardTypeID(int type)
{
    return type;
}

} // namespace ShowRewardAlert
