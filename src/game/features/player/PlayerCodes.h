#pragma once

#include <array>

// Codes of the player's values in the server's updates. In reward lists they are the template ids of those values.
namespace PlayerFieldType {

enum : int {
    COPPER = 1,
    YB = 2,
    LJ = 3,
    EXP = 4,
    LEVEL = 5,
    HP = 6,
    PHYSICAL = 7,
    REPUTATION = 8,
    HONOR = 9,
    LIFE_EXP = 10,
    GOD_STONE = 11,
    EXTRA_PHYSICAL = 12,
    AMIMA = 13,
    SKILL_POINT = 14,
    IS_OPEN_DOUBLESKILL = 15,
    HONEY = 16,
    TEAM_FIGHT = 19,
    TOTAL_HUHUA = 20,
    TOTAL_MEILI = 21,
    HUHUA = 22,
    MEILI = 23,
    USED_PHYSIC = 24,
    RIDE_TIME = 25,
    YUELI = 27,
    MULTI_DUP_ENTER_COUNT = 101,
    CHILDREN_DUP_ENTER_COUNT = 123,
    QIXI_REST_AWARD_TIMES = 130
};

// The codes that a drop list doesn't count as items. Codes that are missing here count as items.
inline constexpr auto ALL = std::to_array<int>({COPPER,
                                                YB,
                                                LJ,
                                                EXP,
                                                LEVEL,
                                                HP,
                                                PHYSICAL,
                                                REPUTATION,
                                                HONOR,
                                                LIFE_EXP,
                                                GOD_STONE,
                                                AMIMA,
                                                MULTI_DUP_ENTER_COUNT,
                                                EXTRA_PHYSICAL,
                                                SKILL_POINT,
                                                IS_OPEN_DOUBLESKILL,
                                                HONEY,
                                                TOTAL_HUHUA,
                                                TOTAL_MEILI,
                                                HUHUA,
                                                MEILI});

} // namespace PlayerFieldType

// Ids of the counters that begin anew each day.
namespace FreeInfoConst {

enum : int {
    NONE = 0,                       // in an event: all counters
    MOUNT_SKILL_SCROLL_REFRESH = 1, // a time in server seconds, not a count
    ZHAOCAI_COUNT = 2,
    ESCORT_COUNT = 3,
    ROB_COUNT = 4,
    USE_FLY_SHOE_COUNT = 5,
    GUILD_SACRIFICE = 6,
    FARMLAND_STEAL_NUM = 7,
    FARMLAND_GET_EXP = 8,
    BUY_VIGOUR_COUNT = 9,
    FUMOZHEN_COUNT = 10,
    SINGLE_PROMOTE_TIME = 11,
    FREE_CATCH_SOUL = 12,
    DAYLY_TOTAL_VIGOUS = 16,
    DAILY_MOUNT_FEED = 17,
    DAILY_PARTNER_FREE = 18,
    FREE_COPPER_DUP = 19,
    DAILY_TRIAL_DUP = 20,
    DAILY_MOUNT_PRACTISE = 21,
    DAILY_JUHUN = 22
};

} // namespace FreeInfoConst

// How a figure is shown in a battle. The mode of a skill phase has this number in its hundreds.
namespace CharacterFx {

enum : int { HIT_SHINE = -1, NORMAL = 1, GHOST_SHADOW = 2, QUANTUM = 3, BUNCH = 4, PEEL = 5, SWITCH_GHOST = 6 };

} // namespace CharacterFx
