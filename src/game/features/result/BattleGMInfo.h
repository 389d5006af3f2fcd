#pragma once

// Switches that the server sets to try out battles.
namespace BattleGMInfo {

inline constexpr int TYPE_SKILL_ZERO_CD = 1;

// While this is 1, no skill has a cooldown.
int& SKILL_ZERO_CD();

} // namespace BattleGMInfo
