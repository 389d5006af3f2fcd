// How the list of quests takes the server's records, and what the client then does by itself.

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/CallBackList.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/core/net/whenConnected.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/NpcTemplateList.h"
#include "runtime/base/Callback.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

using namespace TaskStateType;

namespace {

// Values of game().clientType that checkSpecialTask() tells apart.
enum ClientType : int { launcher = 1, box = 2 };

// The id -1 stands for being in no dungeon.
bool inDungeon()
{
    return game().curDupId != -1;
}

// Runs the action at once, or once at the end of the battle that is being shown. An action may
// therefore run long after the caller has returned, and must own what it captures.
void outsideBattle(Fn act)
{
    if (game().isInBattleScene)
        bus::battle().once(BattleModuleEvent::BATTLE_SCENE_EXIT, std::move(act));
    else
        act();
}

void lead(int deployType, double target)
{
    DeployEventManager::handle(DeployItemInfo::make(deployType, target));
}

void leadToSubmitNpc(const TaskTemplateInfo& quest)
{
    lead(DeployEventType::TASK_NPC, static_cast<double>(quest.submitNpc));
}

// Acts on the four kinds tested here and does nothing for others. To kill an NPC, the NPC's id is
// taken from `requireMapID`, not from `unitId`.
void leadToTarget(const TaskRequireTemplateInfo& require)
{
    using namespace DeployEventType;
    const int type = require.requireType;
    if (TaskConditionType::isKillMonster(type))
        lead(game().clientVersion == CommonConfig::CLIENT_VERSION_3 ? TASK_DUP_MONSTER_QUICK_OPEN : TASK_DUP_MONSTER,
             require.requireMapID);
    else if (TaskConditionType::isCollectItemTask(type))
        lead(TASK_COLLECT, require.unitId);
    else if (TaskConditionType::isFindNpc(type))
        lead(TASK_NPC, require.unitId);
    else if (TaskConditionType::isKillNpc(type))
        lead(TASK_NPC, require.requireMapID);
}

// Returns the escort, else a quest of the main line, else a daily quest that came from an NPC.
Ref<TaskItemInfo> mostUrgent(const TaskItemList& tasks)
{
    if (auto escort = tasks.getTransportTask()) return escort;
    if (const auto main = tasks.getAcceptedTasksByType(TaskType::MAINLINE); !main.empty()) return main.front();
    for (const auto& daily : tasks.getAcceptedTasksByType(TaskType::DAILY))
        if (daily->getTemplate()->acceptNpc != 0) return daily;
    return nullptr;
}

// The quest is chosen inside the action, so after a battle the choice rests on the list as it is
// then, not as it was at the call. A finished quest leads to its NPC, an unfinished one to its
// first requirement.
void walkToMainLine()
{
    outsideBattle([] {
        const auto task = mostUrgent(*game().taskInfo);
        if (!task) return;
        if (task->state() == FINISHNOTSUBMIT)
            leadToSubmitNpc(*task->getTemplate());
        else if (!task->requirements().empty())
            leadToTarget(task->requirements().front());
    });
}

enum class Walk { never, now, afterSceneChange };

// Decides whether a finished quest leads the player to its NPC, and when. For example, a kill
// quest whose NPC stands on map 5 while the player is on map 9 waits for a scene change, unless
// its accept event starts at once. A main-line quest for XIAO_SHI_MEI waits in a dungeon; outside
// one it walks only if it is a collect or kill-NPC quest.
Walk whenToHandIn(const TaskTemplateInfo& quest)
{
    if (quest.type == TaskType::REWARD) return Walk::never;
    if (quest.isKillMonsterTask()) {
        if (quest.submitNpc == 0) return Walk::never;
        const auto* npc = NpcTemplateList::getNpc(toInt32(quest.submitNpc));
        // An unknown NPC counts as being elsewhere.
        const bool here = npc && npc->sceneId == game().currentMapId();
        return here || TaskAcceptEventType::startsAtOnce(quest.acceptEventType) ? Walk::now : Walk::afterSceneChange;
    }
    const bool toXiaoShiMei = quest.submitNpc == TaskItemList::XIAO_SHI_MEI;
    if (toXiaoShiMei && inDungeon()) return Walk::afterSceneChange;
    if (quest.type == TaskType::MAINLINE && !toXiaoShiMei) return Walk::now;
    return quest.isCollectItemTask() || quest.isKillNpc() ? Walk::now : Walk::never;
}

// Both lambdas hold the template by reference count, because they may run after the caller's task
// is gone.
void walkToHandIn(const Ref<TaskTemplateInfo>& quest)
{
    const auto walk = [quest] { outsideBattle([quest] { leadToSubmitNpc(*quest); }); };
    const Walk when = whenToHandIn(*quest);
    if (when == Walk::now) walk();
    if (when != Walk::afterSceneChange) return;
    selfPlayer().sceneChangeCallBack->callBacks.emplace_back([quest, walk] {
        // The quest may have been handed in or dropped before the scene changes, so its state is
        // looked up again.
        const auto task = game().taskInfo->getTask(quest->taskId);
        if (task && task->state() == FINISHNOTSUBMIT) return walk();
        selfPlayer().sceneChangeCallBack->excute(); // the turn goes to the next action
    });
}

// Returns the story that belongs to a new state, or 0 for none. `known` matters only to the accept
// story: with acceptStoryID 12, the first record in progress gives 12, and later ones, which
// merely report progress, give 0.
int storyOf(const TaskTemplateInfo& quest, int state, bool known)
{
    if (state == ACCEPTNOTFINISH) return known ? 0 : quest.acceptStoryID;
    if (state == FINISHNOTSUBMIT) return quest.finishStoryID;
    return state == SUBMITED ? quest.submitStoryID : 0;
}

// Accepts a null template, so callers can pass getTemplate() unchecked and rely on a non-null one
// after a true result.
bool finishesByItself(const TaskTemplateInfo* quest)
{
    return quest && quest->canAutoFinish && quest->submitNpc == 0;
}

// Only asks the server. The quest enters the list when a record of it is applied.
void takeUnasked(int64_t questId)
{
    whenConnected([questId] { TaskAcceptSocketHandler::sendAccept(questId); });
}

} // namespace

// The reads follow the order of the packet, and each moves its position on, so they can't be
// reordered: id, state, counters, date.
TaskRecord TaskRecord::read(PackageIn& in)
{
    TaskRecord record;
    record.taskId = in.readInt();
    record.state = in.readByte();
    record.counters = readList(in, &PackageIn::readShort);
    record.acceptDate = in.readDate();
    return record;
}

// --- Records and their stories ---

void TaskItemList::init()
{
    // storyEnded() runs first, so that other listeners find the records applied.
    bus::plot().on(PlotModuleEvent::PLOT_PLAY_END, this, &TaskItemList::storyEnded, {.priority = 1});
    // Runs after the waiting records are applied, so that the quest to walk for is chosen by the
    // new states.
    bus::plot().on(PlotModuleEvent::PLOT_PLAY_END, this, &TaskItemList::walkOnInDungeon);
    // A battle that ends without having asked for its story must not hold the records back.
    bus::battle().on(BattleModuleEvent::BATTLE_SCENE_EXIT, this, &TaskItemList::skipBattleStory);
}

// Applies a record at once, or queues it until its story has ended. A record without a story is
// queued too if an earlier one of the same quest is waiting: if quest 7 was taken with a story and
// its progress arrives meanwhile, applying the progress first would reverse the two. Records
// without a template are dropped, so apply() can rely on having one.
void TaskItemList::updateSocketTask(PackageIn& in)
{
    const auto news = TaskRecord::read(in);
    const auto* quest = TaskTemplateList::getTaskTemplate(news.taskId);
    if (!quest) return;
    const bool queued = std::ranges::find(waiting_, news.taskId, &TaskRecord::taskId) != waiting_.end();
    const int story = storyOf(*quest, news.state, queued || getTask(news.taskId));
    if (story == 0 && !queued) return apply(news);
    // Queue before playing: if the story failed at once, storyFailed() would release only what is
    // already in the queue.
    waiting_.push_back(news);
    if (story != 0) playStory(news.taskId, story);
}

// A story of type TYPE_IN_BATTLE is held until the battle asks for it with NEXT_PLOT; another kind
// opens as soon as no battle is shown.
void TaskItemList::playStory(int taskId, int plotId)
{
    if (DupPlotTemplateList::getTypeByTaskAndPlot(taskId, plotId) == DupPlotTemplateInfo::TYPE_IN_BATTLE) {
        constexpr int64_t patience = 30'000;
        battleStory_ = plotId;
        // Zero means that the story hasn't been skipped; skipBattleStory() puts a quest's id here.
        lateFor_ = 0;
        beforeBattleStory_.push_back(taskId);
        bus::battle().on(BattleModuleEvent::NEXT_PLOT, this, &TaskItemList::playBattleStory);
        // Stores the new timer and cancels the one before it, so that an older story's timer can't
        // cut this one's wait short.
        cancel(std::exchange(awaitsBattle_, afterInGame(patience, Callback<>(this, &TaskItemList::battleLate))));
    } else {
        // The list is fetched from game() when the action runs, so the delayed action doesn't
        // depend on `this`.
        outsideBattle([plotId] { game().taskInfo->openStory(record({{"plotId", plotId}})); });
    }
}

void TaskItemList::playBattleStory()
{
    // Unsubscribes first, so one request plays one story.
    bus::battle().off(BattleModuleEvent::NEXT_PLOT, this, &TaskItemList::playBattleStory);
    // With this list empty, the timer and the battle's end find nothing to skip. The records stay
    // queued until the story ends.
    beforeBattleStory_.clear();
    // If the story was skipped earlier, its records are already applied, and it is played only
    // while getTaskExist() still confirms the quest.
    if (lateFor_ != 0 && !getTaskExist(lateFor_)) return;
    openStory(record({{"plotId", battleStory_}, {"type", DupPlotTemplateInfo::TYPE_IN_BATTLE}}));
}

// While a battle is shown, the story waits for the battle's end.
void TaskItemList::battleLate()
{
    if (!game().isInBattleScene) skipBattleStory();
}

// When no battle has asked for the story, its quests go on without it. A later battle may still ask for it.
void TaskItemList::skipBattleStory()
{
    // Emptied before any record is applied, so a nested call returns at the next line.
    const auto quests = std::exchange(beforeBattleStory_, {});
    if (quests.empty()) return;
    lateFor_ = quests.back();
    // Releases only the quests that waited for this battle; records held back by other stories
    // stay queued.
    applyWaiting([&quests](const TaskRecord& news) { return holds(quests, news.taskId); });
    walkOnInDungeon();
}

void TaskItemList::openStory(const Value& data)
{
    SetModuleUtils::addPlot(data, Callback<>(this, &TaskItemList::storyFailed));
}

// A story that can't be shown counts as ended.
void TaskItemList::storyFailed()
{
    storyEnded();
    walkOnInDungeon();
}

// The end of any story releases the whole queue, whichever quest the story belonged to.
void TaskItemList::storyEnded()
{
    beforeBattleStory_.clear();
    applyWaiting([](const TaskRecord&) { return true; });
}

// Applies the matching records in order of arrival. Applying one emits events whose listeners may
// change the queue, so each round searches again from the front instead of keeping an iterator.
void TaskItemList::applyWaiting(const std::function<bool(const TaskRecord&)>& due)
{
    const auto first = [&] { return std::ranges::find_if(waiting_, due); };
    for (auto it = first(); it != waiting_.end(); it = first()) {
        const TaskRecord next = std::move(*it);
        // Erased before it is applied, so that a nested call can't apply the same record twice.
        waiting_.erase(it);
        guarded([&] { apply(next); });
    }
}

void TaskItemList::walkOnInDungeon()
{
    if (inDungeon()) walkToMainLine();
}

// --- Applying a record ---

void TaskItemList::apply(const TaskRecord& news)
{
    // Keeps the list alive should a listener of the events below drop the last other reference.
    const Ref<TaskItemList> alive = this;
    auto task = getTask(news.taskId);
    if (task)
        change(*task, news);
    else
        task = take(news);
    const Ref<TaskTemplateInfo> quest = task->getTemplate();
    if (quest->type == TaskType::REWARD && game().awardTaskInfo->setTaskState(news.taskId, news.state))
        bus::task().emit(TaskModuleEvent::UPDATE_AWARD_TASK, false);

    // Must run before the events: it clears the marks for new and newly finished quests, and
    // yields the NPC that TASK_CHECKSTATE carries.
    const int64_t npc = followUp(*task);
    bus::task().emit(TaskModuleEvent::TASK_SETSTATE);
    bus::task().emit(TaskModuleEvent::TASK_CHECKSTATE, npc);
    bus::common().emit(CommonModuleEvent::GOTO_NEXT_DEPLOY, DeployEventType::ACCEPT_TASK);

    if (news.state == FINISHNOTSUBMIT) walkToHandIn(quest);
    // True when a quest was just taken or handed in at an NPC who has no further business with the
    // player. If NPC 12 gave the quest and both lookups for 12 come back empty, the player moves
    // on to the most urgent quest.
    const bool doneThere =
        npc != 0 && getTaskNotSubmitByNpcId(npc).first.empty() && getCanAcceptTaskByNpcId(npc).empty();
    const auto& targets = quest->requireList;
    if (doneThere || MapTemplateList::isInFirstMap())
        walkToMainLine();
    else if (news.state == ACCEPTNOTFINISH && !targets.empty()
             && TaskConditionType::isCollectItemTask(targets.front().requireType))
        leadToTarget(targets.front());
}

// A quest that is heard of for the first time counts as just taken if it is in progress.
Ref<TaskItemInfo> TaskItemList::take(const TaskRecord& news)
{
    auto task = create<TaskItemInfo>(news.taskId);
    task->requireCount = news.counters;
    task->setState(news.state);
    // Sets the marks that followUp() reads right after this, which is how a first record triggers
    // what follows taking a quest.
    if (isAcceptNoSubmit(news.state)) begin(*task);
    task->acceptDate = news.acceptDate;
    addTask(task);
    aotoSubmitSpecialMainTask(*task);
    autoReceiveSpecialMainTask(*task);
    return task;
}

// The index grows with each quest, so a higher one was taken later. `isNew` stays set until
// followUp() clears it.
void TaskItemList::begin(TaskItemInfo& task)
{
    task.acceptIndex = currentAcceptIndex++;
    task.isNew = true;
    task.setExist(true);
}

void TaskItemList::change(TaskItemInfo& task, const TaskRecord& news)
{
    task.setState(news.state);
    if (isAcceptNoSubmit(news.state)) {
        // A quest that was handed in or dropped and is now taken again begins anew. A mere report
        // of progress keeps its index and isn't marked as new.
        if (!task.isExist()) begin(task);
        task.setFinish(false);
        aotoSubmitSpecialMainTask(task);
    } else if (news.state == SUBMITED) {
        // Read and cleared by followUp().
        task.isNewFinish = true;
        task.setExist(false);
        task.setFinish(true);
        if (holds(LEVEL_UP_GUIDE_TASK, task.taskId) && !hasCanAcceptTasksByType(TaskType::MAINLINE))
            bus::scene().emit(SceneModuleEvent::OPEN_LEVELUP_GUIDE_PANEL);
    } else if (news.state == CANACCEPT) {
        task.setExist(false);
    }

    // Counters that the record leaves out keep their values.
    auto counters = task.requireCount;
    // The longer length wins: held counters 2, 5 and a record with just 3 give 3, 5, while held 1
    // and a record with 1, 4 give 1, 4.
    counters.resize(std::max(counters.size(), news.counters.size()));
    std::ranges::copy(news.counters, counters.begin());
    if (changed(task.requireCount, std::move(counters))) task.update();
    task.acceptDate = news.acceptDate;
}

// Acts on a quest that has just been taken or handed in. Returns the NPC at which that happened, or 0 for none.
int64_t TaskItemList::followUp(TaskItemInfo& task) const
{
    const auto* quest = task.getTemplate();
    if (task.isNew) {
        const bool battle = TaskAcceptEventType::startsAtOnce(quest->acceptEventType);
        // Holds the template itself, because the connection may come after the task has gone.
        if (battle)
            whenConnected([quest = Ref(task.getTemplate())] { TaskAcceptEventType::triggerEvent(quest.get()); });
        task.isNew = false;
        // A quest that starts at once reports no NPC, so apply() doesn't take the player for
        // finished there.
        return battle ? 0 : quest->acceptNpc;
    }
    // Reads and clears the mark in one step, so the next record of this quest doesn't ask for its
    // successors again.
    if (!std::exchange(task.isNewFinish, false)) return 0;
    autoReceiveBranchTask();
    autoReceiveDailyTask();
    autoReceiveActivityTask();
    autoReceiveSpecialMainTask(task);
    return quest->submitNpc;
}

// --- The whole list ---

void TaskItemList::restore(const std::vector<TaskRecord>& records)
{
    const Ref<TaskItemList> alive = this;
    clearTasks();
    for (const auto& held : records) {
        const auto task = create<TaskItemInfo>(held.taskId);
        task->setState(held.state);
        task->acceptIndex = currentAcceptIndex++;
        // The guide of the very first quest begins again at every login.
        task->isNew = held.taskId == FIRST_TASK && held.state == ACCEPTNOTFINISH && task->getTemplate();
        task->setExist(isAcceptNoSubmit(held.state));
        task->setFinish(held.state == SUBMITED);
        task->requireCount = held.counters;
        task->acceptDate = held.acceptDate;
        addTask(task);
        // A quest that was finished but not yet handed in when the records were made is submitted
        // now.
        aotoSubmitSpecialMainTask(*task);
        autoReceiveSpecialMainTask(*task);
    }
    bus::task().emit(TaskModuleEvent::TASK_SETSTATE);
    // These run after the loop, when each restored quest is in the list.
    autoReceiveDailyTask();
    autoReceiveBranchTask();
    autoReceiveActivityTask();
    checkSpecialTask();
    checkFirstLogin();
}

// --- What the client does by itself ---

void TaskItemList::aotoSubmitSpecialMainTask(const TaskItemInfo& task) const
{
    const auto* quest = task.getTemplate();
    if (finishesByItself(quest) && quest->type == TaskType::MAINLINE && task.state() == FINISHNOTSUBMIT)
        whenConnected([id = task.taskId] { TaskSubmitSocketHandler::sendSubmit(id); });
}

// Works for every type of quest, in spite of its name. A submitted quest with nextTaskId 31 that
// finishes by itself asks the server for quest 31.
void TaskItemList::autoReceiveSpecialMainTask(const TaskItemInfo& task) const
{
    const auto* quest = task.getTemplate();
    if (finishesByItself(quest) && task.state() == SUBMITED && quest->nextTaskId != 0) takeUnasked(quest->nextTaskId);
}

// Asks the state checker about the successor first; the quest itself must still pass the tests of
// autoReceiveSpecialMainTask().
void TaskItemList::autoReceiveSuccessors() const
{
    for (const auto& [id, task] : tasks_) {
        const auto* quest = task->getTemplate();
        const auto* next = quest ? TaskTemplateList::getTaskTemplate(quest->nextTaskId) : nullptr;
        if (next && taskStateChecker.checkCanAccept(*next)) autoReceiveSpecialMainTask(*task);
    }
}

// Asks for the quests of a type that need no NPC and aren't escorts. It only sends requests and
// leaves the list as it is.
void TaskItemList::autoReceive(int type) const
{
    for (const auto& quest : TaskTemplateList::getTaskByType(type))
        if (quest->acceptNpc == 0 && !quest->isTransportTask() && taskStateChecker.checkCanAccept(*quest))
            takeUnasked(quest->taskId);
}

// Reports the running quest, if there is one, whose requirement matches the client in use: client
// 1 looks for LAUNCHER, client 2 for BOX. Other clients report nothing.
void TaskItemList::checkSpecialTask() const
{
    const int client = game().clientType;
    if (client != launcher && client != box) return;
    const int requireType = client == launcher ? TaskConditionType::LAUNCHER : TaskConditionType::BOX;
    if (const auto task = inProgressFor(requireType))
        whenConnected([=, id = task->taskId] { TaskUpdateSocketHandler::sendUpdateTask(id, requireType, 0); });
}

// Does nothing unless the client is of the given version. Version 2 walks only at the first login
// on the first map, version 3 at each login on its own first map.
void TaskItemList::checkFirstLogin(int version) const
{
    if (game().clientVersion != version) return;
    if ((version == CommonConfig::CLIENT_VERSION_2 && game().isFirstLogin && MapTemplateList::isInFirstMap())
        || (version == CommonConfig::CLIENT_VERSION_3 && MapTemplateList::isInFirstMap3()))
        walkToMainLine();
}
