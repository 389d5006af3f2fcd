#pragma once

namespace EnumSkyPalace {

// In a list of rewards: one immortal weapon, whose template id stands in place of the amount.
inline constexpr int WEAPON_TEMPLATE_ID = 28;

} // namespace EnumSkyPalace
