#pragma once

#include <array>
#include <string_view>

// The texts of the sky palace, which are built in. "n" and "floor" stand for a palace's name or a floor's number.
namespace LanguageSkyPalace {

inline constexpr std::string_view SKY_PALACE = "天宫";
inline constexpr std::string_view PALACE_UNFINISH = "请先通关n";
inline constexpr std::string_view FLOOR_NAME = "floor层";
inline constexpr std::string_view FLOOR_UNFINISH = "请先通关n层";
inline constexpr std::string_view SWEEP = "自动挑战";
// Names of the palaces, by number.
inline constexpr std::array<std::string_view, 11> NAME_ARRAY{"",       "南天门", "朝会殿", "凌虚殿", "宝光殿", "通明殿",
                                                             "天王殿", "披香殿", "灵官殿", "凌霄殿", "金銮殿"};

} // namespace LanguageSkyPalace
