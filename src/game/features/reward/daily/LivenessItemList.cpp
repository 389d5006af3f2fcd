/*
 * Holds the day's tasks and reward boxes for the daily guide, and keeps the guide's icon in step
 * with them. A full list from the server replaces everything and splits the unfinished tasks into
 * those of open systems and those that wait. Events about opened systems and the tower later move
 * waiting tasks to the open ones. Kind, position and points aren't stored in an item but looked up
 * in the task table by its id. Changes are stored before they are announced, so listeners read the
 * new state.
 */
#include "game/features/reward/daily/LivenessItemList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/readList.h"
#include "game/core/net/whenConnected.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/reward/daily/DailyMessages.h"
#include "game/features/reward/daily/DailyTables.h"
#include "game/features/reward/daily/SignData.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

LivenessItemInfo readUnfinished(PackageIn& in)
{
    LivenessItemInfo item;
    item.id = in.readInt();
    item.finishNum = in.readInt();
    return item;
}

LivenessItemInfo readFinished(PackageIn& in)
{
    LivenessItemInfo item;
    item.id = in.readInt();
    // The message gives no count for a finished item, so the required number is filled in. It
    // stays 0 if the table lacks the item.
    if (const auto* row = item.getTemplate()) item.finishNum = row->require;
    return item;
}

LivenessAwardInfo readBox(PackageIn& in)
{
    LivenessAwardInfo box;
    box.id = in.readByte();
    box.state = in.readByte();
    return box;
}

// An item that the table lacks counts as open.
bool isOpen(const LivenessItemInfo& item)
{
    const auto* row = item.getTemplate();
    return !row || SystemOpenTemplateList::isOpen(row->system_id);
}

void askForDay()
{
    whenConnected(LivenessGetListSocketHandler::send);
}

// The sum is 64 bits wide, so adding many rows can't overflow before initData() narrows it. Items
// without a row add nothing.
int64_t pointsOf(const LivenessItemList::Items& items)
{
    int64_t points = 0;
    for (const auto& item : items)
        if (const auto* row = item.getTemplate()) points += row->liveness;
    return points;
}

const LivenessItemList::Items& sorted(LivenessItemList::Items& items)
{
    // Items without a row sort as kind 1, position 0. The list is sorted in place, so pointers
    // into it may show another item afterwards.
    sortBy(items, asc(&LivenessItemInfo::subType), asc(&LivenessItemInfo::seq));
    return items;
}

} // namespace

const LivenessTemplateInfo* LivenessItemInfo::getTemplate() const
{
    return LivenessTemplateList::getById(id);
}

int LivenessItemInfo::subType() const
{
    const auto* row = getTemplate();
    return row ? row->subType : 1;
}

int LivenessItemInfo::seq() const
{
    const auto* row = getTemplate();
    return row ? row->seq : 0;
}

const LivenessAwardTemplateInfo* LivenessAwardInfo::getTemplate() const
{
    return LivenessAwardTemplateList::getById(id);
}

LivenessItemList& LivenessItemList::inst()
{
    static PerGame<LivenessItemList> model;
    return model();
}

void LivenessItemList::init()
{
    // Both events lead to the same check of all waiting items.
    for (const auto type : {CommonModuleEvent::SYSTEM_OPEN, CommonModuleEvent::SYSTEM_ALL_UPDATE})
        bus::common().on(type, this, &LivenessItemList::updateLevelHandler);
    for (const auto type : {TowerModuleEvent::UPDATE_TOWER_INFO, TowerModuleEvent::MAX_FLOOR_UPDATE})
        bus::tower().on(type, this, &LivenessItemList::updateTowerInfoHandler);
    registerRefreshTime();
}

void LivenessItemList::registerRefreshTime()
{
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), askForDay);
}

// --- From the server ---

void LivenessItemList::initData(PackageIn& in)
{
    const int points = in.readInt();
    // The lists must be read in the order of the message: unfinished, finished, boxes.
    const Items unfinished = readList(in, readUnfinished);
    Items finished = readList(in, readFinished);
    auto boxes = readList(in, readBox);

    _myTotalLiveness = points;
    // Counted before the split, so items of closed systems are included: unfinished items of 10
    // and 5 points, the latter closed, and a finished one of 20 give 35.
    _totalLiveness = toInt32(pointsOf(unfinished) + pointsOf(finished));
    finishList_ = std::move(finished);
    awardList_ = std::move(boxes);
    // The message carries the whole day, so what is left of the previous list must go or its items
    // would appear twice.
    unFinishList_.clear();
    notOpenList_.clear();
    unFinishNumDic_.clear();
    for (const auto& item : unfinished) (isOpen(item) ? unFinishList_ : notOpenList_).push_back(item);
    // Only items of open systems are counted. Those that open later don't change the numbers.
    for (const auto& item : unFinishList_) ++unFinishNumDic_[item.subType()];
    updateIcon();
    bus::sign().emit(SignModuleEvent::UPDATE_LIVENESS);
}

void LivenessItemList::updateAwardItem(int id)
{
    const auto box = std::ranges::find(awardList_, id, &LivenessAwardInfo::id);
    // An unknown id changes nothing and emits no event.
    if (box == awardList_.end()) return;
    box->state = LivenessAwardInfo::IS_GET;
    // Fetching the last available box turns the glow off here, if today's sign-in is done.
    updateIcon();
    bus::sign().emit(SignModuleEvent::UPDATE_LIVENESS_AWARD, id);
}

// Before today's sign-in the icon may glow for that. It is then left as it is, unless a box can be fetched.
void LivenessItemList::updateIcon() const
{
    if (hasGet() || SignData::Today()) showIcon(ActivityIconType::EVERYDAY_GUIDE, {.glow = hasGet()});
}

// --- Items whose systems open ---

void LivenessItemList::updateLevelHandler()
{
    // Items are copied before they are erased, both times by the same test, so each one ends up in
    // exactly one list.
    std::ranges::copy_if(notOpenList_, std::back_inserter(unFinishList_), isOpen);
    if (std::erase_if(notOpenList_, isOpen) > 0) bus::sign().emit(SignModuleEvent::UPDATE_LIVENESS_ITEM);
}

// The sky palace opens with the tower's floors. Each call moves at most one item.
void LivenessItemList::updateTowerInfoHandler()
{
    const auto item = std::ranges::find_if(notOpenList_, [](const LivenessItemInfo& waiting) {
        return waiting.getTemplate()->system_id == ModuleType::SKY_PALACE; // items without a row never wait
    });
    // A tower event doesn't mean that the palace is open, so this is checked before the item
    // moves.
    if (item == notOpenList_.end() || !isOpen(*item)) return;
    // The copy must come first, since erasing invalidates `item`.
    unFinishList_.push_back(*item);
    notOpenList_.erase(item);
    bus::sign().emit(SignModuleEvent::UPDATE_LIVENESS_ITEM);
}

// --- Reading ---

bool LivenessItemList::hasGet() const
{
    return firstWith(awardList_, &LivenessAwardInfo::state, LivenessAwardInfo::CAN_GET);
}

const LivenessItemList::Items& LivenessItemList::unFinishList()
{
    return sorted(unFinishList_);
}

const LivenessItemList::Items& LivenessItemList::finishList()
{
    return sorted(finishList_);
}

const std::vector<LivenessAwardInfo>& LivenessItemList::awardList()
{
    // Sorting moves the boxes, so a pointer from getAwardItem() may show another box afterwards.
    sortBy(awardList_, asc(&LivenessAwardInfo::id));
    return awardList_;
}

int LivenessItemList::getUnFinishNumBySubType(int subType) const
{
    // A kind without unfinished items has no entry and gives 0; the lookup adds none.
    const auto found = unFinishNumDic_.find(subType);
    return found == unFinishNumDic_.end() ? 0 : found->second;
}

const LivenessAwardInfo* LivenessItemList::getAwardItem(int id) const
{
    return firstWith(awardList_, &LivenessAwardInfo::id, id);
}

const LivenessItemInfo* LivenessItemList::getfinishItem(int id) const
{
    return firstWith(finishList_, &LivenessItemInfo::id, id);
}
