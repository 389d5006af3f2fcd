/*
 * Maps money and property type numbers to fixed texts: a display name, a colour for event lines
 * and a property key. The functions keep no state, and the views they return point to string
 * literals, so they stay valid for the whole run.
 */
#include "game/common/MoneyType.h"

namespace MoneyType {

std::string_view getNameByType(unsigned type)
{
    switch (type) {
    case USER_COPPER:
        return "铜钱";
    case USER_YB:
        return "元宝";
    case USER_LJ:
        return "礼券";
    case USER_EXP:
        return "经验";
    case USER_LEVEL:
        return "等级";
    case USER_HP:
        return "生命";
    case USER_VIGOUR:
        return "体力";
    case USER_REPUTATION:
        return "声望";
    case USER_HONOR:
        return "荣誉";
    case USER_LIFE_EXP:
        return "历练";
    case USER_GODSTONE:
        return "神石";
    case USER_SPIRIT:
        return "兽魂";
    case USER_GUILD_CONTRIBUTION:
        return "帮派贡献";
    case USER_MEILI:
        return "魅力值";
    case USER_HUHUA:
        return "护花值";
    case USER_YUELI:
        return "阅历";
    case USER_CARNATION:
        return "康乃馨";
    default:
        // An unknown type gives an empty name, not an error, so a caller can test for it with
        // empty().
        return "";
    }
}

std::string_view getEventColor(unsigned type)
{
    // Types are grouped by colour: USER_YB and USER_LJ share one, for example. The result is six
    // hex digits with no prefix.
    switch (type) {
    case USER_COPPER:
    case USER_EXP:
    case USER_VIGOUR:
    case USER_GODSTONE:
    case USER_SPIRIT:
    case USER_MEILI:
    case USER_HUHUA:
    case USER_YUELI:
    case USER_CARNATION:
        return "4EFF00";
    case USER_YB:
    case USER_LJ:
        return "FE4E00";
    case USER_REPUTATION:
    case USER_HONOR:
    case USER_LIFE_EXP:
    case USER_GUILD_CONTRIBUTION:
        return "02DEFF";
    default:
        // USER_LEVEL and USER_HP have names above but no colour group, so they come out white like
        // unknown types.
        return "FFFFFF";
    }
}

} // namespace MoneyType

namespace PropertyType {

std::string_view getKeyByType(int type)
{
    switch (type) {
    case PATK:
        return "physical_attack";
    case MATK:
        return "magical_attack";
    case PDEF:
        return "physical_defense";
    case MDEF:
        return "magical_defense";
    case HP:
        return "life";
    case CRI:
        return "critical_attack";
    case RECRI:
        return "toughness";
    case BLOCK:
        return "parry";
    case REBLOCK:
        return "puncture_parry";
    case SPEED:
        return "rate";
    default:
        // As with the names, a type outside the list gives an empty key.
        return "";
    }
}

} // namespace PropertyType
