#pragma once

#include <string>
#include <string_view>

namespace GameNameUtil {

// One operator has a name of its own for the game.
std::string replaceGameName(std::string_view text);

} // namespace GameNameUtil
