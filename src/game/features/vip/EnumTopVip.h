#pragma once

// Whether the player is a top VIP of the portal, as the page around the game tells it.
namespace EnumTopVip {

enum : int { VIP_STATE_UNDIFINED = 0, VIP_STATE_TOP = 1, VIP_STATE_NOT = 2 };

} // namespace EnumTopVip
