#pragma once

#include "game/features/quest/TaskStateChecker.h"
#include "game/widgets/skin/list/Tree.h"
#include "game/widgets/ui/pane/accordionData.h"

// A group of the quest log, or a section of the tracker. It holds quests, or templates of quests that can be taken.
class TaskAccordionData : public skin::TreeGroupData {
public:
    // Sections of the tracker that are no kind of quest.
    enum : int { ESCORTS = -1, RUNNING_ACTIVITIES = -2 };

    explicit TaskAccordionData(int type) : type(type) { titleData = TaskType::getNameByType(type); }

    // Returns an empty group for each type.
    static TaskGroups groupsOf(const std::vector<int>& types);
    // Adds a quest or a template to the group of that type. Without such a group it is left out.
    static void addTo(const TaskGroups& groups, int type, const Value& member);

    Value property(std::string_view name) const override;

    int type;
};

// A line of the entrust list, which the modules fill.
class TaskEntrustItemInfo : public Dispatcher, public ui::IAccordionItemData {
public:
    TaskTemplateInfo* getTemplate() const { return TaskTemplateList::getTaskTemplate(taskId); }
    Ref<DisplayObject> getAccordionItem(int width) override;

    int taskId = 0;
    int dayLeftCount = 0;
    bool isEntrusting = false;
    Date entrustEndTime;
    int entrustCount = 0;
};
