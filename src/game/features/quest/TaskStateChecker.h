#pragma once

#include "game/features/quest/TaskTemplateInfo.h"

class TaskAccordionData;

using TaskGroups = std::vector<Ref<TaskAccordionData>>;

// Which quests can be taken: the conditions of their templates, and what the player and the bounty board hold.
class TaskStateChecker {
public:
    bool checkCanAccept(const TaskTemplateInfo& quest) const;
    // The same, but a missing level is forgiven when the quest's own award would bring the next one. Doesn't ask for
    // the operator's launcher or box, nor when the server opened.
    bool predictCanAccept(const TaskTemplateInfo& quest) const;

    // By id.
    TaskTemplates getCanAccept() const;
    Ref<TaskTemplateInfo> getNextMainLineTask() const;
    // For the quest log, a group for each kind: the templates that can be taken, and the next ones of the main line.
    TaskGroups getTaskVisible() const;
};
