#pragma once

// Kinds of runs through a dungeon for teams.
namespace MultiDupType {

enum : int { NORMAL = 0, CHILDREN = 1, QIXI = 2 };

} // namespace MultiDupType
