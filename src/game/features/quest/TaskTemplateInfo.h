#pragma once

#include "game/core/common/game.h"

namespace TaskType {

enum : int { MAINLINE = 1, BRANCHLINE = 2, DAILY = 3, REWARD = 4, ACTIVITY = 5 };

} // namespace TaskType

namespace TaskStateType {

enum : int { ERROR, CANNOTACCEPT, CANACCEPT, ACCEPTNOTFINISH, FINISHNOTSUBMIT, SUBMITED, OUTOFDATE, FAILED };

} // namespace TaskStateType

// A quest as its table has it.
class TaskTemplateInfo : public Object {
public:
    int type = 0;          // a TaskType
    int64_t submitNpc = 0; // where it is handed in; 0 is nobody
    int64_t acceptNpc = 0; // where it is taken
};

namespace TaskTemplateList {

TaskTemplateInfo* getTaskTemplate(int taskId);

} // namespace TaskTemplateList
