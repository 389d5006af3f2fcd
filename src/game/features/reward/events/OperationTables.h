#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

// The operator's timed events. In their tables the later of two rows with one id counts.

// When an event runs, and what its panel says about it.
class OperationActivityInfo {
public:
    enum TimeType : int { calendar = 1, afterOpening = 2, afterMerge = 3 };

    void parseData(ByteReader& row);

    // These return the times in words, or "" for an event without a period.
    std::string startTime() const;
    std::string endTime() const;
    // Returns when the event starts. Day 0 is the very moment at which the server was opened or merged.
    Date startDate() const;
    // Returns an invalid date for all but calendar events.
    Date endDate() const;
    // These return 0 for events that don't count days.
    int startDay() const;
    int endDay() const;

    int operationId = 0;
    std::string name;
    int timeType = 0;
    std::string rule;
    int showTime = 0;
    std::vector<std::vector<int>> timeList;
    std::string timeLabel;
    int openLv = 0;

private:
    bool countsDays() const { return timeType == afterOpening || timeType == afterMerge; }

    // Start and end as the table writes them.
    std::string start_;
    std::string end_;
};

namespace OperationActivityList {

void setup(ByteReader& in);
const OperationActivityInfo* getTemplate(int operationId);
const Table<int, OperationActivityInfo>& list();
// Returns the number of rows in the file, replaced ones included.
int count();

} // namespace OperationActivityList

// What an event gives.
struct OperationInfoInfo {
    int operateId = 0;
    bool isMerge = false; // follows a merge of servers; its awards are in the interval table
    std::vector<int> awardList;
    Texts nameList;
    std::vector<int> eAwardList; // extra awards
    Texts eNameList;
};

namespace OperationInfoList {

void setup(ByteReader& in);
const OperationInfoInfo* getTemplate(int operationId);
const Table<int, OperationInfoInfo>& list();

} // namespace OperationInfoList

// A setting that holds on some days of the server's life. Day 1 is the calendar day on which the server opened.
struct IntervalConfigTemplateInfo {
    int id = 0;
    int type = 0;
    int startDay = 0;
    int endDay = 0; // included
    std::string config;
};

namespace IntervalConfigTemplateList {

enum : int { LOGIN = 57, DOBULE = 58, FIGHT_RANK = 59, SAINT_BEAST_RANK = 60, CLUB_FIGHT = 20 };
enum : int { LOGIN_TYPE = 1, DOUBLE_TYPE = 2, FIGHT_TYPE = 3, SAINT_BEAST_TYPE = 4, CLUB_FIGHT_TYPE = 20 };

void setup(ByteReader& in);
const IntervalConfigTemplateInfo* getTemplate(int id);
// Returns the setting of that type that holds today, or nullptr.
const IntervalConfigTemplateInfo* getTemplateByType(int type);

} // namespace IntervalConfigTemplateList

struct ThanksGivingRebateTabInfo {
    int tabId = 0;
    std::string name;
    std::vector<int> mallIdList;
    std::vector<int> mallCountList;
    int minLv = 0;
    int maxLv = 0; // included
};

namespace ThanksGivingRebateTabList {

void setup(ByteReader& in);
const ThanksGivingRebateTabInfo* getTemplate(int tabId);
// Returns the ids of the tabs for that level, in ascending order.
std::vector<int> getTabList(int level);

} // namespace ThanksGivingRebateTabList
