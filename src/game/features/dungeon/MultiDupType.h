#pragma once

// Kinds of runs through a dungeon for teams.
namespace MultiDupType {

enum : int { NORMAL = 0, CHILDREN = 1, QIXI = 2 };

// That of the player's team.
int& currentDupType();
// Whether such a run still earns awards today; one through an unknown dungeon does.
bool hasEnoughRest(int dupType, int copyId = 0);

} // namespace MultiDupType
