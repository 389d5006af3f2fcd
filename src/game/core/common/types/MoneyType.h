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

// Returns "" for an unknown type.
std::string_view getNameByType(unsigned type);
// Returns the colour of the line that reports a gain, as six hexadecimal digits.
std::string_view getEventColor(unsigned type);

} // namespace MoneyType
