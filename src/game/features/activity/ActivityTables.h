#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

class PackageIn;
class SystemOpenTemplate;

// --- Timers: the server runs its timed activities by them ---

struct TimerTemplateInfo {
    int timer_id = 0;
    int module_id = 0; // system that the timer opens
    // Dates are year, month and day, times are hour, minute and second. A list is empty where the table has fewer than
    // three numbers.
    Texts startDateArr;
    Texts startTimeArr;
    Texts endDateArr;
    Texts endTimeArr;
    std::string attach_data;
    std::string timer_name;

    void setData(ByteReader& row);
    // Returns whether the end's time of day has passed on the server's clock; the date doesn't matter. A timer without
    // an end time is always over.
    bool judgeActivityTimeOver() const;
};

// Rows are keyed by timer id; of two rows with one id the later one counts.
namespace TimerTemplateList {

void setup(ByteReader& in);
const TimerTemplateInfo* getTemplateById(int timerId);
// These return whether a battlefield of the gods, on one server or across servers, has yet to end today.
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

// Rows are keyed by timer id; of two rows with one id the later one counts.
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

// Rows are keyed by system id; of two rows with one id the later one counts.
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

    // Returns the system that the timer opens, or nullptr when the timer or the system has no row in its table.
    const SystemOpenTemplate* getTemplate() const;
    bool belongsTo(int systemId) const;
};

namespace AllActivityDataList {

// Returns one schedule for each timer, in the order in which the timers first came.
const std::vector<AllActivityDataInfo>& list();
// Reads the schedules to add or replace, then the timers whose schedules are removed.
void initList(PackageIn& in);
bool getIsInActivity(int systemId);

} // namespace AllActivityDataList
