#include "game/features/quest/TaskTemplateInfo.h"

#include "game/core/common/later.h"

TaskTemplateInfo* TaskTemplateList::getTaskTemplate(int)
{
    return later("TaskTemplateList::getTaskTemplate");
}
