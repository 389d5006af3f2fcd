/*
 * Holds the login rewards with their fetch states, and tells listeners when the whole list or a
 * single state changes. An item stores only its id and state; day and drop are looked up in a
 * template table at each call. A search by day therefore goes through that table for the items it
 * visits, while a search by id needs the list alone. The New Year items differ only in the table
 * they ask and in how they get their day.
 */
#include "game/features/reward/daily/LoginRewardInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/rows.h"
#include "game/features/reward/daily/DailyMessages.h"
#include "game/features/reward/daily/DailyTables.h"

#include <algorithm>

int LoginRewardItemInfo::dropID() const
{
    const auto* row = LoginRewardTemplateList::getTemplateInfo(rewardID);
    return row ? row->dropID : 0;
}

int LoginRewardItemInfo::day() const
{
    const auto* row = LoginRewardTemplateList::getTemplateInfo(rewardID);
    return row ? row->day : 0;
}

int NewYearLoginItemInfo::dropID() const
{
    const auto* row = NewYearLoginTemplateList::getTemplateInfo(rewardID);
    return row ? row->dropID : 0;
}

// The id doubles as the day, so the row is fetched only to check that it exists.
int NewYearLoginItemInfo::day() const
{
    return NewYearLoginTemplateList::getTemplateInfo(rewardID) ? rewardID : 0;
}

void LoginRewardInfo::registerRefreshTime()
{
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), UpdateLoginRewardHandler::send);
}

void LoginRewardInfo::unregisterRefreshTime()
{
    GameTime::unregisterTime(UpdateLoginRewardHandler::send);
}

void LoginRewardInfo::changeRewardInfo(Rewards rewards)
{
    // Replaced before the event, so that listeners already find the new rewards. This gives up the
    // old list's references, so pointers got earlier from `getRewardInfo` must not be kept across
    // this call.
    list = std::move(rewards);
    emit(LoginRewardDataEvent::RETURN_REWARD_INFO);
}

void LoginRewardInfo::changedRewardState(int rewardID, int state)
{
    auto* reward = getRewardInfoByID(rewardID);
    if (!reward) return;
    reward->state = state;
    emit(LoginRewardDataEvent::CHANGED_REWARD_STATE, reward);
}

bool LoginRewardInfo::isAllRewardHadFetch() const
{
    return std::ranges::all_of(list,
                               [](const auto& reward) { return reward->state == LoginRewardItemInfo::HAD_FETCH; });
}

bool LoginRewardInfo::hasRewardCanFetch() const
{
    return firstWith(list, &LoginRewardItemInfo::state, LoginRewardItemInfo::CAN_FETCH);
}

LoginRewardItemInfo* LoginRewardInfo::getRewardInfo(int day) const
{
    // A reward without a table row reports day 0, so a search for day 0 can find such a reward.
    return firstWith(list, &LoginRewardItemInfo::day, day);
}

LoginRewardItemInfo* LoginRewardInfo::getRewardInfoByID(int rewardID) const
{
    return firstWith(list, &LoginRewardItemInfo::rewardID, rewardID);
}
