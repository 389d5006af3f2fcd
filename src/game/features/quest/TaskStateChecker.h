#pragma once

#include "game/features/quest/TaskTemplateInfo.h"

class TaskAccordionData;

using TaskGroups = std::vector<Ref<TaskAccordionData>>;

// Decides which quests can be taken, by the conditions of their templates and by what the player and the bounty board
// hold.
class TaskStateChecker {
public:
    bool checkCanAccept(const TaskTemplateInfo& quest) const;
    // Works like checkCanAccept(), but a missing level is forgiven when the quest's own award would bring the next one.
    // The operator's launcher or box and the day when the server opened aren't checked.
    bool predictCanAccept(const TaskTemplateInfo& quest) const;

    // Returns the quests that can be taken, sorted by id.
    TaskTemplates getCanAccept() const;
    Ref<TaskTemplateInfo> getNextMainLineTask() const;
    // Returns a group for each kind for the quest log. The groups hold the templates that can be taken, and the next
    // ones of the main line.
    TaskGroups getTaskVisible() const;
};
