#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/result/rewards.h"

struct DropTemplateInfo;

// On TheEightInfo.
struct TheEightDataEvent {
    static constexpr std::string_view REMOVE_REWARD_ITEM = "TheEightDataEvent_removeRewardItem"; // data: the heaven
};

// On bus::theEight().
struct TheEightModuleEvent {
    // Data: {retFlag}, as the request gave it.
    static constexpr std::string_view RETURN_THE_EIGHT_INFO = "TheEightModuleEvent_returnTheEightInfo";
    // Data: {isWin, heaven, floor}.
    static constexpr std::string_view CHALLENGE_RESULT = "TheEightModuleEvent_challengeResult";
    static constexpr std::string_view SWEEP_START = "TheEightModuleEvent_sweepStart";
    static constexpr std::string_view SWEEP_END = "TheEightModuleEvent_sweepEnd";
    // Data: a list of TheEightFloorRewardInfo.
    static constexpr std::string_view SWEEP_RESULT = "TheEightModuleEvent_sweepResult";
};

// The reward for clearing a heaven the first time.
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

// The player's climb of the eight immortals' heavens.
class TheEightInfo : public Model {
public:
    static constexpr int FLOOR_MAX = 8; // floors of a heaven

    bool hasData() const { return recordHeaven > 0; }
    // It has come, and today.
    bool isDataValid() const;
    bool canReset() const { return !isFirstDay && resetCount == 0 && (currHeaven > 1 || currFloor > 1); }
    // Floors up to the record needn't be fought again.
    bool canSweep() const { return currHeaven * FLOOR_MAX + currFloor <= recordHeaven * FLOOR_MAX + recordFloor; }
    void cleanBossSeq() { bossSeqList.clear(); }

    // --- First-clear rewards ---
    // In place of that heaven's.
    void addRewardItemInfo(TheEightRewardItemInfo info);
    // Announces it when there was one.
    void removeRewardItemInfo(int heaven);
    void cleanAllRewardInfo() { rewardList.clear(); }
    const TheEightRewardItemInfo* getRewardInfo(int heaven) const;
    // Of those that can be fetched, the one of the lowest heaven.
    const TheEightRewardItemInfo* getFirstRewardInfo() const;
    bool hasReward2Fetch() const { return getFirstRewardInfo() != nullptr; }
    // One that can be fetched, now or later.
    bool hasReward() const;

    // --- The rewards of the last fight ---
    void addResultRewardItemInfo(TheEightResultRewardItemInfo info) { resultRewardList_.push_back(std::move(info)); }
    void cleanAllResultRewardInfo() { resultRewardList_.clear(); }
    RewardList& getResultRewardInfo() { return resultRewardList_; }

    int lastUpdateTime = 0; // server seconds
    int recordHeaven = 0;
    int recordFloor = 0;
    // The next fight.
    int currHeaven = 0;
    int currFloor = 0;
    int currDropID = 0;
    int refreshBossCost = 0;
    int resetCount = 0;      // today
    bool isFirstDay = false; // the player's first with the challenge
    bool isSweeping = false; // the module's own
    bool isAllChallengeFinish = true;
    std::vector<int> bossSeqList;
    std::vector<TheEightRewardItemInfo> rewardList;

private:
    RewardList resultRewardList_;
};
