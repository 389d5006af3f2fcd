#pragma once

#include <string>
#include <string_view>

namespace GameNameUtil {

// Replaces the game's name in a text, if the player's operator has a name of its own for the game.
std::string replaceGameName(std::string_view text);

} // namespace GameNameUtil
