#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

class PackageIn;
class SystemOpenTemplate;

// --- Timers: the server runs its timed activities by them ---

struct TimerTemplateInfo {
    int timer_id = 0;
    int module_id = 0; // the system that it opens
    // Year, month, day and hour, minute, second; empty where the table has fewer than three.
    Texts startDateArr;
    Texts startTimeArr;
    Texts endDateArr;
    Texts endTimeArr;
    std::string attach_data;
    std::string timer_name;

    void setData(ByteReader& row);
    // By the time of day alone, on the server's clock. Without an end time it is always over.
    bool judgeActivityTimeOver() const;
};

// By timer id; a later row replaces.
namespace TimerTemplateList {

void setup(ByteReader& in);
const TimerTemplateInfo* getTemplateById(int timerId);
// Whether such a battlefield of the gods is still to end today.
bool judgeHasSingleServerGodsBf();
bool judgeHasCrossServerGodsBf();

} // namespace TimerTemplateList

// --- Descriptions, for the modules ---

struct ActivityInfo {
    int timerId = 0;
    std::string name;
    int timeType = 0;
    std::string timeStr;
    std::string description;
    int materialId = 0;

    void setData(ByteReader& row);
};

// By timer id; a later row replaces.
namespace ActivityInfoList {

void setup(ByteReader& in);
const ActivityInfo* getTemplate(int timerId);

} // namespace ActivityInfoList

struct DailyActivityInfo {
    int systemId = 0;
    std::string activityName;
    std::string activityIntro;
    std::map<int, int> awards;
    std::string extraAwardInfo;

    void parseData(ByteReader& row);
};

// By system id; a later row replaces.
namespace DailyActivityList {

void setup(ByteReader& in);
const DailyActivityInfo* getDailyActivityInfo(int systemId);

} // namespace DailyActivityList

// --- Today's schedules, from the server ---

struct AllActivityDataInfo {
    static constexpr int RUNNING = 2;

    int timer_id = 0;
    Date startDate;
    Date endDate;
    int state = 0;

    // The system of its timer; none when one of the two tables lacks the row.
    const SystemOpenTemplate* getTemplate() const;
    bool belongsTo(int systemId) const;
};

namespace AllActivityDataList {

// One for each timer, in the order in which they first came.
const std::vector<AllActivityDataInfo>& list();
// Schedules to add or replace, then timers to drop.
void initList(PackageIn& in);
bool getIsInActivity(int systemId);

} // namespace AllActivityDataList
