#pragma once

#include <string_view>

// Currencies and player values. The same numbers are template ids of the currency items and pay types of shop goods.
namespace MoneyType {

enum : unsigned {
    USER_COPPER = 1,
    USER_YB = 2,
    USER_LJ = 3,
    USER_EXP = 4,
    USER_LEVEL = 5,
    USER_HP = 6,
    USER_VIGOUR = 7,
    USER_REPUTATION = 8,
    USER_HONOR = 9,
    USER_LIFE_EXP = 10,
    USER_GODSTONE = 11,
    USER_EX_VIGOUR = 12,
    USER_SPIRIT = 13,
    USER_SKILL_POINT = 14,
    USER_HONEY = 16,
    USER_GUILD_CONTRIBUTION = 17,
    USER_GUILD_MONEY = 18,
    USER_MEILI = 21,
    USER_HUHUA = 20,
    USER_YUELI = 27,
    USER_TONGTIAN = 381001,
    USER_CARNATION = 441101,
};

// "" for what is no currency.
std::string_view getNameByType(unsigned type);
// Six hexadecimal digits, for the line that tells of a gain.
std::string_view getEventColor(unsigned type);

} // namespace MoneyType

// Attributes of characters.
namespace PropertyType {

enum : int {
    STR = 1,
    INT = 2,
    ARMOR = 3,
    PATK = 4,
    PDEF = 5,
    MATK = 6,
    MDEF = 7,
    HP = 8,
    CRI = 9,
    CRIV = 10,
    RECRI = 11,
    BLOCK = 12,
    REBLOCK = 13,
    SP_ORGIN = 14,
    SP_SPEED = 15,
    SPEED = 16,
    HURT_FLOAT_PERCENT = 17,
    REDEF = 18,
    HURT_ADD_PERCENT = 19,
    HURT_REDUCE_PERCENT = 20,
    HEAL_ADD_PERCENT = 21,
    TO_HEAL_ADD_PERCENT = 22,
    HURT_ADD_BASE = 23,
    HURT_REDUCE_BASE = 24,
    CRI_DAMAGE_ADD = 25,
    CRI_DAMAGE_REDUCE = 26,
    RECRI_PENETRATE = 27,
    REBLOCK_PENETRATE = 28,
    CRI_PENETRATE = 29,
    BLOCK_PENETRATE = 30,
    RECRI_VALUE = 31,
    DAMAGE_REFLECT = 32,
    PVP_HURT_ADD_PERCENT = 33,
    PVP_HURT_REDUCE_PERCENT = 34,
};

// The attribute's property name in item templates; "" where they have none.
std::string_view getKeyByType(int type);

} // namespace PropertyType

// Colour byte of a system message.
namespace MessageColorType {

enum : int { WRITE = 1, BLUE = 2, ORANGE = 3, GREEN = 4, RED = 5 };

} // namespace MessageColorType

// Results that come with system messages.
namespace ErrorCode {

enum : int {
    DropItemSuccess = 401,
    DropItemNoItem = 402,
    DropItemToFar = 403,
    DropItemNoOwn = 404,
    DropItemNoEnough = 405,
    TeamSamePlayer = 601,
    TeamBothHaveTeam = 602
};

} // namespace ErrorCode

namespace LanguageType {

inline constexpr std::string_view COMMON = "common";
inline constexpr std::string_view CN = "cn";

} // namespace LanguageType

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
