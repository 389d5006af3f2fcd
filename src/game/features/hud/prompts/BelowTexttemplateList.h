#pragma once

#include "game/core/common/tables.h"

// What is told, or played, when something has happened.
struct BelowTexttemplateInfo : Object {
    enum : int {
        // A big line.
        LV_TYPE = 1, // once for each level
        ACCEPT_TASK = 2,
        FINISH_TASK = 3,
        SUBMIT_TASK = 4,
        OPEN_TYPE = 5,  // a system has opened
        GUILD_TYPE = 6, // a guide tip has ended
        // Columns.
        PLOT_TYPE = 7, // story × 100 + step
        PLOT_ENTERMAP_TYPE = 201,
        // A story.
        PLOT_FINISHGUIDE_TYPE = 101,
        PLOT_ADDPARTNER_TYPE = 102,
        PLOT_DELPARTNER_TYPE = 103
    };

    void parseData(ByteReader& row);

    int id = 0;
    int type = 0;
    int value = 0;     // level, or id of what the type names
    std::string text;  // "|" between columns
    std::string other; // id of the story
    int state = 0;     // 1: a level's line that was shown
};

// By id, and by type and value; in both a later row replaces.
namespace BelowTexttemplateList {

using Rows = Table<int, Ref<BelowTexttemplateInfo>>;

void setup(ByteReader& in);
BelowTexttemplateInfo* getById(int id);
// By value; none for a type without rows.
const Rows* getList(int type);
BelowTexttemplateInfo* find(int type, int value);

} // namespace BelowTexttemplateList
