#pragma once

#include <string_view>

// Numbers of the operators for which the game is published. A running game knows its operator by a code text instead.
namespace PlatType {

enum : int {
    PLAT_1 = 1,
    PLAT_2 = 2,
    PLAT_3 = 3,
    PLAT_4 = 4,
    PLAT_5 = 5,
    PLAT_6 = 6,
    PLAT_7 = 7,
    PLAT_8 = 8,
    PLAT_9 = 9,
    PLAT_10 = 10,
    PLAT_11 = 11,
    PLAT_12 = 12,
    PLAT_13 = 13,
    PLAT_14 = 14,
    PLAT_15 = 15,
    PLAT_16 = 16,
    PLAT_17 = 17,
    PLAT_18 = 18,
    PLAT_19 = 19,
    PLAT_20 = 20,
    PLAT_21 = 21,
    PLAT_100 = 100
};

} // namespace PlatType

namespace LanguageType {

inline constexpr std::string_view COMMON = "common";
inline constexpr std::string_view CN = "cn";

} // namespace LanguageType
