#pragma once

// What the page around the game says of the player's standing with the portal.
namespace EnumTopVip {

enum : int { VIP_STATE_UNDIFINED = 0, VIP_STATE_TOP = 1, VIP_STATE_NOT = 2 };

} // namespace EnumTopVip
