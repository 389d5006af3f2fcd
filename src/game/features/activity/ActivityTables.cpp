/*
 * Loads the tables of timers, descriptions and daily activities, and keeps the schedules that the
 * server sends. All of it lives in one shared state, from which the lookups answer by id. A
 * schedule knows just its timer; its system is found through the timer's row at each call, so the
 * timer table has to be loaded for schedules to match a system. Listeners hear of new schedules by
 * an event.
 */
#include "game/features/activity/ActivityTables.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/PackageIn.h"
#include "game/features/activity/ActivityIconType.h"

#include <algorithm>

namespace {

struct State {
    Table<int, TimerTemplateInfo> timers;
    std::vector<TimerTemplateInfo> godsTimers; // those in the table that was loaded last
    Table<int, ActivityInfo> descriptions;
    Table<int, DailyActivityInfo> daily;
    std::vector<AllActivityDataInfo> schedules;
};
PerGame<State> state;

// Splits "{{y,m,d},{h,m,s}}" into the numbers of the date and those of the time.
std::pair<Texts, Texts> dateAndTime(std::string_view text)
{
    // From "{{2015,3,1},{9,30,0}}" two characters go at each end. Splitting "2015,3,1},{9,30,0"
    // then gives "2015,3,1" and "9,30,0".
    const Texts groups = split(inner(text, 2, 2), "},{");
    // Text without both groups gives two empty lists. If just one group is too short, only that
    // one comes out empty.
    if (groups.size() < 2) return {};
    const auto items = [](const std::string& group) {
        Texts fields = split(group, ",");
        return fields.size() > 2 ? fields : Texts();
    };
    return {items(groups[0]), items(groups[1])};
}

bool isStillToEnd(int systemId)
{
    // Several timers may open the same system; one that has yet to end is enough.
    return std::ranges::any_of(state->godsTimers, [systemId](const TimerTemplateInfo& timer) {
        return timer.module_id == systemId && !timer.judgeActivityTimeOver();
    });
}

} // namespace

// --- Timers ---

void TimerTemplateInfo::setData(ByteReader& row)
{
    timer_id = row.i32();
    module_id = row.i32();
    // Columns that aren't kept must still be read, in this order, or the fields after them would
    // take the wrong values.
    row.text();
    row.text();
    std::tie(startDateArr, startTimeArr) = dateAndTime(row.text());
    std::tie(endDateArr, endTimeArr) = dateAndTime(row.text());
    row.i32();
    row.i32();
    attach_data = row.text();
    timer_name = row.text();
}

bool TimerTemplateInfo::judgeActivityTimeOver() const
{
    if (endTimeArr.size() < 3) return true;
    const auto now = GameTime::currServerDate().local();
    // Tuples compare the hour first, then minute and second. An end of 21,30,0 is not over at
    // 21:29:59 but is at 21:30:00.
    return std::tuple(intAt(endTimeArr, 0), intAt(endTimeArr, 1), intAt(endTimeArr, 2))
           <= std::tuple(now.hour, now.minute, now.second);
}

void TimerTemplateList::setup(ByteReader& in)
{
    // This list is appended to, so without clearing it a second load would keep the old rows. The
    // keyed table needs no clearing for that: a row with a known id replaces the old one.
    state->godsTimers.clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        TimerTemplateInfo timer;
        timer.setData(row);
        if (ActivityIconType::isGodsBattle(timer.module_id)) state->godsTimers.push_back(timer);
        state->timers.add(timer.timer_id, timer);
    });
}

const TimerTemplateInfo* TimerTemplateList::getTemplateById(int timerId)
{
    return state->timers.find(timerId);
}

bool TimerTemplateList::judgeHasSingleServerGodsBf()
{
    return isStillToEnd(ActivityIconType::SINGLE_SERVER_GODS_BF);
}

bool TimerTemplateList::judgeHasCrossServerGodsBf()
{
    return isStillToEnd(ActivityIconType::OVER_SERVER_GODS_BF);
}

// --- Descriptions ---

void ActivityInfo::setData(ByteReader& row)
{
    timerId = row.i32();
    name = row.text();
    timeType = row.i8();
    timeStr = row.text();
    description = row.text();
    materialId = row.i32();
}

void ActivityInfoList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ActivityInfo info;
        info.setData(row);
        state->descriptions.add(info.timerId, info);
    });
}

const ActivityInfo* ActivityInfoList::getTemplate(int timerId)
{
    return state->descriptions.find(timerId);
}

void DailyActivityInfo::parseData(ByteReader& row)
{
    systemId = row.i32();
    activityName = row.text();
    activityIntro = row.text();
    // If an award is named twice, the later amount counts.
    for (const auto& [award, amount] : intPairs(row.text())) awards[award] = amount;
    extraAwardInfo = row.text();
}

void DailyActivityList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        DailyActivityInfo info;
        info.parseData(row);
        state->daily.add(info.systemId, info);
    });
}

const DailyActivityInfo* DailyActivityList::getDailyActivityInfo(int systemId)
{
    return state->daily.find(systemId);
}

// --- Today's schedules ---

const SystemOpenTemplate* AllActivityDataInfo::getTemplate() const
{
    const auto* timer = TimerTemplateList::getTemplateById(timer_id);
    return timer ? SystemOpenTemplateList::getTemplateById(timer->module_id) : nullptr;
}

bool AllActivityDataInfo::belongsTo(int systemId) const
{
    const auto* system = getTemplate();
    // A schedule whose timer or system has no row belongs to no system.
    return system && system->systemId == systemId;
}

const std::vector<AllActivityDataInfo>& AllActivityDataList::list()
{
    return state->schedules;
}

void AllActivityDataList::initList(PackageIn& in)
{
    // The changes are made on a copy, so `state` holds the old schedules until the whole message
    // has been read.
    auto schedules = state->schedules;
    for (int count = in.readShort(); count > 0; --count) {
        AllActivityDataInfo entry;
        entry.timer_id = in.readInt();
        entry.startDate = in.readDate();
        entry.endDate = in.readDate();
        entry.state = in.readInt();
        // A known timer's schedule is overwritten in place and a new one goes to the end, which
        // keeps the order of first arrival.
        const auto known = std::ranges::find(schedules, entry.timer_id, &AllActivityDataInfo::timer_id);
        (known == schedules.end() ? schedules.emplace_back() : *known) = entry;
    }
    // Removals come second, so a timer in both parts ends up removed. The capture reads the id
    // once for each pass; a read in the lambda's body would take another number for each entry
    // compared.
    for (int count = in.readShort(); count > 0; --count)
        std::erase_if(schedules, [gone = in.readInt()](const auto& entry) { return entry.timer_id == gone; });
    state->schedules = std::move(schedules);
    // The event comes after the swap, so that listeners who call list() get the new schedules.
    bus::common().emit(CommonModuleEvent::ACTIVITY_DATA_UPDATE);
}

bool AllActivityDataList::getIsInActivity(int systemId)
{
    return std::ranges::any_of(state->schedules, [systemId](const AllActivityDataInfo& entry) {
        // A schedule in any other state doesn't count, even if the present time lies between its
        // dates.
        return entry.state == AllActivityDataInfo::RUNNING && entry.belongsTo(systemId);
    });
}
