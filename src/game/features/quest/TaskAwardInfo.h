#pragma once

#include "game/core/bus/DataEvent.h"

class PackageIn;

// The bounty board.
class TaskAwardInfo : public Model {
public:
    static constexpr int GUIDE_AWARD_TASK_ID = 40011;

    struct Offer {
        int taskId = 0;
        int quality = 0; // 1 to 5; it scales the award
        int state = 0;   // a TaskStateType
    };

    // Replaces the whole board.
    void parseData(PackageIn& in);
    // Points into `tasks`; of two for one quest, the later.
    Offer* getTaskById(int64_t taskId);
    bool containTask(int64_t taskId) { return getTaskById(taskId) != nullptr; }
    // 0 when it isn't offered.
    int getTaskState(int64_t taskId);
    // Of its first offer; false when there is none.
    bool setTaskState(int64_t taskId, int state);

    int finishCount = 0; // bounty quests finished today
    int flushCount = 0;  // how often it was refreshed
    // For the panel, as they came.
    int orangeRestTime = 0;
    int nextFlushRestTime = 0;
    std::vector<Offer> tasks; // by quest id
};
