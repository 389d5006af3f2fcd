#pragma once

#include "game/core/bus/DataEvent.h"

// What a feature hands to the activity bar for one icon.
class ActivityIconData : public Model {
public:
    int id = 0;  // of its system
    int num = 1; // on its badge
    Value data;  // of a reward icon: a list of RewardListItem
};

namespace ActivityIconDataList {

// The reward icons, one for each id, in the order of their last arrival.
std::vector<Ref<ActivityIconData>>& rewardList();

} // namespace ActivityIconDataList

struct IconOptions {
    int count = 1; // 0 shows nothing
    Value data;
    int seconds = -1;
    int param = 0;
    bool glow = false;
};

// Replaces the icon of that id. Before the bar exists icons wait, and hideIcon takes them out again.
void showIcon(int id, const IconOptions& options = {});
void hideIcon(int id);
