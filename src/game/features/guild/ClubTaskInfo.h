#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/later.h"

// The guild's task board.
class ClubTaskInfo : public Model {
public:
    // Whether a task waits to be handed in.
    bool checkHasTaskFinish() const { return later("ClubTaskInfo::checkHasTaskFinish"); }
};
