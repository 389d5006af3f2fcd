#pragma once

#include "game/core/bus/DataEvent.h"

// Events of LoginRewardInfo.
struct LoginRewardDataEvent {
    static constexpr std::string_view CHANGED_REWARD_STATE = "LoginRewardDataEvent_changedRewardState"; // the reward
    static constexpr std::string_view RETURN_REWARD_INFO = "LoginRewardDataEvent_returnRewardInfo";
};

class LoginRewardItemInfo : public Object {
public:
    enum : int { CAN_FETCH = 0, HAD_FETCH = 1, CANNOT_FETCH = 2 };

    // These read the table, and return 0 when it has no row for the reward.
    virtual int dropID() const;
    virtual int day() const;

    int rewardID = 0;
    int state = CAN_FETCH;
};

// The `rewardID` is the day. The module creates these objects.
class NewYearLoginItemInfo : public LoginRewardItemInfo {
public:
    int dropID() const override;
    int day() const override;
};

// The rewards for the days on which the player has logged in.
class LoginRewardInfo : public Model {
public:
    using Rewards = std::vector<Ref<LoginRewardItemInfo>>;

    void init() override { registerRefreshTime(); }
    // Requests an update at the next daily reset, and only at that one.
    static void registerRefreshTime();
    static void unregisterRefreshTime();

    void changeRewardInfo(Rewards rewards);
    // Does nothing for an unknown id.
    void changedRewardState(int rewardID, int state);
    void addRewardInfo(Ref<LoginRewardItemInfo> info) { list.push_back(std::move(info)); }

    bool hasData() const { return !list.empty(); }
    // Returns true also when there are no rewards.
    bool isAllRewardHadFetch() const;
    bool hasRewardCanFetch() const;
    LoginRewardItemInfo* getRewardInfo(int day) const;
    LoginRewardItemInfo* getRewardInfoByID(int rewardID) const;

    int totleLoginDay = 0;
    Rewards list;
};
