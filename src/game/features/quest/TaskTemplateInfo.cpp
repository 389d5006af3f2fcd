#include "game/features/quest/TaskTemplateInfo.h"

#include "game/core/common/later.h"

TaskTemplateInfo* TaskTemplateList::getTaskTemplate(int64_t)
{
    return later("TaskTemplateList::getTaskTemplate");
}
