#pragma once

// Kinds of runs through a dungeon for teams.
namespace MultiDupType {

enum : int { NORMAL = 0, CHILDREN = 1, QIXI = 2 };

// The kind of run that the player's team makes.
int& currentDupType();
// Tells whether such a run still earns awards today. A run through an unknown dungeon does.
bool hasEnoughRest(int dupType, int copyId = 0);

} // namespace MultiDupType
