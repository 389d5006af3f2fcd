/*
 * Loads the tables that say when the operator's events run, what they give, which settings hold at
 * the server's present age, and which rebate tabs fit a level. The setup functions read the
 * columns in the order of the row and put the finished rows into one shared store, from which the
 * lookups return pointers or references. An event keeps its start and end as raw text, because
 * their meaning depends on the time type: a date for calendar events, a number of days for those
 * counted from the opening or the merge. That text is interpreted at each call.
 */
#include "game/features/reward/events/OperationTables.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/units.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/core/service/Words.h"
#include "game/core/text/DateUtil.h"
#include "runtime/base/numbers.h"

namespace {

struct Operations {
    Table<int, OperationActivityInfo> events;
    // Counted beside the table, whose size would leave out the rows that were replaced by a later
    // one with the same id.
    int eventRows = 0;
    Table<int, OperationInfoInfo> awards;
    Table<int, IntervalConfigTemplateInfo> intervals;
    Table<int, ThanksGivingRebateTabInfo> rebateTabs;
};
PerGame<Operations> operations;

constexpr Words word{"qorv.core.data.operate.OperationActivityInfo."};

// Returns month, day, hour and minute of a date in the table, each with its word.
std::string calendarText(std::string_view date, int lastWord)
{
    const Texts fields = bracedDateFields(date);
    if (fields.empty()) return {};
    // Begins at field 1, since field 0 has no place in the text, and goes up to field 4. A result
    // that isn't empty must therefore have at least five fields. Start and end share all words but
    // the last, which the caller chooses.
    return fields[1] + word(0) + fields[2] + word(1) + fields[3] + word(2) + fields[4] + word(lastWord);
}

} // namespace

// --- When events run ---

void OperationActivityInfo::parseData(ByteReader& row)
{
    operationId = row.i32();
    name = row.text();
    timeType = row.i32();
    start_ = row.text();
    end_ = row.text();
    rule = row.text();
    showTime = row.i8();
    // An empty text leaves `timeList` empty. Otherwise each group between the bars becomes an
    // inner list, so two groups with one bar between them give two lists.
    if (const auto times = row.text(); !times.empty())
        for (const auto& group : split(times, "|")) timeList.push_back(intList(group));
    timeLabel = row.text();
    openLv = row.i32();
}

int OperationActivityInfo::startDay() const
{
    // The type has to be checked first, because for a calendar event the same text holds a date
    // and not a number of days.
    return countsDays() ? toInt(start_) : 0;
}

int OperationActivityInfo::endDay() const
{
    return countsDays() ? toInt(end_) : 0;
}

std::string OperationActivityInfo::startTime() const
{
    const int day = startDay();
    switch (timeType) {
    case calendar:
        return calendarText(start_, 3);
    case afterOpening:
        // Day 0 has a wording of its own. For other days the number stands between two words.
        return day == 0 ? word(7) : word(5) + std::to_string(day) + word(6);
    case afterMerge:
        return day == 0 ? word(10) : word(9) + std::to_string(day) + word(3);
    default:
        return {};
    }
}

std::string OperationActivityInfo::endTime() const
{
    if (timeType == calendar) return calendarText(end_, 4);
    // Unlike the start, the end has no special wording for day 0.
    return countsDays() ? std::to_string(endDay()) + word(8) : "";
}

Date OperationActivityInfo::startDate() const
{
    switch (timeType) {
    case calendar:
        return bracedDate(start_);
    case afterOpening:
        // The day is added as milliseconds to the opening time, so the event keeps the time of day
        // at which the server opened. Day 3 starts 3 * 86,400,000 = 259,200,000 ms after the
        // opening.
        return Date(config().OPEN_SERVER_TIME + startDay() * millisecondsPerDay);
    case afterMerge:
        return Date(config().MERGE_SERVER_TIME + startDay() * millisecondsPerDay);
    default:
        return {};
    }
}

Date OperationActivityInfo::endDate() const
{
    // For events that count days the end is available only as a number, through `endDay`.
    return timeType == calendar ? bracedDate(end_) : Date();
}

void OperationActivityList::setup(ByteReader& in)
{
    // Reset so that another setup counts its own rows only.
    operations->eventRows = 0;
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        OperationActivityInfo event;
        event.parseData(row);
        operations->events.add(event.operationId, event);
        ++operations->eventRows;
    });
}

const OperationActivityInfo* OperationActivityList::getTemplate(int operationId)
{
    return operations->events.find(operationId);
}

const Table<int, OperationActivityInfo>& OperationActivityList::list()
{
    return operations->events;
}

int OperationActivityList::count()
{
    return operations->eventRows;
}

// --- What they give ---

void OperationInfoList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        OperationInfoInfo event;
        event.operateId = row.i32();
        const auto awards = row.text();
        // The awards column holds either a list or this marker. With the marker there is nothing
        // to parse, and `awardList` stays empty.
        event.isMerge = awards == "interval_config";
        if (!event.isMerge) event.awardList = enclosedInts(awards);
        event.nameList = enclosedTexts(row.text());
        // Where there are no extras the table has "0", which is no list.
        event.eAwardList = enclosedInts(row.text());
        event.eNameList = enclosedTexts(row.text());
        operations->awards.add(event.operateId, event);
    });
}

const OperationInfoInfo* OperationInfoList::getTemplate(int operationId)
{
    return operations->awards.find(operationId);
}

const Table<int, OperationInfoInfo>& OperationInfoList::list()
{
    return operations->awards;
}

// --- Settings by the server's age ---

void IntervalConfigTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        IntervalConfigTemplateInfo interval;
        interval.id = row.i32();
        interval.type = row.i32();
        interval.startDay = row.i32();
        interval.endDay = row.i32();
        interval.config = row.text();
        operations->intervals.add(interval.id, interval);
    });
}

const IntervalConfigTemplateInfo* IntervalConfigTemplateList::getTemplate(int id)
{
    return operations->intervals.find(id);
}

const IntervalConfigTemplateInfo* IntervalConfigTemplateList::getTemplateByType(int type)
{
    // The difference is 0 on the day of the opening, and the 1 added makes that day 1. For a
    // server opened on the 5th, the 7th is day 2 + 1 = 3, so a setting for days 1 to 3 still holds
    // and one from day 4 doesn't yet.
    const int today = DateUtil::deltaDay(Date(config().OPEN_SERVER_TIME), GameTime::currServerDate()) + 1;
    // If the periods of two rows of one type overlap, the first one found is used.
    return firstWhere(operations->intervals, [&](const auto& row) {
        return row.type == type && row.startDay <= today && today <= row.endDay;
    });
}

// --- Rebates ---

void ThanksGivingRebateTabList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        ThanksGivingRebateTabInfo tab;
        tab.tabId = row.i32();
        tab.name = row.text();
        for (const auto& [goodsId, count] : intPairs(row.text())) {
            // The two lists are filled together, so the count for `mallIdList[i]` is
            // `mallCountList[i]`. Anything that changes one list has to change the other.
            tab.mallIdList.push_back(goodsId);
            tab.mallCountList.push_back(count);
        }
        tab.minLv = row.i8();
        tab.maxLv = row.i8();
        operations->rebateTabs.add(tab.tabId, tab);
    });
}

const ThanksGivingRebateTabInfo* ThanksGivingRebateTabList::getTemplate(int tabId)
{
    return operations->rebateTabs.find(tabId);
}

std::vector<int> ThanksGivingRebateTabList::getTabList(int level)
{
    std::vector<int> ids;
    // Nothing is sorted here: the ascending order of the result comes from the order in which the
    // table is walked.
    for (const auto& [id, tab] : operations->rebateTabs)
        if (tab.minLv <= level && level <= tab.maxLv) ids.push_back(id);
    return ids;
}
