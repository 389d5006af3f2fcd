#pragma once

#include <cstdint>
#include <string>

// The tiers of treasure boxes.
namespace BoxType {

enum : int { QISHI = 1, ZHENSHI = 2, XIANSHI = 3 };

// "" and white for any other.
std::string getBoxNameByType(int type);
uint32_t getColorByType(int type);

} // namespace BoxType
