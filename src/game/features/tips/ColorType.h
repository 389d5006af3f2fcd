#pragma once

#include <cstdint>

// The text colours of tips.
namespace ColorType {

inline constexpr uint32_t BLUE_9B = 0x9BD2E6;   // body text
inline constexpr uint32_t YELLOW_DD = 0xDDD16F; // headings and labels
inline constexpr uint32_t GREEN_3D = 0x3DE173;  // bonuses in force, conditions met, hints
inline constexpr uint32_t YELLOW_FF = 0xFFF6CA; // names and titles
inline constexpr uint32_t RED_FF = 0xFF5252;    // conditions not met
inline constexpr uint32_t RED_FF3 = 0xFF3D3D;
inline constexpr uint32_t PURPLE_E1 = 0xE155FF;
inline constexpr uint32_t GREY_8E = 0x8E8E8E; // not in force

} // namespace ColorType
