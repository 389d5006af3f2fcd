/*
 * Loads what strengthen levels and soul levels cost and give, for single pieces and for whole
 * sets, and answers lookups by level. The setup and parse functions fill one PerGame container
 * each and must run before the lookups. Most containers are tables keyed by level, whose ascending
 * keys also serve as the list of suit tiers. The soul suits are a row list instead, which setup
 * sorts once all rows are in. The code that rates worn equipment builds on these tier lists and
 * needs them in ascending order.
 */
#include "game/features/equip/StrengthenTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/lists.h"

// Keeps the item id and the count of each pair: "{2001,3},{2002,5}" gives 3 of item 2001 and 5 of
// item 2002.
std::vector<MaterialNeed> MaterialNeed::parse(std::string_view text)
{
    std::vector<MaterialNeed> needs;
    for (const auto& [id, count] : intPairs(text, Empty::skip)) needs.push_back({.meterial = id, .count = count});
    return needs;
}

// Reads four columns from wherever the reader stands, so the caller must have read exactly the
// columns before them. StrengthenAdditionTemplateList::setup() calls it last, after its own four.
void SuitAura::readAura(ByteReader& row)
{
    effectSitId = row.i32();
    effectStandId = row.i32();
    effectMountId = row.i32();
    mode = row.i8();
}

// The levels must be ascending, as upper_bound searches by halves. With 10, 20 and 30, level 25
// finds 30 and steps back to 20, and level 20 gives 20 as well. Level 9 finds the first entry,
// which has none before it, and 30 finds the end, so both give −1. An empty list also gives −1,
// because its begin is its end.
int suitLevelBelow(const std::vector<int>& levels, int level)
{
    const auto above = std::ranges::upper_bound(levels, level);
    return above == levels.begin() || above == levels.end() ? -1 : *std::prev(above);
}

namespace {
PerGame<Table<int, EquipStrenthenCalculateTemplateInfo>> strengthenSteps;
}

void EquipStrenthenCalculateTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipStrenthenCalculateTemplateInfo step;
        step.strenthLevel = row.i32();
        step.baseImprovePercent = tablePercent(row);
        step.successPercent = tablePercent(row);
        step.needCopper = row.i32();
        step.maxSoulLevel = row.i32();
        strengthenSteps->add(step.strenthLevel, step);
    });
}

const Table<int, EquipStrenthenCalculateTemplateInfo>& EquipStrenthenCalculateTemplateList::list()
{
    return strengthenSteps();
}

const EquipStrenthenCalculateTemplateInfo* EquipStrenthenCalculateTemplateList::getTemplate(int strenthLevel)
{
    return strengthenSteps->find(strenthLevel);
}

// Takes the first step, going up by strengthen level, whose maxSoulLevel is high enough. If step
// 10 allows soul level 5 and step 12 allows 8, and lower steps allow less than 5, soul level 5
// gives 10, 6 gives 12 and 9 gives INT32_MAX. A caller must treat that last value as unreachable
// and not calculate with it.
int EquipStrenthenCalculateTemplateList::getMinStrLvBySoulLevel(int soulLevel)
{
    const auto* lowest =
        firstWhere(strengthenSteps(), [&](const auto& step) { return step.maxSoulLevel >= soulLevel; });
    return lowest ? lowest->strenthLevel : INT32_MAX;
}

namespace {
PerGame<Table<int, StrengthenAdditionTemplateInfo>> strengthenSuits;
}

void StrengthenAdditionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        StrengthenAdditionTemplateInfo suit;
        suit.strengthLv = row.i32();
        suit.speed = row.i32();
        suit.hurtAddPer = tablePercent(row);
        suit.hurtReducePer = tablePercent(row);
        // The aura columns come last in the row, so this call has to stay behind the four reads
        // above.
        suit.readAura(row);
        strengthenSuits->add(suit.strengthLv, suit);
    });
}

const Table<int, StrengthenAdditionTemplateInfo>& StrengthenAdditionTemplateList::list()
{
    return strengthenSuits();
}

const StrengthenAdditionTemplateInfo* StrengthenAdditionTemplateList::getTemplate(int level)
{
    return strengthenSuits->find(level);
}

// Builds a new vector on each call, so keep the result when it is needed in a loop. Its ascending
// order is what suitLevelBelow() relies on.
std::vector<int> StrengthenAdditionTemplateList::lvList()
{
    return keysOf(strengthenSuits());
}

int StrengthenAdditionTemplateList::getDownLv(int level)
{
    return suitLevelBelow(lvList(), level);
}

namespace {
PerGame<Table<int, EquipStrengthTemplate>> strengthSuits;
}

// Unlike the other loaders here it passes AlertTitle::common. The fields ending in Per are stored
// as they are read, without the tablePercent() conversion that the tables above use.
void EquipStrengthTemplateList::parseData(ByteReader& in)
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
        strengthSuits->add(suit.level, suit);
    });
}

const Table<int, EquipStrengthTemplate>& EquipStrengthTemplateList::list()
{
    return strengthSuits();
}

const EquipStrengthTemplate* EquipStrengthTemplateList::getTemplate(int level)
{
    return strengthSuits->find(level);
}

namespace {
PerGame<Table<int, EquipSoulTemplateInfo>> souls;
}

void EquipSoulTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipSoulTemplateInfo soul;
        soul.soulLevel = row.i32();
        // Six texts in a row, one for each place, so a position in attrs is also the position of
        // its column. The materials follow as a seventh text.
        for (auto& ofPlace : soul.attrs) ofPlace = NormalAttributeInfo::parse(row.text());
        soul.meterials = MaterialNeed::parse(row.text());
        soul.copper = row.i32();
        souls->add(soul.soulLevel, soul);
    });
}

const EquipSoulTemplateInfo* EquipSoulTemplateList::getTemplate(int soulLevel)
{
    return souls->find(soulLevel);
}

namespace {
PerGame<RowList<EquipSoulAddtionTemplateInfo>> soulSuits;
}

void EquipSoulAddtionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipSoulAddtionTemplateInfo suit;
        suit.soulLevel = row.i32();
        suit.attrs = NormalAttributeInfo::parse(row.text());
        soulSuits->add(suit);
    });
    // Sorts after the last row is read, as the input may come in any order. equipSoulSuit() does a
    // binary search over these levels and would pick wrong tiers from an unsorted list.
    sortBy(soulSuits(), asc(&EquipSoulAddtionTemplateInfo::soulLevel));
}

const RowList<EquipSoulAddtionTemplateInfo>& EquipSoulAddtionTemplateList::list()
{
    return soulSuits();
}

const EquipSoulAddtionTemplateInfo* EquipSoulAddtionTemplateList::getTemplate(int soulLevel)
{
    return soulSuits->first(&EquipSoulAddtionTemplateInfo::soulLevel, soulLevel);
}
