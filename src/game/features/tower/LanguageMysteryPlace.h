/*
 * Holds the fixed texts of the mystery place. Some are complete, others carry a placeholder that
 * the caller fills: "n" through withNumber, "vColor" and "vName" through FloorDrops::listDrops.
 */
#pragma once

#include "runtime/base/text.h"

// The texts of the mystery place, which are built in.
namespace LanguageMysteryPlace {

// Replaces the first "n" of the text by a number.
inline std::string withNumber(std::string_view text, int number)
{
    // With FLOOR and 3 this gives "秘境3层". A text with markup must not come here, since the first
    // "n" would be the one in "<font".
    return rt::replaceFirst(text, "n", std::to_string(number));
}

inline constexpr std::string_view CANT_ENTER_MYSTERY_PLACE = "请先完成扫荡";
inline constexpr std::string_view ENTER_NOTICE = "挑战通天秘境可获得大量通天币，确定进入么？";
inline constexpr std::string_view REMIND = "提示";
inline constexpr std::string_view QUIT_REMIND = "确定退出通天秘境吗？";
inline constexpr std::string_view CHALLENGE = "挑战";
inline constexpr std::string_view BACK = "返回";
inline constexpr std::string_view FLOOR = "秘境n层";
// The outer level has its own text without "n", because it is level 0 and not a numbered floor.
inline constexpr std::string_view FLOOR_ZERO = "秘境外层";
inline constexpr std::string_view IS_TRANSPORT = "传送中";
// The two spaces after vName separate the entries when listDrops gets an empty `end`, as it does
// for the mystery place.
inline constexpr std::string_view ITEM_NAME_HTML = "<font color='vColor' size='12'>vName  </font>";
inline constexpr std::string_view NOT_OPEN_YET = "通关通天塔n层后开启";
inline constexpr std::string_view PREVIOUS_NOT_PASS = "通关通天秘境n层后开启";
inline constexpr std::string_view CHALLENGE_AWARD = "挑战奖励：";
inline constexpr std::string_view EXP = "经验：";
inline constexpr std::string_view COIN = "通天币：";
inline constexpr std::string_view OTHERS = "其他：";
inline constexpr std::string_view CHALLENGE_CONDITION = "挑战条件：";
inline constexpr std::string_view TIP_OPEN_CONDITION = "通关通天塔n层";
inline constexpr std::string_view LEVEL_NOT_OPEN = "未开放";
inline constexpr std::string_view COPPER = "铜钱：";
inline constexpr std::string_view TITLE = "通天秘境";
inline constexpr std::string_view ENTRANCE_DESCRIPTION =
    "<font color='#ffffff' size='12'>远古仙人修炼之所，挑战成功可获得大量</font><font color='#d43eff' "
    "size='12'>通天币</font><font color='#ffffff' size='12'>！</font>";
inline constexpr std::string_view OPERATE_FORBIDDEN = "通天秘境打开状态下不允许此操作";
inline constexpr std::string_view LEVEL_MAX = "已达秘境最高层";

} // namespace LanguageMysteryPlace
