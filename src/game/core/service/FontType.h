#pragma once

#include <string_view>

// Font lists: the first family that the device has is used.
namespace FontType {

inline constexpr std::string_view DEFAULT_FONT = "宋體,SimSun";
inline constexpr std::string_view FONT_YAHEI = "微軟雅黑,Microsoft YaHei,msyh";
inline constexpr std::string_view FONT_LISHU = "隸書,LiSu,SimLi";
inline constexpr std::string_view FONT_HEITI = "黑體,SimHei";
inline constexpr std::string_view FONT_SHUTI = "方正舒體,FZShuTi,FZSTK";
inline constexpr std::string_view FONT_XINWEI = "華文新魏,STXinwei";
inline constexpr std::string_view FONT_BIAOKAI = "標楷體,DFKai-SB";

} // namespace FontType
