/*
 * Loads the tables of god-casting and polishing, and answers lookups in them. Each setup fills a
 * table of its own from rows read in column order, and the getters find nothing before that.
 * Polishing has three such tables: the costs by item level, and two of amounts by a level and an
 * attribute. Those two share readAmounts and amountOf, and getMaxAttr adds them up.
 */
#include "game/features/equip/GodcastTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/numbers.h"

namespace {
PerGame<Table<int, EquipGodcastTemplateInfo>> godcastSteps;
}

void EquipGodcastTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipGodcastTemplateInfo step;
        step.godcastLevel = row.i32();
        step.godcastId = row.i32();
        step.meterial1 = row.i32();
        step.meterialCount1 = row.i32();
        step.meterial2 = row.i32();
        step.meterialCount2 = row.i32();
        step.baseImprovePercent = tablePercent(row);
        step.maxStrengthLevelPlus = row.i32();
        godcastSteps->add(step.godcastLevel, step);
    });
}

const Table<int, EquipGodcastTemplateInfo>& EquipGodcastTemplateList::list()
{
    return godcastSteps();
}

const EquipGodcastTemplateInfo* EquipGodcastTemplateList::getTemplate(int godcastLevel)
{
    return godcastSteps->find(godcastLevel);
}

int EquipGodcastTemplateList::MAX_GODCAST_LV()
{
    return highestKey(godcastSteps());
}

// The id 0 is refused, so that a row with 0 in this field isn't returned as a match.
const EquipGodcastTemplateInfo* EquipGodcastTemplateList::getTemplateByReel(int godcastId)
{
    return godcastId == 0 ? nullptr : firstWith(godcastSteps(), &EquipGodcastTemplateInfo::godcastId, godcastId);
}

namespace {
PerGame<Table<int, GodcastAdditionTemplateInfo>> godcastSuits;
}

void GodcastAdditionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GodcastAdditionTemplateInfo suit;
        suit.godcastLv = row.i32();
        suit.speedUp = row.i32();
        suit.ignoreDef = row.i32();
        // Takes its columns from the same row, so it has to stay behind the three read above.
        suit.readAura(row);
        godcastSuits->add(suit.godcastLv, suit);
    });
}

const Table<int, GodcastAdditionTemplateInfo>& GodcastAdditionTemplateList::list()
{
    return godcastSuits();
}

const GodcastAdditionTemplateInfo* GodcastAdditionTemplateList::getTemplate(int level)
{
    return godcastSuits->find(level);
}

std::vector<int> GodcastAdditionTemplateList::lvList()
{
    return keysOf(godcastSuits());
}

// With suits at 5, 10 and 15, level 12 gives 10, while 4 and 15 both give −1. A caller can't tell
// from −1 alone at which end the level lies.
int GodcastAdditionTemplateList::getDownLv(int level)
{
    return suitLevelBelow(lvList(), level);
}

namespace {
PerGame<Table<int, EquipPolishTemplateInfo>> polishCosts;
// The level in the key is the item's.
PerGame<EquipPolishTemplateList::Amounts> polishCeilings;
// The level in the key is the god-cast level, so one key doesn't fit both tables.
PerGame<EquipPolishTemplateList::Amounts> godcastBonuses;

void readAmounts(ByteReader& in, EquipPolishTemplateList::Amounts& amounts)
{
    readTable(in, AlertTitle::none, [&](ByteReader& row) {
        // Level and attribute are read before the call, because C++ leaves the order of arguments
        // open, and an amount read too early would mix up the columns.
        const int level = row.i32();
        const int attrCode = row.i32();
        amounts.add({level, attrCode}, row.i32());
    });
}

// A missing row counts as 0, so it can't be told from a row with the amount 0.
int amountOf(const EquipPolishTemplateList::Amounts& amounts, int level, int attrCode)
{
    const int* amount = amounts.find({level, attrCode});
    return amount ? *amount : 0;
}
} // namespace

void EquipPolishTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipPolishTemplateInfo cost;
        cost.itemLevel = row.i32();
        cost.randomGemCost = row.i32();
        cost.mallId = row.i32();
        polishCosts->add(cost.itemLevel, cost);
    });
}

const Table<int, EquipPolishTemplateInfo>& EquipPolishTemplateList::list()
{
    return polishCosts();
}

const EquipPolishTemplateInfo* EquipPolishTemplateList::getTemplate(int itemLevel)
{
    return polishCosts->find(itemLevel);
}

void EquipPolishTemplateList::setupMax(ByteReader& in)
{
    readAmounts(in, polishCeilings());
}

void EquipPolishTemplateList::setupGCPlus(ByteReader& in)
{
    readAmounts(in, godcastBonuses());
}

const EquipPolishTemplateList::Amounts& EquipPolishTemplateList::maxList()
{
    return polishCeilings();
}

const EquipPolishTemplateList::Amounts& EquipPolishTemplateList::gcPlusMaxList()
{
    return godcastBonuses();
}

int EquipPolishTemplateList::getGCPlusTemplate(int godCastLv, int attrCode)
{
    return amountOf(godcastBonuses(), godCastLv, attrCode);
}

// Looks up one attribute under two levels: a ceiling of 120 for the item and a bonus of 30 for the
// god-cast level give 150. Without a bonus row 120 remains, and without a ceiling row just the 30.
int EquipPolishTemplateList::getMaxAttr(int itemLevel, int godCastLv, int attrCode)
{
    return wrappedSum(amountOf(polishCeilings(), itemLevel, attrCode), getGCPlusTemplate(godCastLv, attrCode));
}
