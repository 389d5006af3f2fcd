/*
 * Builds the groups of a quest list, puts quests or templates into them by type, and draws the
 * lines of the entrust list.
 */
#include "game/features/quest/TaskAccordionData.h"

#include "game/core/service/LanguageManager.h"

TaskGroups TaskAccordionData::groupsOf(const std::vector<int>& types)
{
    TaskGroups groups;
    for (const int type : types) groups.push_back(create<TaskAccordionData>(type));
    return groups;
}

void TaskAccordionData::addTo(const TaskGroups& groups, int type, const Value& member)
{
    // The loop doesn't stop at the first match, so several groups of one type would all get the
    // member.
    for (const auto& group : groups)
        if (group->type == type) group->listData->items.push_back(member);
}

Value TaskAccordionData::property(std::string_view name) const
{
    return name == "type" ? type : TreeGroupData::property(name);
}

Ref<DisplayObject> TaskEntrustItemInfo::getAccordionItem(int width)
{
    // An unknown taskId has no template and gives an empty caption.
    const auto* quest = getTemplate();
    return ui::accordionRow(
        quest ? quest->title + LanguageManager::getWord("qorv.common.levelValue2", quest->minLevel) : "", width);
}
