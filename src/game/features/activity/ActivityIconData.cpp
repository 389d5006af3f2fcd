/*
 * Computes the countdowns of activity icons and keeps the records that have no icon on the bar.
 * Those records stand in two lists of one shared store: the early ones, and the rewards of the
 * drop-down. Adding a record first drops the one with the same id, so an id stands once in a list,
 * at the place of its last arrival. Changes to the reward list then refresh the reward view, while
 * the early list changes silently.
 */
#include "game/features/activity/ActivityIconData.h"

#include "game/core/clock/units.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/loot/pendingRewards.h"
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"

#include <algorithm>

namespace {

// Returns the seconds until the end's time of day comes next: a full day rather than 0.
int untilDayEnds(int seconds)
{
    // With 86400 seconds a day, 90000 gives 3600 and 172800 gives 86400.
    const int rest = seconds % secondsPerDay;
    return rest == 0 ? secondsPerDay : rest;
}

} // namespace

ActivityIconData::ActivityIconData(int id, const IconOptions& options)
    : id(id), num(options.count), data(options.data),
      validTime(options.daily ? untilDayEnds(options.seconds) : options.seconds), param(options.param),
      isEffect(options.glow), isSend(options.serverTimed), timerId(options.timerId), seconds_(options.seconds),
      daily_(options.daily), madeAt_(clock::millis())
{
    // Without a system-open row the index stays 0, so isReward() is false.
    if (const auto* system = getTemplate()) index = system->type;
}

SystemOpenTemplate* ActivityIconData::getTemplate() const
{
    return SystemOpenTemplateList::getTemplateById(id);
}

bool ActivityIconData::isOpen() const
{
    return SystemOpenTemplateList::isOpen(id);
}

bool ActivityIconData::isReward() const
{
    return index == ActivityIconType::REWARD_TYPE;
}

std::vector<int64_t> ActivityIconData::rewardIds() const
{
    std::vector<int64_t> ids;
    // Data that is no list yields no ids, and entries of another type are skipped.
    if (const auto rewards = data.list())
        for (const auto& entry : *rewards)
            if (const auto reward = entry.as<RewardListItem>()) ids.push_back(reward->rewardID);
    return ids;
}

int ActivityIconData::secondsLeft() const
{
    // A daily record counts from its very end, since validTime covers just the first day's part.
    const int64_t length = daily_ ? seconds_ : validTime;
    const auto left = static_cast<int>(std::max<int64_t>(0, length - (clock::millis() - madeAt_) / 1000));
    // With 90000 daily seconds, 1000 seconds after creation 89000 are left, which gives 2600. The
    // test for 0 matters: untilDayEnds(0) would turn an ended countdown into a full day.
    return daily_ && left > 0 ? untilDayEnds(left) : left;
}

Value ActivityIconData::property(std::string_view name) const
{
    return record({{"id", id},
                   {"num", num},
                   {"index", index},
                   {"data", data},
                   {"validTime", validTime},
                   {"param", param},
                   {"isEffect", isEffect},
                   {"isSend", isSend},
                   {"timerId", timerId}})
        ->get(name);
}

// --- Records without an icon ---

namespace {

struct Waiting {
    ActivityIconDataList::Records early;
    ActivityIconDataList::Records rewards;
};
PerGame<Waiting> waiting;

bool drop(ActivityIconDataList::Records& records, int id)
{
    // The result tells whether a record was there, so that removeRewardData() refreshes the view
    // only after a real change.
    return std::erase_if(records, [id](const auto& record) { return record->id == id; }) > 0;
}

} // namespace

ActivityIconDataList::Records& ActivityIconDataList::list()
{
    return waiting->early;
}

void ActivityIconDataList::setList(const Ref<ActivityIconData>& record)
{
    using ActivityIconType::GET_REWARD;

    if (!record->isReward()) {
        drop(waiting->early, record->id);
        waiting->early.push_back(record);
    } else if (std::ranges::none_of(waiting->early, [](const auto& early) { return early->id == GET_REWARD; })) {
        // The box is added once and keeps its place when more rewards come. The reward record
        // itself isn't stored here; setRewardList() does that.
        waiting->early.push_back(create<ActivityIconData>(GET_REWARD, IconOptions{.glow = true}));
    }
}

void ActivityIconDataList::removeListData(int id)
{
    drop(waiting->early, id);
}

void ActivityIconDataList::dropTimed(Records& records, const std::vector<int>& ids)
{
    // Records without isSend stay, whatever the ids.
    std::erase_if(records, [&ids](const auto& record) { return record->isSend && !holds(ids, record->id); });
}

void ActivityIconDataList::setListNull()
{
    waiting->early.clear();
}

ActivityIconDataList::Records& ActivityIconDataList::rewardList()
{
    return waiting->rewards;
}

void ActivityIconDataList::setRewardList(const Ref<ActivityIconData>& record)
{
    if (!record->isReward()) return;
    drop(waiting->rewards, record->id);
    waiting->rewards.push_back(record);
    SetActivityIcon::inst().refreshRewardView();
}

int ActivityIconDataList::getRewardData(int id)
{
    const auto& rewards = waiting->rewards;
    const auto found = std::ranges::find(rewards, id, [](const auto& record) { return record->id; });
    return found == rewards.end() ? -1 : static_cast<int>(found - rewards.begin());
}

void ActivityIconDataList::removeRewardData(int id)
{
    if (drop(waiting->rewards, id)) SetActivityIcon::inst().refreshRewardView();
}
