#pragma once

#include <string>

namespace DoubleSitChecker {

// For sitting alone too.
inline constexpr int MIN_SIT_LV = 15;

// "" when the player may sit down with a partner of that level, else the text of the first obstacle.
std::string check(int targetLevel = 99);

} // namespace DoubleSitChecker
