#pragma once

#include <cstdint>
#include <string>

// The tiers of treasure boxes.
namespace BoxType {

enum : int { QISHI = 1, ZHENSHI = 2, XIANSHI = 3 };

// Any other type has the name "" and the colour white.
std::string getBoxNameByType(int type);
uint32_t getColorByType(int type);

} // namespace BoxType
