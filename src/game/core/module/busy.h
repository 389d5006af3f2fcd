#pragma once

#include "game/core/common/game.h"

// Small tests of what the player is doing. Each feature has its own chain of them, with its own order and texts.
namespace busy {

bool escorting();
bool dreamLakeEscort();
// dungeonTeam() and arenaTeam() are true while the player is in a room that has members.
bool dungeonTeam();
bool arenaTeam();
// True while the player is in a room of the heaven tournament.
bool godRoom();
bool towerSweep();
// True while the panel that sweeps dungeons is open.
bool sweepPanel();
bool towerPanel();
// True when a wedding parade is announced in which the player is the groom or the bride.
bool paradePresent();
// True when the player's own wedding parade is under way, or hasn't begun and the player is ready for it.
bool paradeBlocks();

// Returns the notice for a player who wants to go elsewhere while the tower's panel is open.
std::string towerPanelRefusal();

} // namespace busy

// Asks whether the player wants to end sitting in pair. OK calls yes(true), every other answer calls `no`. If the
// player isn't sitting in pair, calls yes(false) at once. The caller has to end the sitting.
void askEndDoubleSit(std::function<void(bool asked)> yes, Fn no = {});
