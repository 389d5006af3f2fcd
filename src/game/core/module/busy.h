#pragma once

#include "game/core/common/game.h"

// Small tests of what the player is doing. Each feature has its own chain of them, with its own order and texts.
namespace busy {

bool escorting();
bool dreamLakeEscort();
// In a room that has members.
bool dungeonTeam();
bool arenaTeam();
// In a room of the heaven tournament.
bool godRoom();
bool towerSweep();
// The panel is open: that which sweeps a dungeon, that of the tower.
bool sweepPanel();
bool towerPanel();
// The player is the groom or the bride of the known parade.
bool paradePresent();
// That, and it is under way, or hasn't begun while the player is ready.
bool paradeBlocks();

// The notice for who wants to go elsewhere while the tower's panel is open.
std::string towerPanelRefusal();

} // namespace busy

// Not sitting in pair: yes(false) at once. Else asks whether to get up; OK calls yes(true), every other answer `no`.
// Ending the sit is left to the caller.
void askEndDoubleSit(std::function<void(bool asked)> yes, Fn no = {});
