#pragma once

#include "game/core/bus/DataEvent.h"

// The bounty board.
class TaskAwardInfo : public Model {
public:
    int finishCount = 0; // bounty quests finished today
};
