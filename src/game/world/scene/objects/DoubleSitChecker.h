#pragma once

#include <string>

namespace DoubleSitChecker {

// The lowest level at which a player may sit down, alone or with a partner.
inline constexpr int MIN_SIT_LV = 15;

// "" when the player may sit down with a partner of that level, else the text of the first obstacle.
std::string check(int targetLevel = 99);

} // namespace DoubleSitChecker
