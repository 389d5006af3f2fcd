#pragma once

#include "game/core/common/tables.h"

// A text to show, or a story to play, when something has happened.
struct BelowTexttemplateInfo : Object {
    enum : int {
        // These show a big line.
        LV_TYPE = 1, // the player has reached a level; shown once for each level
        ACCEPT_TASK = 2,
        FINISH_TASK = 3,
        SUBMIT_TASK = 4,
        OPEN_TYPE = 5,  // a system has opened
        GUILD_TYPE = 6, // a guide tip has ended
        // These show columns of text.
        PLOT_TYPE = 7, // story × 100 + step
        PLOT_ENTERMAP_TYPE = 201,
        // These play a story.
        PLOT_FINISHGUIDE_TYPE = 101,
        PLOT_ADDPARTNER_TYPE = 102,
        PLOT_DELPARTNER_TYPE = 103
    };

    void parseData(ByteReader& row);

    int id = 0;
    int type = 0;
    int value = 0;     // level, or id of whatever the type names
    std::string text;  // "|" between columns
    std::string other; // id of the story
    int state = 0;     // 1 when a level's line has been shown
};

// Rows are keyed by id, and also by type and value. Of two rows with one key the later one counts.
namespace BelowTexttemplateList {

using Rows = Table<int, Ref<BelowTexttemplateInfo>>;

void setup(ByteReader& in);
BelowTexttemplateInfo* getById(int id);
// Returns the rows of a type, keyed by value, or nullptr for a type without rows.
const Rows* getList(int type);
BelowTexttemplateInfo* find(int type, int value);

} // namespace BelowTexttemplateList
