#pragma once

#include "game/core/service/LanguageManager.h"

#include <array>

// Modes that decide whom a player attacks in the open world.
namespace PKType {

enum : int { PEACE = 0, FREE = 1, GOODNESS = 2, TEAM = 3, CLUB = 4, CAMP = 5 };

// The wait between two changes of mode.
inline constexpr int CHANGE_CD = 60;

// Returns "" when `type` is no mode.
inline std::string getModeName(int type)
{
    constexpr std::array keys{"qorv.common.peace", "qorv.common.free",  "qorv.common.goodness",
                              "qorv.common.team",  "qorv.common.club2", "qorv.common.camp2"};
    return type >= PEACE && type <= CAMP ? LanguageManager::getWord(keys[static_cast<size_t>(type)]) : std::string();
}

} // namespace PKType
