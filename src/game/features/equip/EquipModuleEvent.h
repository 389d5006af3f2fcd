#pragma once

#include <string_view>

struct EquipModuleEvent {
    // Events on bus::equip().
    static constexpr std::string_view ADD_GEM_FORMULA = "add_gem_formula";
    static constexpr std::string_view GEM_LEVEL_UPDATE = "gem_level_update";
    static constexpr std::string_view DISPOSE_SUB_MODULE = "disposeSubModule";
    static constexpr std::string_view GEM_REFINE_UPDATE = "gemRefineUpdate";
    static constexpr std::string_view IMMORTALS_UPDATE_PLACE = "immortalsUpdatePlace";
    static constexpr std::string_view IMMORTALS_SPLIT_ITEM = "immortalsSplitItem"; // the cell
    static constexpr std::string_view MUTIRANDOM_LOCK_CHANGE = "mutirandomLockChange";

    // Emitted by the bag of immortal weapons.
    static constexpr std::string_view IMMORTALS_UPDATE_BAG_ST = "immortalsUpdateBagSt";       // a list of places
    static constexpr std::string_view IMMORTALS_UPDATE_PLAYER_ST = "immortalsUpdatePlayerSt"; // a list of places
    // The data is a record of lists of places, by partner id.
    static constexpr std::string_view IMMORTALS_UPDATE_PARTNER_ST = "immortalsUpdatePartnerSt";
    static constexpr std::string_view IMMORTALS_UPDATE_FIGHT = "immortalsUpdateFight"; // the owner's id
};
