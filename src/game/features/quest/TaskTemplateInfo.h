#pragma once

#include "game/core/common/tables.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/quest/TaskTypes.h"
#include "runtime/base/text.h"

struct TaskStateTemplateInfo;

// One thing that a quest asks for.
struct TaskRequireTemplateInfo {
    // Parses a text such as "{2,1001,0,10,'one||two','Wolves','117#label#20'}". Of several ids in square brackets the
    // first counts.
    void parseData(std::string_view text);
    // Returns "Wolves(3/10)", or the target alone for the types that show no count.
    std::string targetText(int counted) const;

    int requireType = 0; // a TaskConditionType
    // These ids are not-a-number where the table has none.
    double requireMapID = 0; // a dungeon (0: the highest open one), or the NPC to beat or to go to
    double unitId = 0;       // the NPC to talk to, or a gather point
    int requireCount = 0;
    Texts content;
    std::string target;
    std::string targetEvent; // a deploy text that the tracker follows instead of its own rule
};

// A row of the quest table.
class TaskTemplateInfo : public Object {
public:
    // Server numbers by operator. An operator without numbers stands for all its servers.
    using Sites = std::map<std::string, Texts>;

    void parseData(ByteReader& row);
    // Computes the dates. When a date that still lies ahead comes, TASK_SETSTATE and TASK_STATE_UPDATE are emitted.
    // Called when the server's clock is set, and again at the beginning of each day and when such a date comes.
    void resolveDates();

    int64_t taskId = 0;
    int type = 0; // a TaskType
    std::string title;
    std::string acceptContent;
    int sortId = 0;
    bool canShow = false;       // shown in the tracker
    bool canAutoFinish = false; // counts only without a `submitNpc`
    std::vector<TaskRequireTemplateInfo> requireList;
    std::string linkEvent; // deploy text of the tracker's extra link
    std::string roundContent;

    // --- Who may take the quest; 0 and empty mean no condition ---
    int minLevel = 0;
    int maxLevel = 0;
    Sites platformSiteInclude;
    Sites platformSiteExclude;
    int needCareer = 0;
    int needSex = 0;
    int needCopper = 0;
    int64_t needItemID = 0;
    int needItemNum = 0;
    int64_t preTaskId = 0;
    int64_t nextTaskId = 0;

    // --- When the quest can be taken; an invalid date is no bound ---
    Date beginDate;
    Date endDate;
    int64_t cycleDay = 0; // seconds after which both dates come again
    // Bounds for the day on which the server opened.
    Date openBeginDate;
    Date openEndDate;

    // --- Taking it ---
    int64_t acceptNpc = 0; // 0 is nobody
    Texts acceptDialog;
    int acceptStoryID = 0;
    std::string acceptEventType; // a TaskAcceptEventType
    Texts acceptEventParams;
    DeployList acceptDeploys; // the steps of the quest's guide

    // --- Finishing it and handing it in ---
    int finishStoryID = 0;
    int64_t submitNpc = 0; // 0 is nobody
    Texts submitDialog;
    int submitStoryID = 0;
    std::string submitEvent;
    DeployList submitDeploys;
    // Ids of drop catalogues: one for all levels, or one for each level.
    int awardId = 0;
    std::map<int, int> levelAwards;
    std::vector<int> showRewardIds;

    // Returns the catalogue for the player's level, or 0 for none.
    int taskAwardId() const;
    // These return the targets as they read before any progress.
    std::string getTargetAt(size_t index) const;
    Texts getTargets() const;
    const TaskRequireTemplateInfo* getRequireByNpcId(int64_t id) const;
    bool canShowInFollow() const { return canShow; }
    bool isRound() const { return !roundContent.empty(); }
    bool needPreGuide() const { return !acceptDeploys.empty(); }
    // Returns nullptr, because the table has no stages.
    const TaskStateTemplateInfo* getLastState() const { return nullptr; }

    // Returns whether one of the requirements is of that TaskConditionType.
    bool asksFor(int requireType) const;
    bool isKillMonsterTask() const { return asksFor(TaskConditionType::KILLMONSTER); }
    bool isCollectItemTask() const { return asksFor(TaskConditionType::COLLECT_ITEM); }
    bool isTransportTask() const { return asksFor(TaskConditionType::TRANSPORT); }
    bool isSingleDupTask() const { return asksFor(TaskConditionType::SINGLE_DUPE); }
    bool isKillNpc() const { return asksFor(TaskConditionType::KILL_NPC); }
    bool isFavoriteTask() const { return asksFor(TaskConditionType::FAVORITE); }
    bool isLauncherTask() const { return asksFor(TaskConditionType::LAUNCHER); }
    bool isBoxTask() const { return asksFor(TaskConditionType::BOX); }

    // Returns whether the player meets the quest's conditions now. Whether the quest has been taken already is checked
    // only by TaskStateChecker.
    bool getCanAccept() const;
    // Returns whether this is a quest of the main line for which the player lacks only levels.
    bool isNextMainLineTask() const;

    Value property(std::string_view name) const override;

private:
    void parseSites(std::string_view text);
    void parseAward(std::string_view text);
    void announceMoment();

    std::string beginText_;
    std::string endText_;
    std::string openText_;
};

using TaskTemplates = std::vector<Ref<TaskTemplateInfo>>;

// Quests are keyed by id; of two rows with one id the later one counts. getTaskByType() returns all rows of a kind in
// the order of the file.
namespace TaskTemplateList {

void setup(ByteReader& in);
const Table<int64_t, Ref<TaskTemplateInfo>>& getTemplateList();
TaskTemplateInfo* getTaskTemplate(int64_t taskId);
const TaskTemplates& getTaskByType(int type);

// Returns the quests that pass the test, sorted by id.
TaskTemplates where(const std::function<bool(const TaskTemplateInfo&)>& test);
TaskTemplates getTransportTaskList();
// These return quests that are taken at the NPC, sorted by kind, then by id: those that can be taken now, and those of
// the main line for which the player lacks only levels.
TaskTemplates getCanAcceptTaskByNpcId(int64_t npcId);
TaskTemplates isNextMainLineTask(int64_t npcId);

} // namespace TaskTemplateList
