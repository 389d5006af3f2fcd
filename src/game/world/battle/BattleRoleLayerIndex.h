/*
 * Numbers the display layers of a battle role and gives their stacking order, their mouse flags
 * and the groups that are handled together. The numbers are only names for the layers:
 * SHADOW_LAYER is 10, yet getLayers() puts it at the bottom.
 */
#pragma once

#include <array>

// The display layers of a battle role, for Role::getRoleLayer.
namespace BattleRoleLayerIndex {

// Counted from 0 without gaps. A new layer also needs a place in getLayers() and
// getMouseEnables(), whose sizes are fixed at 11.
enum : int {
    EFFECT_AURA_LAYER,
    ROLE_LAYER,
    EFFECT_BODY_LAYER,
    EFFECT_UPPER_LAYER,
    LABEL_BUFF_LAYER,
    LABEL_SKILL_LAYER,
    LABEL_BAR_LAYER,
    LABEL_NAME_LYAER,
    LABEL_INFO_LAYER,
    EFFECT_CAST_LAYER,
    SHADOW_LAYER
};

// The five label layers, without figure, effects and shadow.
inline constexpr std::array<int, 5> CHARGE_ACTIVE_LAYERS{LABEL_BAR_LAYER, LABEL_BUFF_LAYER, LABEL_INFO_LAYER,
                                                         LABEL_NAME_LYAER, LABEL_SKILL_LAYER};
// All layers but the figure's.
inline constexpr std::array<int, 10> ESOTRIC_ACTIVE_LAYERS{
    SHADOW_LAYER,     EFFECT_AURA_LAYER, EFFECT_CAST_LAYER, EFFECT_BODY_LAYER, EFFECT_UPPER_LAYER,
    LABEL_BUFF_LAYER, LABEL_SKILL_LAYER, LABEL_BAR_LAYER,   LABEL_NAME_LYAER,  LABEL_INFO_LAYER};
// The layers that a hit knocks back.
inline constexpr std::array<int, 8> BE_HIT_REACT_LABELS{EFFECT_CAST_LAYER, ROLE_LAYER,        EFFECT_UPPER_LAYER,
                                                        LABEL_BUFF_LAYER,  LABEL_SKILL_LAYER, LABEL_BAR_LAYER,
                                                        LABEL_NAME_LYAER,  SHADOW_LAYER};

// From the bottom to the top.
constexpr std::array<int, 11> getLayers()
{
    return {SHADOW_LAYER,      EFFECT_AURA_LAYER,  ROLE_LAYER,       EFFECT_CAST_LAYER,
            EFFECT_BODY_LAYER, EFFECT_UPPER_LAYER, LABEL_BUFF_LAYER, LABEL_SKILL_LAYER,
            LABEL_BAR_LAYER,   LABEL_NAME_LYAER,   LABEL_INFO_LAYER};
}
constexpr std::array<bool, 11> getMouseEnables()
{
    // Only entries 6 and 7 are true. As a layer number 6 is LABEL_BAR_LAYER, but as a place in
    // getLayers() it is LABEL_BUFF_LAYER, so the two ways of counting must not be mixed.
    return {false, false, false, false, false, false, true, true, false, false, false};
}

} // namespace BattleRoleLayerIndex
