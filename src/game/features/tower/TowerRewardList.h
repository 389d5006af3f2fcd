#pragma once

#include "game/core/common/game.h"

#include <map>

struct TowerRewardItemInfo {
    bool operator==(const TowerRewardItemInfo&) const = default;

    int floor = 0;
    int templateID = 0;
    int num = 0;
};

// The rewards that the server has given for each floor. The get functions return the list's own data, or nullptr.
class TowerRewardList : public Object {
public:
    enum : int { CHALLENGE_REWARD = 1, SWEEP_REWARD = 2 };
    using Lines = std::vector<TowerRewardItemInfo>;
    using Floors = std::map<int, Lines>;

    // A floor has one line for each template. Further rewards of that template are added to its line.
    void addRewardInfo(int rewardType, const TowerRewardItemInfo& rewardInfo);
    void cleanRewardsInfo(int rewardType) { types_.erase(rewardType); }
    void cleanFloorRewardInifo(int rewardType, int floor);

    Floors* getRewardInfo(int rewardType);
    Lines* getFloorRewardInfo(int rewardType, int floor);
    Lines* getChallengeRewardInfo(int floor) { return getFloorRewardInfo(CHALLENGE_REWARD, floor); }
    Lines* getSweepRewardInfo(int floor) { return getFloorRewardInfo(SWEEP_REWARD, floor); }

    // Returns names and amounts in the colours of the items' qualities. Also sorts the floor's lines by template id.
    std::string getRewardHtmlDesc(int rewardType, int floor);
    std::string getSweepRewardHtmlDesc(int floor) { return getRewardHtmlDesc(SWEEP_REWARD, floor); }

private:
    std::map<int, Floors> types_;
};
