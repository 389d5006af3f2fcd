/*
 * Answers both lookups from one constant table: each public function passes its number to look()
 * and returns one field of the row found. The views point to string literals, so they stay valid
 * after the temporary row is gone.
 */
#include "game/core/common/types/MoneyType.h"

#include <algorithm>
#include <iterator>

namespace MoneyType {

namespace {

struct Kind {
    unsigned type;
    std::string_view name;
    // Rows that name no colour, such as USER_LEVEL, get this white.
    std::string_view eventColor = "FFFFFF";
};

constexpr Kind kinds[] = {
    {USER_COPPER, "铜钱", "4EFF00"},
    {USER_YB, "元宝", "FE4E00"},
    {USER_LJ, "礼券", "FE4E00"},
    {USER_EXP, "经验", "4EFF00"},
    {USER_LEVEL, "等级"},
    {USER_HP, "生命"},
    {USER_VIGOUR, "体力", "4EFF00"},
    {USER_REPUTATION, "声望", "02DEFF"},
    {USER_HONOR, "荣誉", "02DEFF"},
    {USER_LIFE_EXP, "历练", "02DEFF"},
    {USER_GODSTONE, "神石", "4EFF00"},
    {USER_SPIRIT, "兽魂", "4EFF00"},
    {USER_GUILD_CONTRIBUTION, "帮派贡献", "02DEFF"},
    {USER_MEILI, "魅力值", "4EFF00"},
    {USER_HUHUA, "护花值", "4EFF00"},
    {USER_YUELI, "阅历", "4EFF00"},
    {USER_CARNATION, "康乃馨", "4EFF00"},
};

Kind look(unsigned type)
{
    const auto* const found = std::ranges::find(kinds, type, &Kind::type);
    // A number without a row, such as USER_EX_VIGOUR (12), gives an empty name and the default
    // colour FFFFFF.
    return found == std::end(kinds) ? Kind{type, ""} : *found;
}

} // namespace

std::string_view getNameByType(unsigned type)
{
    return look(type).name;
}

std::string_view getEventColor(unsigned type)
{
    return look(type).eventColor;
}

} // namespace MoneyType
