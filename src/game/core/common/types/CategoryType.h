#pragma once

#include "runtime/display/Filter.h"

#include <array>
#include <string>
#include <string_view>

// What item templates, messages and tables say of items: kinds, qualities, places, and the ids that rules ask for.
namespace CategoryType {

// Category of an item template.
enum : unsigned { EQUIP_TYPE = 1, GEM_TYPE = 2, OTHERS_TYPE = 3 };

inline constexpr std::array<unsigned, 3> ALL_TYPES{EQUIP_TYPE, GEM_TYPE, OTHERS_TYPE};
inline constexpr std::array<unsigned, 1> EQUIP_TYPES{EQUIP_TYPE};
inline constexpr std::array<unsigned, 1> PROP_TYPES{OTHERS_TYPE};
inline constexpr std::array<unsigned, 1> STONE_TYPES{GEM_TYPE};

// Sub-category of equipment.
enum : int {
    WING = 7,
    RING = 8,
    EQUIP_SUB_TYPE_COMMAND = 9,
    EQUIP_SUB_TYPE_MARK = 10,
    RUYI = 11,
    KNIFE = 15,
    SWORD = 16,
    ROD = 17,
    FAN = 18,
    BOW = 19,
    CROSSBOW = 20,
    CLOTH_SHANGWU = 27,
    CLOTH_XIAOYAO = 28,
    CLOTH_LIUXING = 29
};

inline constexpr std::array<int, 6> WEAPON_TYPES{KNIFE, SWORD, ROD, FAN, BOW, CROSSBOW};
inline constexpr std::array<int, 3> CLOTH_TYPE{CLOTH_SHANGWU, CLOTH_XIAOYAO, CLOTH_LIUXING};

// Sub-category of props, gems and other items. One number may mean one thing for props and another for gems.
enum : int {
    REEL = 1,
    METERIAL = 2,
    PROTECT_RUNE = 3,
    GOD_CAST_RUNE = 4,
    LUCK_GEM = 5,
    RANDOM_GEM = 6,
    REMOLD_RUNE = 7,
    HOLE_RUNE = 8,
    POWER_MEDICINE = 11,
    AT_GEM = 11,
    MA_GEM = 13,
    MOUNT_CARD = 23,
    MOUNT_SKILL_VOLUME = 24,
    MOUNT_SKILL_BOOK = 24,
    FASHION_CARD = 25,
    FASHION_CLOTH = 26,
    FASHION_WEAPON = 27,
    FLOWER = 33,
    RING_MATERIAL = 41,
    RUYI_MATERIAL = 42,
    WEDDING_INVITATION = 51,
    WEDDING_CANDIES = 52,
    WEDDING_FIREWORKS = 53,
    VIP = 53,
    SB_SKill_BOOK = 61,
    LEVEL_GIFT = 92,
    ROLL_GIFT = 93,
    HONOR_COMBINE_MATERIAL = 101,
    HONOR_UP_MATERIAL = 102,
    SEED_COPPER = 201,
    SEED_EXP = 202,
    SEED_SOUL = 203,
    PURPLE_CRYSTAL = 329,
    GEM_FORGE_MATERIAL = 401
};

// Drugs: red for life, blue for mana.
enum : int {
    REDINSTANT = 201,
    BLUEINSTANT = 202,
    REDPACKAGE = 203,
    BLUEPACKAGE = 204,
    REDABIDANCEUNFIGHT = 205,
    BLUEBIDANCEUNFIGHT = 206,
    REDBIDANCE = 207,
    BLUEBIDANCE = 208,
    BUFF = 209
};

enum : unsigned { GEM_NORMAL = 1, GEM_SPECIAL = 2, GEM_NORMAL_MIX = 3, GEM_SPECIAL_MIX = 4 };

enum : unsigned {
    QUALITY_gray = 0,
    QUALITY_white = 1,
    QUALITY_green = 2,
    QUALITY_blue = 3,
    QUALITY_purple = 4,
    QUALITY_orange = 5,
    QUALITY_red = 6
};
inline constexpr std::array<unsigned, 7> ALL_QUALITY_COLORS{0, 1, 2, 3, 4, 5, 6};
inline constexpr uint32_t RED_AS_LESS = 0xFF5252;

// Attributes that talent skills add up.
enum : unsigned { ATTR_CRI = 9, ATTR_CRIVALUE = 10, ATTR_RECRI = 11, ATTR_BLOCK = 12, ATTR_REBLOCK = 13 };

// Places on the role sheet.
enum : int {
    EQUIP_PLACE_RING = 6,
    EQUIP_PLACE_WING = 7,
    EQUIP_PLACE_MARK = 8,
    EQUIP_PLACE_COMMAND = 9,
    EQUIP_PLACE_RUYI = 10
};

// Ids of item templates.
enum : int {
    TRANSFER = 354001,
    TRANSPORT_ADD = 109059,
    TRANSPORT_GREEN = 331002,
    TRANSPORT_BLUE = 331003,
    TRANSPORT_PURPLE = 331004,
    TRANSPORT_ORANGE = 331005,
    VIP_MONTH_CARD = 353001,
    VIP_QUARTER_CARD = 353002,
    VIP_HALF_YEAR_CARD = 353003,
    SPEAKER_ID = 351001,
    ASSIST_AWARD_ID = 333001,
    ASSIST_GARDEN_ID = 333002,
    BATTLE_FIELD_CHEST = 463200,
    GOD_STONE = 1102,
    TONGBI = 999998,
    YUANBAO = 999999,
    TITLE_TEMPLATE_ID = 26 // left out by the quick item tips
};
inline constexpr std::array<int, 4> TRANSPORT_BRAND{TRANSPORT_GREEN, TRANSPORT_BLUE, TRANSPORT_PURPLE,
                                                    TRANSPORT_ORANGE};
// The order counts: a card's index selects its description.
inline constexpr std::array<int, 3> VIP_QUICK_BUY_LIST{VIP_MONTH_CARD, VIP_QUARTER_CARD, VIP_HALF_YEAR_CARD};

// Figures of carts.
enum : int {
    TRANSPORT_WHITE_CAR = 184001,
    TRANSPORT_GREEN_CAR = 184002,
    TRANSPORT_BLUE_CAR = 184003,
    TRANSPORT_PURPLE_CAR = 184004,
    TRANSPORT_ORANGE_CAR = 184005,
    BATTLE_FIELD_CAR = 185100,
    DREAM_LAKE_CAR = 186006,
    MARRY_PARADE_CAR_SMALL = 860011,
    MARRY_PARADE_CAR_MIDDLE = 860012,
    MARRY_PARADE_CAR_BIG = 860013
};

enum : int {
    MUTIEXP_BUFF = 716501,
    BATTLE_FIELD_BUFF = 316002,
    WORLD_EXP_BUFF = 318106,
    TRANSPORT_TASK = 30000, // plus the quality gives the id of an escort quest
    CLUB_MAP = 3001,
    SHOP_MAX_NUM = 99,
    FASION = 8,
    MUNTS = 13
};

// Factors of the rewards, by quality from 1 on.
inline constexpr std::array<int, 6> TRANSPORT_RATIO{0, 1, 2, 3, 4, 6};
inline constexpr std::array AWARD_TASK_RATIO = TRANSPORT_RATIO;

unsigned getGemType(int subCategoryId);
bool isCloth(int type);
bool isWeapon(int type);
bool isEquip(int category);
bool isHpDrup(int type);
bool isMpDrup(int type);
bool getCanMoveSkillBar(int type);

uint32_t getQualityColor(int quality);
// Six hexadecimal digits, in the letter case that texts expect.
std::string_view getQualityColorString(int quality);
std::string_view getQualityColorName(int quality);
rt::Filter getGlowByQuality(int quality);
bool getIsPurple(int quality);
bool getIsOverPurple(int quality);
bool getIsOrange(int quality);

bool isClubMap(int mapId);
// Template id of the protection rune of a level; 0 for level 0.
int getProtectionRune(int level);
// Writes the count for an item cell. From 100,000 on the unit is ten thousand.
std::string getCellSubCount(int count);

} // namespace CategoryType
