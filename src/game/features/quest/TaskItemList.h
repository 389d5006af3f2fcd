#pragma once

#include "game/core/clock/timers.h"
#include "game/features/quest/TaskItemInfo.h"
#include "game/features/quest/TaskStateChecker.h"

#include <deque>

class PackageIn;

// Events of the list of quests. The comments name their data.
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

// All quests that the server has told of, including those handed in, and what the client does by itself when they
// change. Queries return new lists, sorted by quest id unless a comment says otherwise. They leave out quests that the
// table doesn't know.
class TaskItemList : public Model {
public:
    using Tasks = std::vector<Ref<TaskItemInfo>>;

    // Quests for beginners.
    static constexpr int FIRST_TASK = 110001;
    static constexpr int EQUIP_STRENGHT_TASK = 520006;
    static constexpr int EQUIP_REBUILD_TASK = 520007;
    static constexpr int LEVEL_UP_GUIDE_TASK[] = {130023};
    // In the third version of the client a deploy action of its own, SPECIAL_TASK_NPC, leads to where this quest is
    // handed in.
    static constexpr int SPECIAL_WALK_TASK = 1008;
    static constexpr int XIAO_SHI_MEI = 650111; // an NPC

    void init() override;

    TaskStateChecker taskStateChecker;
    bool firstGetData = false; // used only by the modules
    int currentAcceptIndex = 1;

    // --- Upkeep ---
    // Removes all quests, ends their guides, and drops the records that wait for a story.
    void clearTasks();
    // Adds a quest, or replaces the one with the same id.
    void addTask(const Ref<TaskItemInfo>& task);
    // Only emits REMOVE_TASK. The quest stays in the list, because later quests ask whether it was handed in.
    void removeTask(int64_t id) { emit(TaskListUpdateEvent::REMOVE_TASK, id); }
    // Returns the quests that gather items, in order of arrival. The reference is to the list's own data.
    const Tasks& collectTaskList() const { return collecting_; }
    // Adds the quest to collectTaskList() if it can be taken and gathers items.
    void addToCollect(const Ref<TaskItemInfo>& task);
    void removeFromCollect(const Ref<TaskItemInfo>& task);
    // Does nothing, because the server counts what is gathered.
    void updateCollectTask() const {}
    // Sets the counter of the quests that begin with joining a guild: 1 without a guild, else 0.
    void updateJoinClubTask();

    // --- By id and kind ---
    // getTask() returns the quest in any state, getTaskExist() only while it is taken and not handed in. Otherwise they
    // return nullptr.
    Ref<TaskItemInfo> getTask(int64_t id) const;
    Ref<TaskItemInfo> getTaskExist(int64_t id) const;
    // These return the quest of that kind that is in progress, or nullptr.
    Ref<TaskItemInfo> getTransportTask() const { return inProgressFor(TaskConditionType::TRANSPORT); }
    Ref<TaskItemInfo> getFavoriteTask() const { return inProgressFor(TaskConditionType::FAVORITE); }
    Ref<TaskItemInfo> getLauncherTask() const { return inProgressFor(TaskConditionType::LAUNCHER); }
    Ref<TaskItemInfo> getBoxTask() const { return inProgressFor(TaskConditionType::BOX); }
    Tasks getAllTransportTask() const;
    Tasks getTaskAcceptNotFinish() const;
    Tasks getTasksByTypeAndStateEx(const std::vector<int>& types, const std::vector<int>& states) const;
    // Returns quests, but for CANACCEPT the templates that can be taken.
    Ref<List> getTasksByTypeAndState(int type, int state) const;
    // Returns the quests in progress, sorted by sort id, then by arrival.
    Tasks getAcceptedTasksByType(int type) const;
    // Returns the templates sorted by sort id.
    TaskTemplates getCanAcceptTasksByType(int type) const;
    bool hasCanAcceptTasksByType(int type, bool needPredict = true) const;

    // --- By NPC and target ---
    // Returns the quests that are handed in at the NPC: first those that are finished, then those in progress that
    // aren't. Both lists are sorted by sort id, then by arrival.
    std::pair<Tasks, Tasks> getTaskNotSubmitByNpcId(int64_t npcId) const;
    // Returns the unfinished quests that ask for a talk with the NPC, once for each such talk. They are sorted by sort
    // id, then by arrival.
    Tasks getAcceptedDialogTaskByNpcId(int64_t npcId) const;
    // Returns the templates sorted by kind, then by id.
    TaskTemplates getCanAcceptTaskByNpcId(int64_t npcId) const;
    // These return the first quest that still needs the NPC beaten, or items of the gather point, or nullptr.
    Ref<TaskItemInfo> getKillNpcTaskByNpcId(int64_t npcId) const;
    Ref<TaskItemInfo> checkAndGetTaskByCollectTemplateId(int64_t id) const;
    // These find nothing, because quests name dungeons, never single monsters.
    std::vector<int> getTaskMonsters(int /*sceneId*/) const { return {}; }
    int getTaskMonsterCountByMonsterId(int /*monsterId*/) const { return 0; }
    int getATaskNeedMonster() const { return -1; }

    // --- For the quest log and the tracker ---
    // Returns the quests in progress that are shown, in a group for each kind. Finished quests come first.
    TaskGroups getNotSubmitTasksByType() const;
    // Returns the tracker's sections of finished and of unfinished quests. The groups in `items` hold quests when
    // `type` is 0, and templates when it is 1. Their members are sorted in place.
    std::pair<TaskGroups, TaskGroups> splitNotSubmitTasks(const TaskGroups& items, int type) const;
    bool checkTaskRelatedActivityIsOpen(const TaskTemplateInfo& quest) const;
    // These return what the tracker points at: a quest of the main line in progress, and a quest to take.
    Ref<TaskItemInfo> getAcceptedTipTask() const;
    Ref<TaskTemplateInfo> getCanAcceptTipTask() const;

    // --- From the server ---
    // Applies one record. When the quest's new state has a story, the record waits until a story has ended, and later
    // records of the same quest wait behind it.
    void updateSocketTask(PackageIn& in);
    // Replaces all quests. Those in the records don't count as newly taken or handed in.
    void restore(const std::vector<TaskRecord>& records);

    // --- What the client does by itself ---
    // These act only on quests that finish without an NPC. aotoSubmitSpecialMainTask() hands in a finished quest of the
    // main line. autoReceiveSpecialMainTask() takes the successor of any quest that has been handed in.
    void aotoSubmitSpecialMainTask(const TaskItemInfo& task) const;
    void autoReceiveSpecialMainTask(const TaskItemInfo& task) const;
    // Calls autoReceiveSpecialMainTask() for all quests whose successor can be taken now.
    void autoReceiveSuccessors() const;
    // Each of these takes all quests of its kind that can be taken now and need no NPC.
    void autoReceiveDailyTask() const { autoReceive(TaskType::DAILY); }
    void autoReceiveBranchTask() const { autoReceive(TaskType::BRANCHLINE); }
    void autoReceiveActivityTask() const { autoReceive(TaskType::ACTIVITY); }
    // When the game was started from the launcher or the box, reports that to the quest that asks for it.
    void checkSpecialTask() const;
    // Sends a new player on the way to the current quest. Does nothing in another version of the client.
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
    std::vector<int> beforeBattleStory_; // the quests that wait for the battle's story
    int lateFor_ = 0;                    // the story's quest, once it has gone on without the story
    TimerId awaitsBattle_ = 0;
};
