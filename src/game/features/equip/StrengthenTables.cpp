#include "game/features/equip/StrengthenTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/lists.h"

std::vector<MaterialNeed> MaterialNeed::parse(std::string_view text)
{
    std::vector<MaterialNeed> needs;
    for (const auto& [id, count] : intPairs(text, Empty::skip)) needs.push_back({.meterial = id, .count = count});
    return needs;
}

void SuitAura::readAura(ByteReader& row)
{
    effectSitId = row.i32();
    effectStandId = row.i32();
    effectMountId = row.i32();
    mode = row.i8();
}

int suitLevelBelow(const std::vector<int>& levels, int level)
{
    const auto above = std::ranges::upper_bound(levels, level);
    return above == levels.begin() || above == levels.end() ? -1 : *std::prev(above);
}

namespace EquipStrenthenCalculateTemplateList {

namespace {
PerGame<Table<int, EquipStrenthenCalculateTemplateInfo>> steps;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipStrenthenCalculateTemplateInfo step;
        step.strenthLevel = row.i32();
        step.baseImprovePercent = tablePercent(row);
        step.successPercent = tablePercent(row);
        step.needCopper = row.i32();
        step.maxSoulLevel = row.i32();
        steps->add(step.strenthLevel, step);
    });
}

const Table<int, EquipStrenthenCalculateTemplateInfo>& list()
{
    return steps();
}

const EquipStrenthenCalculateTemplateInfo* getTemplate(int strenthLevel)
{
    return steps->find(strenthLevel);
}

int getMinStrLvBySoulLevel(int soulLevel)
{
    const auto* lowest = firstWhere(steps(), [&](const auto& step) { return step.maxSoulLevel >= soulLevel; });
    return lowest ? lowest->strenthLevel : INT32_MAX;
}

} // namespace EquipStrenthenCalculateTemplateList

namespace StrengthenAdditionTemplateList {

namespace {
PerGame<Table<int, StrengthenAdditionTemplateInfo>> suits;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        StrengthenAdditionTemplateInfo suit;
        suit.strengthLv = row.i32();
        suit.speed = row.i32();
        suit.hurtAddPer = tablePercent(row);
        suit.hurtReducePer = tablePercent(row);
        suit.readAura(row);
        suits->add(suit.strengthLv, suit);
    });
}

const Table<int, StrengthenAdditionTemplateInfo>& list()
{
    return suits();
}

const StrengthenAdditionTemplateInfo* getTemplate(int level)
{
    return suits->find(level);
}

std::vector<int> lvList()
{
    return keysOf(suits());
}

int getDownLv(int level)
{
    return suitLevelBelow(lvList(), level);
}

} // namespace StrengthenAdditionTemplateList

namespace EquipStrengthTemplateList {

namespace {
PerGame<Table<int, EquipStrengthTemplate>> suits;
}

void parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        EquipStrengthTemplate suit;
        suit.level = row.i32();
        suit.attack = row.i32();
        suit.defence = row.i32();
        suit.attrAttack = row.i32();
        suit.attrDefence = row.i32();
        suit.hp = row.i32();
        suit.mp = row.i32();
        suit.defenceSuppress = row.i32();
        suit.attrAttackPer = row.i32();
        suit.mumpDefencePer = row.i32();
        suit.magicDefencePer = row.i32();
        suit.farDefencePer = row.i32();
        suits->add(suit.level, suit);
    });
}

const Table<int, EquipStrengthTemplate>& list()
{
    return suits();
}

const EquipStrengthTemplate* getTemplate(int level)
{
    return suits->find(level);
}

} // namespace EquipStrengthTemplateList

namespace EquipSoulTemplateList {

namespace {
PerGame<Table<int, EquipSoulTemplateInfo>> souls;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipSoulTemplateInfo soul;
        soul.soulLevel = row.i32();
        for (auto& ofPlace : soul.attrs) ofPlace = NormalAttributeInfo::parse(row.text());
        soul.meterials = MaterialNeed::parse(row.text());
        soul.copper = row.i32();
        souls->add(soul.soulLevel, soul);
    });
}

const EquipSoulTemplateInfo* getTemplate(int soulLevel)
{
    return souls->find(soulLevel);
}

} // namespace EquipSoulTemplateList

namespace EquipSoulAddtionTemplateList {

namespace {
PerGame<RowList<EquipSoulAddtionTemplateInfo>> suits;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipSoulAddtionTemplateInfo suit;
        suit.soulLevel = row.i32();
        suit.attrs = NormalAttributeInfo::parse(row.text());
        suits->add(suit);
    });
    sortBy(suits(), asc(&EquipSoulAddtionTemplateInfo::soulLevel));
}

const RowList<EquipSoulAddtionTemplateInfo>& list()
{
    return suits();
}

const EquipSoulAddtionTemplateInfo* getTemplate(int soulLevel)
{
    return suits->first(&EquipSoulAddtionTemplateInfo::soulLevel, soulLevel);
}

} // namespace EquipSoulAddtionTemplateList
