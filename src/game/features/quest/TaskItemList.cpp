/*
 * Keeps the player's quests in a map by quest id, beside a second list of those that gather items,
 * and answers questions about both. Queries on the map hand a test to where(), which walks it in
 * id order and builds a new list; the caller then sorts that list or picks its first entry. Quests
 * on offer come instead from the template table, filtered by taskStateChecker. For the tracker,
 * getNotSubmitTasksByType() groups the quests by kind, splitNotSubmitTasks() divides those groups
 * into finished and unfinished sections, and getAcceptedTipTask() searches the result.
 */
#include "game/features/quest/TaskItemList.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/rows.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/deploy/DeployEventType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAccordionData.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

using namespace TaskStateType;

namespace {

using Tasks = TaskItemList::Tasks;

template <class T> Ref<T> firstOf(const std::vector<Ref<T>>& found)
{
    return found.empty() ? nullptr : found.front();
}

// Quests with equal sort ids fall back on arrival: sort id 5 with accept index 3 comes before 5
// with 4, and both before 7 with 1.
Tasks inOrder(Tasks tasks)
{
    sortBy(tasks, asc(&TaskItemInfo::sortId), asc(&TaskItemInfo::acceptIndex));
    return tasks;
}

} // namespace

// --- Upkeep ---

void TaskItemList::clearTasks()
{
    // Guides must end while the map still reaches the quests, since a quest held elsewhere would
    // outlive the map and go on following guide events.
    for (const auto& [id, task] : tasks_) task->endGuide();
    tasks_.clear();
    collecting_.clear();
    waiting_.clear();
    beforeBattleStory_.clear();
    currentAcceptIndex = 1;
    emit(TaskListUpdateEvent::ADD_TASK);
}

void TaskItemList::addTask(const Ref<TaskItemInfo>& task)
{
    if (!task) return;
    // For a new id, operator[] first creates an empty entry, so `earlier` is null. The comparison
    // covers adding the same object again, which must keep its guide and its place in the
    // gathering list.
    if (const auto earlier = std::exchange(tasks_[task->taskId], task); earlier && earlier != task) {
        earlier->endGuide();
        removeFromCollect(earlier);
    }
    // The event goes out last, so listeners find the quest in both the map and the gathering list.
    collect(task);
    emit(TaskListUpdateEvent::ADD_TASK, task);
}

// Has no condition on the state, unlike addToCollect(). The check for duplicates lets callers
// repeat the call and means that removeFromCollect() needs to erase one entry only.
void TaskItemList::collect(const Ref<TaskItemInfo>& task)
{
    const auto* quest = task->getTemplate();
    if (quest && quest->isCollectItemTask() && !holds(collecting_, task)) collecting_.push_back(task);
}

void TaskItemList::addToCollect(const Ref<TaskItemInfo>& task)
{
    if (task && task->state() == CANACCEPT) collect(task);
}

void TaskItemList::removeFromCollect(const Ref<TaskItemInfo>& task)
{
    if (const auto it = std::ranges::find(collecting_, task); it != collecting_.end()) collecting_.erase(it);
}

void TaskItemList::updateJoinClubTask()
{
    const auto joining = where([](const auto& task, const auto& quest) {
        return task.isExist() && !quest.requireList.empty()
               && quest.requireList.front().requireType == TaskConditionType::JOIN_CLUB;
    });
    // The loop runs over a list of its own, so a listener to update() may change the map without
    // upsetting it.
    for (const auto& task : joining) {
        // A quest may come without counters, and front() on an empty vector is undefined.
        if (task->requireCount.empty()) task->requireCount.resize(1);
        task->requireCount.front() = selfPlayer().clubId == 0 ? 1 : 0;
        task->update();
    }
    // Both events go out even when no quest matched.
    bus::task().emit(TaskModuleEvent::TASK_SETSTATE);
    bus::task().emit(TaskModuleEvent::UPDATE_CLUB_TASK);
}

// --- By id and kind ---

Tasks TaskItemList::where(const Test& test) const
{
    // A quest without a template is skipped before the test runs, so tests can take the template
    // by reference and callers can use getTemplate() on the results without a null check.
    Tasks found;
    for (const auto& [id, task] : tasks_)
        if (const auto* quest = task->getTemplate(); quest && test(*task, *quest)) found.push_back(task);
    return found;
}

Ref<TaskItemInfo> TaskItemList::getTask(int64_t id) const
{
    const auto it = tasks_.find(id);
    return it == tasks_.end() ? nullptr : it->second;
}

Ref<TaskItemInfo> TaskItemList::getTaskExist(int64_t id) const
{
    const auto task = getTask(id);
    return task && task->isExist() ? task : nullptr;
}

// When several quests qualify, the one with the lowest id wins, because where() follows the order
// of the map.
Ref<TaskItemInfo> TaskItemList::inProgressFor(int requireType) const
{
    return firstOf(where([&](const auto& task, const auto& quest) {
        return isAcceptNoSubmit(task.state()) && quest.asksFor(requireType);
    }));
}

Tasks TaskItemList::getAllTransportTask() const
{
    return where([](const auto&, const auto& quest) { return quest.isTransportTask(); });
}

Tasks TaskItemList::getTaskAcceptNotFinish() const
{
    return where([](const auto& task, const auto&) { return task.state() == ACCEPTNOTFINISH; });
}

Tasks TaskItemList::getTasksByTypeAndStateEx(const std::vector<int>& types, const std::vector<int>& states) const
{
    return where(
        [&](const auto& task, const auto& quest) { return holds(types, quest.type) && holds(states, task.state()); });
}

Ref<List> TaskItemList::getTasksByTypeAndState(int type, int state) const
{
    return state == CANACCEPT ? listOf(getCanAcceptTasksByType(type))
                              : listOf(getTasksByTypeAndStateEx({type}, {state}));
}

Tasks TaskItemList::getAcceptedTasksByType(int type) const
{
    auto tasks = inOrder(getTasksByTypeAndStateEx({type}, {ACCEPTNOTFINISH, FINISHNOTSUBMIT}));
    sortBy(tasks, desc(&TaskItemInfo::isFinish));
    return tasks;
}

TaskTemplates TaskItemList::getCanAcceptTasksByType(int type) const
{
    auto quests = TaskTemplateList::where(
        [&](const auto& quest) { return quest.type == type && taskStateChecker.checkCanAccept(quest); });
    sortBy(quests, asc(&TaskTemplateInfo::sortId));
    return quests;
}

bool TaskItemList::hasCanAcceptTasksByType(int type, bool needPredict) const
{
    // Searches the whole template table, not the player's quests, and stops at the first match.
    // The type is compared first, so the checker runs only for templates of that kind.
    return std::ranges::any_of(TaskTemplateList::getTemplateList(), [&](const auto& entry) {
        const auto& quest = *entry.second;
        return quest.type == type
               && (needPredict ? taskStateChecker.predictCanAccept(quest) : taskStateChecker.checkCanAccept(quest));
    });
}

// --- By NPC and target ---

std::pair<Tasks, Tasks> TaskItemList::getTaskNotSubmitByNpcId(int64_t npcId) const
{
    const auto inState = [&](int state) {
        return inOrder(where([&](const auto& task, const auto& quest) {
            return task.isExist() && task.state() == state && quest.submitNpc == npcId;
        }));
    };
    return {inState(FINISHNOTSUBMIT), inState(ACCEPTNOTFINISH)};
}

Tasks TaskItemList::getAcceptedDialogTaskByNpcId(int64_t npcId) const
{
    Tasks talks;
    // The counters aren't consulted: while the quest as a whole is unfinished, a talk that has
    // already taken place still counts. There is no break after a match, so a quest with two talks
    // at this NPC appears twice.
    for (const auto& task : getTaskAcceptNotFinish())
        for (const auto& require : task->requirements())
            if (task->isExist() && require.requireType == TaskConditionType::DIALOG
                && require.unitId == static_cast<double>(npcId))
                talks.push_back(task);
    return inOrder(std::move(talks));
}

// The rules of taking leave the escorts out while one is in progress.
TaskTemplates TaskItemList::getCanAcceptTaskByNpcId(int64_t npcId) const
{
    return TaskTemplateList::getCanAcceptTaskByNpcId(npcId);
}

Ref<TaskItemInfo> TaskItemList::getKillNpcTaskByNpcId(int64_t npcId) const
{
    return firstOf(where([&](const auto& task, const auto& quest) {
        if (!task.isExist() || task.state() != ACCEPTNOTFINISH) return false;
        // Only requirements that have a counter are looked at. With three requirements and two
        // counters, indexes 0 and 1 are tested and the third can't match.
        for (size_t i = 0; i < std::min(quest.requireList.size(), task.requireCount.size()); ++i) {
            const auto& require = quest.requireList[i];
            if (require.requireType == TaskConditionType::KILL_NPC && require.requireMapID == static_cast<double>(npcId)
                && !task.isTargetFinish(i))
                return true;
        }
        return false;
    }));
}

Ref<TaskItemInfo> TaskItemList::checkAndGetTaskByCollectTemplateId(int64_t id) const
{
    // The list can hold quests that aren't taken yet, hence isExist(). A count above 0 rules out
    // both 0, nothing missing, and −1, no such requirement.
    for (const auto& task : collecting_)
        if (task->isExist() && task->getTargetCountByTypeAndID(TaskConditionType::COLLECT_ITEM, id) > 0) return task;
    return nullptr;
}

// --- For the quest log and the tracker ---

TaskGroups TaskItemList::getNotSubmitTasksByType() const
{
    auto shown = inOrder(
        where([](const auto& task, const auto& quest) { return quest.canShow && isAcceptNoSubmit(task.state()); }));
    // Puts finished quests ahead by relying on the numeric order of the states, so renumbering
    // them would change what the player sees first.
    sortBy(shown, desc(&TaskItemInfo::state));
    auto groups = TaskAccordionData::groupsOf(TaskType::getTaskTypes());
    for (const auto& task : shown) TaskAccordionData::addTo(groups, task->getTemplate()->type, task);
    return groups;
}

std::pair<TaskGroups, TaskGroups> TaskItemList::splitNotSubmitTasks(const TaskGroups& items, int type) const
{
    using Group = TaskAccordionData;
    const std::vector<int> keys{Group::ESCORTS,   TaskType::MAINLINE,        TaskType::BRANCHLINE,
                                TaskType::REWARD, Group::RUNNING_ACTIVITIES, TaskType::DAILY};
    auto finished = Group::groupsOf(keys);
    auto unfinished = Group::groupsOf(keys);
    const bool offers = type == 1;

    for (const auto& group : items) {
        if (!group) continue;
        auto& members = group->listData->items;
        // Members are read by property name because a group may hold quests or templates. Equal
        // sort ids are ordered by quest id, and the caller's groups keep this new order.
        std::ranges::stable_sort(members, {}, [](const Value& member) {
            return std::pair(member["sortId"].toInt(), member["taskId"].toInt64());
        });
        for (const auto& member : members) {
            const auto task = member.as<TaskItemInfo>();
            // A member that isn't a quest is tried as a template; one that is neither is left out.
            const auto quest = task ? Ref(task->getTemplate()) : member.as<TaskTemplateInfo>();
            if (!quest) continue;
            // Members stay under their group's kind with two exceptions: escorts move to a section
            // that depends on `type`, and daily quests move to the running activities while theirs
            // is open. With `type` 0, a finished daily quest of an open activity lands in
            // `finished` under RUNNING_ACTIVITIES.
            int key = group->type;
            if (quest->isTransportTask())
                key = offers ? Group::RUNNING_ACTIVITIES : Group::ESCORTS;
            else if (key == TaskType::DAILY && checkTaskRelatedActivityIsOpen(*quest))
                key = Group::RUNNING_ACTIVITIES;

            // Offers have no progress, so they all go to `unfinished` and `finished` gets no
            // members.
            if (offers)
                Group::addTo(unfinished, key, member);
            else if (task && isAcceptNoSubmit(task->state()))
                Group::addTo(task->state() == FINISHNOTSUBMIT ? finished : unfinished, key, member);
        }
    }
    return {std::move(finished), std::move(unfinished)};
}

bool TaskItemList::checkTaskRelatedActivityIsOpen(const TaskTemplateInfo& quest) const
{
    // One matching requirement is enough, and a quest without requirements gives false. The
    // activity is looked up by the first parameter of the action that opens a module.
    return std::ranges::any_of(quest.requireList, [](const auto& require) {
        const auto action = DeployItemInfo::parseTargetEvent(require.targetEvent);
        return action->type == DeployEventType::OPEN_MODULE
               && AllActivityDataList::getIsInActivity(toInt32(action->param1));
    });
}

Ref<TaskItemInfo> TaskItemList::getAcceptedTipTask() const
{
    const auto [finished, unfinished] = splitNotSubmitTasks(getNotSubmitTasksByType(), 0);
    // Finished sections are searched first, so a main-line quest ready to be handed in wins over
    // one still under way.
    for (const auto* sections : {&finished, &unfinished})
        for (const auto& section : *sections)
            for (const auto& member : *section->listData)
                if (auto task = member.as<TaskItemInfo>(); task->getTemplate()->type == TaskType::MAINLINE) return task;
    return nullptr;
}

Ref<TaskTemplateInfo> TaskItemList::getCanAcceptTipTask() const
{
    const auto quests = taskStateChecker.getCanAccept();
    for (const auto& quest : quests)
        if (quest->type == TaskType::MAINLINE) return quest;
    // Without a main-line quest, the checker's first offer is used, or nullptr when there is none.
    return firstOf(quests);
}
