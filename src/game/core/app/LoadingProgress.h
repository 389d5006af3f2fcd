#pragma once

#include <string_view>

// Captions that the core gives to the launcher's loading bar; a percentage follows.
namespace LoadingProgress {

inline constexpr std::string_view MAIN_APP2 = "[主程序3/6]加载中... ";
inline constexpr std::string_view MAIN_APP3 = "[主程序4/6]加载中... ";
inline constexpr std::string_view MAIN_APP4 = "[主程序5/6]加载中... ";
inline constexpr std::string_view MAIN_APP5 = "[主程序6/6]加载中... ";
inline constexpr std::string_view PARSE_TEMPLATE = "[配置文件]解析中... ";
inline constexpr std::string_view LOGIN_REQUEST = "正在请求玩家数据... ";

} // namespace LoadingProgress
