#pragma once

namespace EnumSkyPalace {

enum : int { BATTLE_RESULT_WIN = 1, BATTLE_RESULT_LOSE = 2 };
enum : int { WHETHER_FIRST_DAY_NOT = 0, WHETHER_FIRST_DAY_YES = 1 };
enum : int { SWEEP_END = 0, SWEEP_START = 1, SWEEP_BREAK = 2 };

// In a list of rewards this id stands for one immortal weapon. The amount is then the weapon's template id.
inline constexpr int WEAPON_TEMPLATE_ID = 28;

} // namespace EnumSkyPalace
