#pragma once

// The server's switches for trying battles out.
namespace BattleGMInfo {

inline constexpr int TYPE_SKILL_ZERO_CD = 1;

// While it is 1 no skill has a cooldown.
int& SKILL_ZERO_CD();

} // namespace BattleGMInfo
