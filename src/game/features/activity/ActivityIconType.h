#pragma once

// Systems that show as icons of the activity bar. The same number keys the system-open table, the timers and, where
// there is one, the module.
namespace ActivityIconType {

enum : int {
    INVESTMENT = 56,
    JUHUN = 57,      // gathering souls
    GET_REWARD = 63, // the box under which the reward icons are gathered
    ZHAOCAI = 65,    // calling wealth
    EVERYDAY_GUIDE = 73,
    YUNYING = 74, // the operator's events
    FIRST_CHARGE = 75,
    LOGIN_REWARD = 76,
    COLLECTION_REWARD = 77, // reward for bookmarking the game
    ACC_CHARGE = 78,
    CHARGE_FEEDBACK_ZENFO = 79,
    MYSTICAL_SHOP = 92,
    XUANSHANG = 153, // bounty board
    SPA = 162,
    CAISHENDAO = 163, // god of wealth
    TOWER = 172,
    FUMOZHEN = 173, // demon-subduing array
    DUOREN = 174,   // team dungeon
    WORLDBOSS = 176,
    THE_EIGHT = 177,
    SINGLE_JJC = 181,   // arena
    GOD = 182,          // tournament
    DUOREN_JJC = 183,   // team arena
    YUNBIAO = 184,      // escort
    FENGSHEN_WAR = 185, // battlefield
    CLUB_BATTLE = 186,
    SINGLE_ADVENTURE = 188,
    SB_HUNT = 1704,
    KF_DUOREN_JJC = 1831, // KF: across servers
    KF_FENGSHEN_WAR = 1851,
    GODS_BATTLE_FIELD = 1871,
    SINGLE_SERVER_GODS_BF = 1872,
    OVER_SERVER_GODS_BF = 1873,
    ONLINE_REWARDS = 7101,      // online rewards while the time still counts
    ONLINE_REWARDS_OPEN = 7102, // online rewards ready to take
    YUYUE_SHENQING = 7401,      // reservation: the application
    YUYUE_LINGQV = 7402,        // reservation: the reward
    MOBILE_GIFT = 7403,
    CONSUME_GIFT = 7810,
    MARRY_PROPOSAL = 8601,
    MARRY_PARADE = 8602,
    EXTRA_REWARD = 741005,

    // --- Seasonal events ---
    MOTHER_DAY = 7404,
    CHILDREN_DAY = 7405,
    DRAGON_BOAT = 7406,
    RING_UP = 7407,
    ACC_CONSUME = 7408,
    SUMMER_QUELLOR = 7409,
    CAT_COME = 7410,
    LUCKY_DICE = 7412,
    SEARCH_RABBIT = 7413,
    FIND_RABBIT_ACTIVITY = 7413,
    ACC_CHARGE_MERGE = 7414,
    SUMMER_WELFARE = 7415,
    BRIDGE_DEFENSE = 7416,
    EVERYDAY_CHARGE = 7418,
    EVERYDAY_ACC = 7419,
    TEACHER_DAY = 7420,
    DRAGON_TRANSPORT = 7421,
    MID_AUTUMN = 7422,
    EXCHANGE_COMMON = 7423,
    BLESS = 7424,
    GROUP_BUY = 7425,
    NATIONAL_DAY = 7426,
    DOUBLE_NINTH = 7428,
    HALLOWEEN = 7429,
    COUPLE = 7430,
    SINGLES = 7431,
    HEARTTHROB = 7432,
    EVERYDAY_GIFT = 7433,
    THANKS_GIVING = 7434,
    PICK_WOOD = 7435,
    LUCK_SCROLL = 7437,
    BREAK_EGG = 7439,
    CIRCLE_CHARGE = 7440,
    CHRISTMAS = 7443,
    NEW_YEARS_DAY = 7446,
    NEW_YEAR_LOGIN = 7448,
    RUYI_EXCHANGE = 7449,
    JIAOZI_EXCHANGE = 7450,
    CHRISTMAS_SCROLL = 7452,
    CATCH_FISH = 7453,
    FETE_DAY = 7454,
    CHARGE_FEEDBACK = 7455,
    LUCK_CARD = 7456,
    THANKS_FEEDBACK = 7457,
    MERGE_SERVER = 7458,
    NEW_YEARS_EVE = 7462,
    BLESSING_COME = 7463,
    SPRING_FESTIVAL_LOGIN = 7466,
    SPRING_FESTIVAL_COUPLETS_COLLECT = 7467,
    SPRING_EVE_COUNT_DOWN = 7468,
    SPRING_FESTIVAL_CALL_ON = 7469,
    CIRCLE_SPEND = 7470,
    PALACE_RANK = 7471,
    VALENTINES = 7472,

    // --- Reward icons of the drop-down. Their ids are the server's types of rewards ---
    REWARD_ICON_ARENA = 6301,
    REWARD_ICON_WORLD_BOSS = 6302,
    REWARD_ICON_BATTLE_FIELD = 6303,
    REWARD_ICON_SINGLE_DUP = 6304,
    REWARD_ICON_MULTI_DUP = 6304,
    REWARD_ICON_WORLD_BOSS_DP = 6306, // world boss: reward for the damage done
    REWARD_ICON_THE_EIGHT = 6307,

    // --- Icons of single operators. A negative id is a placeholder until the operator's system-open table has the real
    // one ---
    VIP_BRENN = 3600,
    RSS = -101,
    SPECIAL_BRENN = -102,
    LOTTERY = -103,
    HIT_BRENN = -104,
    AUTUMN_BRENN = -105,
    AUTUMN_QUELLOR = -106
};

// This is no icon's id, but the type of the system-open rows of reward icons, and the `param` of their records.
inline constexpr int REWARD_TYPE = 41;

// Systems that are always open, whatever the player has opened.
// clang-format off
inline constexpr int alwaysOpens[] = {
    142,  7404, 7405, 7406, 7407, 7408, 7409, 7410, 7412, 7413, 7414, 7415, 7416, 7418, 7419, 7420, 7421, 7422, 7423,
    7424, 7425, 7426, 7431, 7432, 7433, 7434, 7435, 7437, 7439, 7443, 7449, 7452, 7453, 7457, 7458, 7462, 7463, 7470,
    7471, 7472, AUTUMN_QUELLOR, AUTUMN_BRENN, SPECIAL_BRENN};
// clang-format on

// Returns whether the id is one of the two battlefields of the gods that run by a timer.
constexpr bool isGodsBattle(int id)
{
    return id == SINGLE_SERVER_GODS_BF || id == OVER_SERVER_GODS_BF;
}

} // namespace ActivityIconType
