#pragma once

#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

// What the strengthen level and the soul level of equipment mean. In keyed tables a later row replaces.

// An item template, and how many of it a step needs.
struct MaterialNeed {
    int meterial = 0;
    int count = 0;

    // "{2001,3},{2002,5}", in text order.
    static std::vector<MaterialNeed> parse(std::string_view text);
    bool operator==(const MaterialNeed&) const = default;
};

struct EquipStrenthenCalculateTemplateInfo {
    int strenthLevel = 0;
    int baseImprovePercent = 0;
    int successPercent = 0;
    int needCopper = 0;
    int maxSoulLevel = 0;
};

namespace EquipStrenthenCalculateTemplateList {

void setup(ByteReader& in);
const Table<int, EquipStrenthenCalculateTemplateInfo>& list();
const EquipStrenthenCalculateTemplateInfo* getTemplate(int strenthLevel);
// The lowest level that allows that soul level; the largest int when none does.
int getMinStrLvBySoulLevel(int soulLevel);

} // namespace EquipStrenthenCalculateTemplateList

// The aura of a suit: ids of effects, by what the figure does.
struct SuitAura {
    void readAura(ByteReader& row);

    int effectSitId = 0;
    int effectStandId = 0;
    int effectMountId = 0;
    int mode = 0;
};

// Of ascending levels, the one that begins the span in which `level` lies, else −1. The highest begins none.
int suitLevelBelow(const std::vector<int>& levels, int level);

// The bonus for a strengthen level that a whole set has reached.
struct StrengthenAdditionTemplateInfo : SuitAura {
    int strengthLv = 0;
    int speed = 0;
    int hurtAddPer = 0;
    int hurtReducePer = 0;
};

namespace StrengthenAdditionTemplateList {

void setup(ByteReader& in);
const Table<int, StrengthenAdditionTemplateInfo>& list();
const StrengthenAdditionTemplateInfo* getTemplate(int level);
// Ascending.
std::vector<int> lvList();
// The suit level at or below that level; −1 below the lowest, and from the highest on.
int getDownLv(int level);

} // namespace StrengthenAdditionTemplateList

struct EquipStrengthTemplate {
    int level = 0;
    int attack = 0;
    int defence = 0;
    int attrAttack = 0;
    int attrDefence = 0;
    int hp = 0;
    int mp = 0;
    int defenceSuppress = 0;
    int attrAttackPer = 0;
    int mumpDefencePer = 0;
    int magicDefencePer = 0;
    int farDefencePer = 0;
};

namespace EquipStrengthTemplateList {

void parseData(ByteReader& in);
const Table<int, EquipStrengthTemplate>& list();
const EquipStrengthTemplate* getTemplate(int level);

} // namespace EquipStrengthTemplateList

struct EquipSoulTemplateInfo {
    int soulLevel = 0;
    std::array<AttributeList, 6> attrs; // by the place of the piece
    std::vector<MaterialNeed> meterials;
    int copper = 0;
};

namespace EquipSoulTemplateList {

void setup(ByteReader& in);
const EquipSoulTemplateInfo* getTemplate(int soulLevel);

} // namespace EquipSoulTemplateList

// The bonus for a soul level that a whole set has reached.
struct EquipSoulAddtionTemplateInfo {
    int soulLevel = 0;
    AttributeList attrs;
};

// All rows, ascending; the first match answers.
namespace EquipSoulAddtionTemplateList {

void setup(ByteReader& in);
const RowList<EquipSoulAddtionTemplateInfo>& list();
const EquipSoulAddtionTemplateInfo* getTemplate(int soulLevel);

} // namespace EquipSoulAddtionTemplateList
