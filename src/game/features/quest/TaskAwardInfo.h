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
    // Returns the offer of a quest in `tasks`, or nullptr. Of two offers for one quest the later one counts.
    Offer* getTaskById(int64_t taskId);
    bool containTask(int64_t taskId) { return getTaskById(taskId) != nullptr; }
    // Returns 0 when the quest isn't offered.
    int getTaskState(int64_t taskId);
    // Sets the state of the quest's first offer. Returns false when the quest isn't offered.
    bool setTaskState(int64_t taskId, int state);

    int finishCount = 0; // bounty quests finished today
    int flushCount = 0;  // how often the board was refreshed
    // The panel shows these as the server sent them.
    int orangeRestTime = 0;
    int nextFlushRestTime = 0;
    std::vector<Offer> tasks; // sorted by quest id
};
