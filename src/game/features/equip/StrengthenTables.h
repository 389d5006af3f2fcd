#pragma once

#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

// What the strengthen level and the soul level of equipment mean. In keyed tables the later of two rows with one key
// counts.

// An item template, and how many of it a step needs.
struct MaterialNeed {
    int meterial = 0;
    int count = 0;

    // Reads a text like "{2001,3},{2002,5}".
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
// Returns the lowest strengthen level that allows that soul level, or the largest int when none does.
int getMinStrLvBySoulLevel(int soulLevel);

} // namespace EquipStrenthenCalculateTemplateList

// The aura of a suit: an effect's id for each thing that the figure does.
struct SuitAura {
    void readAura(ByteReader& row);

    int effectSitId = 0;
    int effectStandId = 0;
    int effectMountId = 0;
    int mode = 0;
};

// Returns the highest of the ascending `levels` that isn't above `level`. Returns −1 below the lowest of them, and from
// the highest one on.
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
// Returns the levels of the suits in ascending order.
std::vector<int> lvList();
// Returns the highest suit level that isn't above `level`. Returns −1 below the lowest suit level, and from the highest
// one on.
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

// All rows by ascending level. Of two rows with one level the first is found.
namespace EquipSoulAddtionTemplateList {

void setup(ByteReader& in);
const RowList<EquipSoulAddtionTemplateInfo>& list();
const EquipSoulAddtionTemplateInfo* getTemplate(int soulLevel);

} // namespace EquipSoulAddtionTemplateList
