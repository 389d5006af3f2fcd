#pragma once

#include "game/core/bus/DataEvent.h"

// On the LoginRewardInfo.
struct LoginRewardDataEvent {
    static constexpr std::string_view CHANGED_REWARD_STATE = "LoginRewardDataEvent_changedRewardState"; // the reward
    static constexpr std::string_view RETURN_REWARD_INFO = "LoginRewardDataEvent_returnRewardInfo";
};

class LoginRewardItemInfo : public Object {
public:
    enum : int { CAN_FETCH = 0, HAD_FETCH = 1, CANNOT_FETCH = 2 };

    // From the table; 0 without a row.
    virtual int dropID() const;
    virtual int day() const;

    int rewardID = 0;
    int state = CAN_FETCH;
};

// Its id is its day. The module makes them.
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
    // An update is asked for at the next daily reset, and only at that one.
    static void registerRefreshTime();
    static void unregisterRefreshTime();

    void changeRewardInfo(Rewards rewards);
    // An unknown id changes nothing.
    void changedRewardState(int rewardID, int state);
    void addRewardInfo(Ref<LoginRewardItemInfo> info) { list.push_back(std::move(info)); }

    bool hasData() const { return !list.empty(); }
    // True of none too.
    bool isAllRewardHadFetch() const;
    bool hasRewardCanFetch() const;
    LoginRewardItemInfo* getRewardInfo(int day) const;
    LoginRewardItemInfo* getRewardInfoByID(int rewardID) const;

    int totleLoginDay = 0;
    Rewards list;
};
