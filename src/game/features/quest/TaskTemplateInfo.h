#pragma once

#include "game/core/common/game.h"

namespace TaskType {

enum : int { MAINLINE = 1, BRANCHLINE = 2, DAILY = 3, REWARD = 4, ACTIVITY = 5 };

} // namespace TaskType

// A quest as its table has it.
class TaskTemplateInfo : public Object {
public:
    int type = 0; // a TaskType
};
