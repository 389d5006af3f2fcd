#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/result/rewards.h"

struct DropTemplateInfo;

// Events that TheEightInfo emits.
struct TheEightDataEvent {
    static constexpr std::string_view REMOVE_REWARD_ITEM = "TheEightDataEvent_removeRewardItem"; // data: the heaven
};

// Events on bus::theEight().
struct TheEightModuleEvent {
    // Data: {retFlag}, the flag that was given to GetTheEightInfoHandler::send().
    static constexpr std::string_view RETURN_THE_EIGHT_INFO = "TheEightModuleEvent_returnTheEightInfo";
    // Data: {isWin, heaven, floor}.
    static constexpr std::string_view CHALLENGE_RESULT = "TheEightModuleEvent_challengeResult";
    static constexpr std::string_view SWEEP_START = "TheEightModuleEvent_sweepStart";
    static constexpr std::string_view SWEEP_END = "TheEightModuleEvent_sweepEnd";
    // Data: a list of TheEightFloorRewardInfo.
    static constexpr std::string_view SWEEP_RESULT = "TheEightModuleEvent_sweepResult";
};

// The reward for clearing a heaven for the first time.
struct TheEightRewardItemInfo {
    enum : int { STATE_CAN_FETCH = 0, STATE_FETCHED = 1, STATE_CANNOT_FETCH = 2 };

    int heaven = 0;
    int dropID = 0;
    int state = STATE_CAN_FETCH;
};

using TheEightResultRewardItemInfo = RewardEntry;

// What one swept floor gave.
struct TheEightFloorRewardInfo : Object {
    int heaven = 0;
    int floor = 0;
    RewardList rewards;
};

// A floor as the module lists it.
struct TheEightFloorInfo {
    const DropTemplateInfo* dropTemplate() const;

    int heaven = 0;
    int floor = 0;
    int dropID = 0;
};

// The player's progress through the heavens of the eight immortals.
class TheEightInfo : public Model {
public:
    static constexpr int FLOOR_MAX = 8; // floors in each heaven

    bool hasData() const { return recordHeaven > 0; }
    // Returns whether the data has come, and is of today.
    bool isDataValid() const;
    bool canReset() const { return !isFirstDay && resetCount == 0 && (currHeaven > 1 || currFloor > 1); }
    // Returns whether the next floor can be swept: floors up to the record needn't be fought again.
    bool canSweep() const { return currHeaven * FLOOR_MAX + currFloor <= recordHeaven * FLOOR_MAX + recordFloor; }
    void cleanBossSeq() { bossSeqList.clear(); }

    // --- First-clear rewards ---
    // Replaces the reward of the same heaven.
    void addRewardItemInfo(TheEightRewardItemInfo info);
    // Emits REMOVE_REWARD_ITEM when the heaven had a reward.
    void removeRewardItemInfo(int heaven);
    void cleanAllRewardInfo() { rewardList.clear(); }
    const TheEightRewardItemInfo* getRewardInfo(int heaven) const;
    // Returns the reward of the lowest heaven among those that can be fetched now, or nullptr.
    const TheEightRewardItemInfo* getFirstRewardInfo() const;
    bool hasReward2Fetch() const { return getFirstRewardInfo() != nullptr; }
    // Returns whether there is a reward that hasn't been fetched, even if it can't be fetched yet.
    bool hasReward() const;

    // --- The rewards of the last fight ---
    void addResultRewardItemInfo(TheEightResultRewardItemInfo info) { resultRewardList_.push_back(std::move(info)); }
    void cleanAllResultRewardInfo() { resultRewardList_.clear(); }
    RewardList& getResultRewardInfo() { return resultRewardList_; }

    int lastUpdateTime = 0; // server seconds
    int recordHeaven = 0;
    int recordFloor = 0;
    // Where the next fight takes place.
    int currHeaven = 0;
    int currFloor = 0;
    int currDropID = 0;
    int refreshBossCost = 0;
    int resetCount = 0;      // resets used today
    bool isFirstDay = false; // this is the player's first day with the challenge
    bool isSweeping = false; // used only by the module
    bool isAllChallengeFinish = true;
    std::vector<int> bossSeqList;
    std::vector<TheEightRewardItemInfo> rewardList;

private:
    RewardList resultRewardList_;
};
