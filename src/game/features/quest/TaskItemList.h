#pragma once

#include "game/core/clock/timers.h"
#include "game/features/quest/TaskItemInfo.h"
#include "game/features/quest/TaskStateChecker.h"

#include <deque>

class PackageIn;

// On the list of quests.
struct TaskListUpdateEvent {
    static constexpr std::string_view ADD_TASK = "addTask";       // the quest; nothing when the list was cleared
    static constexpr std::string_view REMOVE_TASK = "removeTask"; // quest id
    static constexpr std::string_view FIRST_GETDATA = "firstGetdata";
};

// What the server says of one quest.
struct TaskRecord {
    static TaskRecord read(PackageIn& in);

    int taskId = 0;
    int state = 0;
    std::vector<int> counters;
    Date acceptDate;
};

// All quests that the server has told of, also those handed in, and what the client does by itself when they change.
// Queries give new lists, by quest id unless they say otherwise, and pass over quests that the table doesn't know.
class TaskItemList : public Model {
public:
    using Tasks = std::vector<Ref<TaskItemInfo>>;

    // Quests for beginners.
    static constexpr int FIRST_TASK = 110001;
    static constexpr int EQUIP_STRENGHT_TASK = 520006;
    static constexpr int EQUIP_REBUILD_TASK = 520007;
    static constexpr int LEVEL_UP_GUIDE_TASK[] = {130023};
    // In the third version of the client it is handed in after a walk of its own.
    static constexpr int SPECIAL_WALK_TASK = 1008;
    static constexpr int XIAO_SHI_MEI = 650111; // an NPC

    void init() override;

    TaskStateChecker taskStateChecker;
    bool firstGetData = false; // the modules'
    int currentAcceptIndex = 1;

    // --- Upkeep ---
    // Also ends their guides, and drops the records that wait for a story.
    void clearTasks();
    // Replaces one of the same id.
    void addTask(const Ref<TaskItemInfo>& task);
    // Only announces it: the quest stays, for those that ask for it as their predecessor.
    void removeTask(int64_t id) { emit(TaskListUpdateEvent::REMOVE_TASK, id); }
    // The quests that gather items, in order of arrival; the held list.
    const Tasks& collectTaskList() const { return collecting_; }
    // Only one that can be taken.
    void addToCollect(const Ref<TaskItemInfo>& task);
    void removeFromCollect(const Ref<TaskItemInfo>& task);
    // The server counts what is gathered.
    void updateCollectTask() const {}
    // Sets the counter of the quests that begin with joining a guild: 1 without a guild, else 0.
    void updateJoinClubTask();

    // --- By id and kind ---
    // In any state.
    Ref<TaskItemInfo> getTask(int64_t id) const;
    Ref<TaskItemInfo> getTaskExist(int64_t id) const;
    // The one in progress, or none.
    Ref<TaskItemInfo> getTransportTask() const { return inProgressFor(TaskConditionType::TRANSPORT); }
    Ref<TaskItemInfo> getFavoriteTask() const { return inProgressFor(TaskConditionType::FAVORITE); }
    Ref<TaskItemInfo> getLauncherTask() const { return inProgressFor(TaskConditionType::LAUNCHER); }
    Ref<TaskItemInfo> getBoxTask() const { return inProgressFor(TaskConditionType::BOX); }
    Tasks getAllTransportTask() const;
    Tasks getTaskAcceptNotFinish() const;
    Tasks getTasksByTypeAndStateEx(const std::vector<int>& types, const std::vector<int>& states) const;
    // Quests; but for CANACCEPT the templates that can be taken.
    Ref<List> getTasksByTypeAndState(int type, int state) const;
    // In progress, by sort id and arrival.
    Tasks getAcceptedTasksByType(int type) const;
    // By sort id.
    TaskTemplates getCanAcceptTasksByType(int type) const;
    bool hasCanAcceptTasksByType(int type, bool needPredict = true) const;

    // --- By NPC and target ---
    // Of those that are handed in there: the finished ones, and the unfinished ones. By sort id and arrival.
    std::pair<Tasks, Tasks> getTaskNotSubmitByNpcId(int64_t npcId) const;
    // Unfinished ones, once for each talk with that NPC. By sort id and arrival.
    Tasks getAcceptedDialogTaskByNpcId(int64_t npcId) const;
    // By kind and id.
    TaskTemplates getCanAcceptTaskByNpcId(int64_t npcId) const;
    // The first that still needs that NPC beaten, or items of that gather point.
    Ref<TaskItemInfo> getKillNpcTaskByNpcId(int64_t npcId) const;
    Ref<TaskItemInfo> checkAndGetTaskByCollectTemplateId(int64_t id) const;
    // Quests name dungeons, never single monsters.
    std::vector<int> getTaskMonsters(int /*sceneId*/) const { return {}; }
    int getTaskMonsterCountByMonsterId(int /*monsterId*/) const { return 0; }
    int getATaskNeedMonster() const { return -1; }

    // --- For the quest log and the tracker ---
    // The quests in progress that are shown, a group for each kind, the finished ones first.
    TaskGroups getNotSubmitTasksByType() const;
    // The tracker's sections, of finished and of unfinished quests. The groups hold quests (`type` 0) or templates (1),
    // and are sorted in place.
    std::pair<TaskGroups, TaskGroups> splitNotSubmitTasks(const TaskGroups& items, int type) const;
    bool checkTaskRelatedActivityIsOpen(const TaskTemplateInfo& quest) const;
    // What the tracker points at: a quest of the main line, and one to take.
    Ref<TaskItemInfo> getAcceptedTipTask() const;
    Ref<TaskTemplateInfo> getCanAcceptTipTask() const;

    // --- From the server ---
    // One record. With a story it waits until a story has ended, and the later ones of its quest wait behind it.
    void updateSocketTask(PackageIn& in);
    // All of them anew, without the effects of news.
    void restore(const std::vector<TaskRecord>& records);

    // --- What the client does by itself ---
    // For quests that finish without an NPC: hands in one of the main line; asks for the successor of any.
    void aotoSubmitSpecialMainTask(const TaskItemInfo& task) const;
    void autoReceiveSpecialMainTask(const TaskItemInfo& task) const;
    // Asks for the successors that can be taken now, of all that have finished so.
    void autoReceiveSuccessors() const;
    // Each asks for all quests of its kind that can be taken now and need no NPC.
    void autoReceiveDailyTask() const { autoReceive(TaskType::DAILY); }
    void autoReceiveBranchTask() const { autoReceive(TaskType::BRANCHLINE); }
    void autoReceiveActivityTask() const { autoReceive(TaskType::ACTIVITY); }
    // Reports a start from the launcher or the box to the quest that asks for it.
    void checkSpecialTask() const;
    // Sets a new role on its way, in that version of the client.
    void checkFirstLogin(int version = 2) const;

private:
    using Test = std::function<bool(const TaskItemInfo&, const TaskTemplateInfo&)>;

    Tasks where(const Test& test) const;
    Ref<TaskItemInfo> inProgressFor(int requireType) const;
    void collect(const Ref<TaskItemInfo>& task);
    void autoReceive(int type) const;

    void playStory(int taskId, int plotId);
    void playBattleStory();
    void battleLate();
    void skipBattleStory();
    void openStory(const Value& data);
    void storyEnded();
    void storyFailed();
    void applyWaiting(const std::function<bool(const TaskRecord&)>& due);
    void walkOnInDungeon();

    void apply(const TaskRecord& news);
    Ref<TaskItemInfo> take(const TaskRecord& news);
    void begin(TaskItemInfo& task);
    void change(TaskItemInfo& task, const TaskRecord& news);
    int64_t followUp(TaskItemInfo& task) const;

    std::map<int64_t, Ref<TaskItemInfo>> tasks_;
    Tasks collecting_;
    std::deque<TaskRecord> waiting_;
    int battleStory_ = 0;                // plays when the battle asks for it
    std::vector<int> beforeBattleStory_; // the quests that wait for that
    TimerId awaitsBattle_ = 0;
};
