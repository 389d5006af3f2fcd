#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The entries of the timers panel, from top to bottom.
namespace SceneCDId {

enum : int { EXERCISE_ROOM = 1, JJC = 2, XIUWEI = 3, GARDEN = 4, CLUB_TASK = 5, RIDE_PRACTISE = 6 };

} // namespace SceneCDId

struct SceneCDinfo {
    int id = 0;
    int moduleId = 0;
    Texts textArr;   // the text when the entry is ready, and the text while it counts down
    int time = 0;    // seconds to count down
    int openNum = 1; // how many uses are left; above 0 the ready text is green
    Fn clickHandler;
    Fn clearCDHandler; // runs when the player clicks the button that ends the wait
};

// The scene's timers panel. Entries that come before the panel are kept for it, and their countdowns go on.
namespace SceneCDGlobal {

// From this level on the mount's practice has an entry.
inline constexpr int PRACTISE_OPEN_PLAYER_LEV = 42;

enum State : int { shown, folded, hidden };

// Builds the panel. The module that builds the HUD calls this once. The panel shows as soon as cultivation is open.
void setup();
// Adds an entry, or replaces the one with the same id.
void addCD(const SceneCDinfo& entry);
void removeIcon(int id);
void setState(State state);
// Returns the whole seconds that the entry has left, or 0 for an unknown entry.
int getCDTime(int id);
void setColor(int id, uint32_t colour);

} // namespace SceneCDGlobal
