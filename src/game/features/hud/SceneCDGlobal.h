#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The entries of the timers panel, from its top.
namespace SceneCDId {

enum : int { EXERCISE_ROOM = 1, JJC = 2, XIUWEI = 3, GARDEN = 4, CLUB_TASK = 5, RIDE_PRACTISE = 6 };

} // namespace SceneCDId

struct SceneCDinfo {
    int id = 0;
    int moduleId = 0;
    Texts textArr;   // when it is ready, and while it counts
    int time = 0;    // seconds to count down
    int openNum = 1; // what is left; above 0 the ready text is green
    Fn clickHandler;
    Fn clearCDHandler; // the button that buys the wait off
};

// The scene's timers panel. Entries that come before it wait for it and count on.
namespace SceneCDGlobal {

// From this level on the mount's practice has an entry.
inline constexpr int PRACTISE_OPEN_PLAYER_LEV = 42;

enum State : int { shown, folded, hidden };

// Once, by the module that builds the HUD. The panel shows as soon as cultivation is open.
void setup();
// In place of the entry with that id.
void addCD(const SceneCDinfo& entry);
void removeIcon(int id);
void setState(State state);
// Whole seconds left.
int getCDTime(int id);
void setColor(int id, uint32_t colour);

} // namespace SceneCDGlobal
