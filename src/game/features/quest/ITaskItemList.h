#pragma once

#include "game/core/common/later.h"
#include "game/features/quest/TaskTemplateInfo.h"

#include <vector>

// What the frame of the core needs of a quest of the player.
class ITaskItemInfo : public Object {
public:
    int64_t taskId = 0;
    bool isExist = false;
    bool isFinish = false;
    bool isNew = false;       // just accepted
    bool isNewFinish = false; // just finished

    // A TaskStateType.
    virtual int state() const { return later("TaskItemInfo::state"); }
    virtual TaskTemplateInfo* getTemplate() const { return later("TaskItemInfo::getTemplate"); }
};

// The player's quests.
class ITaskItemList : public Object {
public:
    using Tasks = std::vector<Ref<ITaskItemInfo>>;
    // The beginners' quest of strengthening a piece.
    static constexpr int EQUIP_STRENGHT_TASK = 520006;

    // In any state.
    virtual Ref<ITaskItemInfo> getTask(int64_t id) const = 0;
    virtual Tasks getTasksByTypeAndState(int type, int state) const = 0;
    // Accepted, and not yet submitted.
    virtual Tasks getAcceptedTasksByType(int type) const = 0;
    // Of those that are handed in at that NPC: the finished ones, and the unfinished ones.
    virtual std::pair<Tasks, Tasks> getTaskNotSubmitByNpcId(int npcId) const = 0;
    virtual std::vector<Ref<TaskTemplateInfo>> getCanAcceptTaskByNpcId(int npcId) const = 0;
    // The escort that is accepted and not yet submitted, or none.
    virtual Ref<ITaskItemInfo> getTransportTask() const { return later("TaskItemList::getTransportTask"); }

    // Each asks for all quests of its kind that can be taken now and need no NPC.
    virtual void autoReceiveDailyTask() { later("TaskItemList::autoReceiveDailyTask"); }
    virtual void autoReceiveBranchTask() { later("TaskItemList::autoReceiveBranchTask"); }
    virtual void autoReceiveActivityTask() { later("TaskItemList::autoReceiveActivityTask"); }
};
