/*
 * Sorts items by their type numbers and gives the look of each quality. The functions for colour,
 * text, name and glow go through look(), so they share one table and one fallback, while the tests
 * for purple and orange compare the number itself.
 */
#include "game/core/common/types/CategoryType.h"

#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace CategoryType {

namespace {

struct Quality {
    uint32_t color;
    std::string_view text;
    std::string_view name;
    uint32_t glow;
};

// The index is the quality, so the order must follow QUALITY_gray to QUALITY_red. Only gray glows
// in another colour than its own.
constexpr Quality qualities[] = {
    {0x7F7F7F, "7F7F7F", "灰色", 0xFFFFFF}, {0xFFFFFF, "FFFFFF", "白色", 0xFFFFFF},
    {0x00E900, "00e900", "绿色", 0x00E900}, {0x02A9FF, "02a9ff", "蓝色", 0x02A9FF},
    {0xE155FF, "e155ff", "紫色", 0xE155FF}, {0xFFAE00, "ffae00", "橙色", 0xFFAE00},
    {0xFF3D3D, "ff3d3d", "红色", 0xFF3D3D},
};

const Quality& look(int quality)
{
    // Any quality outside 0 to 6 is shown as white, the entry at index 1.
    return qualities[quality >= 0 && quality < static_cast<int>(std::size(qualities)) ? quality : 1];
}

} // namespace

unsigned getGemType(int subCategoryId)
{
    // From 300 on a gem is a normal mix, from 201 to 299 special, and from 0 to 200 normal.
    // Negative numbers give 0, which is none of the gem types.
    if (subCategoryId >= 300) return GEM_NORMAL_MIX;
    if (subCategoryId > 200) return GEM_SPECIAL;
    return subCategoryId >= 0 ? +GEM_NORMAL : 0;
}

bool isCloth(int type)
{
    return rt::holds(CLOTH_TYPE, type);
}

bool isWeapon(int type)
{
    return rt::holds(WEAPON_TYPES, type);
}

bool isEquip(int category)
{
    return rt::holds(EQUIP_TYPES, category);
}

bool isHpDrup(int type)
{
    return type == REDINSTANT || type == REDPACKAGE || type == REDABIDANCEUNFIGHT || type == REDBIDANCE;
}

bool isMpDrup(int type)
{
    return type == BLUEINSTANT || type == BLUEPACKAGE || type == BLUEBIDANCEUNFIGHT || type == BLUEBIDANCE;
}

bool getCanMoveSkillBar(int type)
{
    return isHpDrup(type) || isMpDrup(type) || type == BUFF;
}

uint32_t getQualityColor(int quality)
{
    return look(quality).color;
}

std::string_view getQualityColorString(int quality)
{
    return look(quality).text;
}

std::string_view getQualityColorName(int quality)
{
    return look(quality).name;
}

rt::Filter getGlowByQuality(int quality)
{
    return rt::glow(look(quality).glow, 1, 4, 4, 4);
}

bool getIsPurple(int quality)
{
    return quality == QUALITY_purple;
}

bool getIsOverPurple(int quality)
{
    // Purple itself counts too. Without the cast the comparison would be unsigned, and a negative
    // quality would pass as a huge number.
    return quality >= static_cast<int>(QUALITY_purple);
}

bool getIsOrange(int quality)
{
    return quality == QUALITY_orange;
}

bool isClubMap(int mapId)
{
    return mapId == CLUB_MAP;
}

int getProtectionRune(int level)
{
    // The level is appended as digits and not added: level 5 gives 431005, level 12 gives 4310012.
    return level == 0 ? 0 : rt::toInt("43100" + std::to_string(level));
}

std::string getCellSubCount(int count)
{
    // 99999 is written in full, while 123456 becomes "12万", because the division cuts off the
    // rest.
    return count < 100000 ? std::to_string(count) : std::to_string(count / 10000) + "万";
}

} // namespace CategoryType
