#include "game/features/equip/GodcastTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/numbers.h"

namespace EquipGodcastTemplateList {

namespace {
PerGame<Table<int, EquipGodcastTemplateInfo>> steps;
}

void setup(ByteReader& in)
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
        steps->add(step.godcastLevel, step);
    });
}

const Table<int, EquipGodcastTemplateInfo>& list()
{
    return steps();
}

const EquipGodcastTemplateInfo* getTemplate(int godcastLevel)
{
    return steps->find(godcastLevel);
}

int MAX_GODCAST_LV()
{
    return highestKey(steps());
}

const EquipGodcastTemplateInfo* getTemplateByReel(int godcastId)
{
    return godcastId == 0 ? nullptr : firstWith(steps(), &EquipGodcastTemplateInfo::godcastId, godcastId);
}

} // namespace EquipGodcastTemplateList

namespace GodcastAdditionTemplateList {

namespace {
PerGame<Table<int, GodcastAdditionTemplateInfo>> suits;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GodcastAdditionTemplateInfo suit;
        suit.godcastLv = row.i32();
        suit.speedUp = row.i32();
        suit.ignoreDef = row.i32();
        suit.readAura(row);
        suits->add(suit.godcastLv, suit);
    });
}

const Table<int, GodcastAdditionTemplateInfo>& list()
{
    return suits();
}

const GodcastAdditionTemplateInfo* getTemplate(int level)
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

} // namespace GodcastAdditionTemplateList

namespace EquipPolishTemplateList {

namespace {
PerGame<Table<int, EquipPolishTemplateInfo>> costs;
PerGame<Amounts> ceilings;
PerGame<Amounts> godcastBonuses;

void readAmounts(ByteReader& in, Amounts& amounts)
{
    readTable(in, AlertTitle::none, [&](ByteReader& row) {
        const int level = row.i32();
        const int attrCode = row.i32();
        amounts.add({level, attrCode}, row.i32());
    });
}

int amountOf(const Amounts& amounts, int level, int attrCode)
{
    const int* amount = amounts.find({level, attrCode});
    return amount ? *amount : 0;
}
} // namespace

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipPolishTemplateInfo cost;
        cost.itemLevel = row.i32();
        cost.randomGemCost = row.i32();
        cost.mallId = row.i32();
        costs->add(cost.itemLevel, cost);
    });
}

const Table<int, EquipPolishTemplateInfo>& list()
{
    return costs();
}

const EquipPolishTemplateInfo* getTemplate(int itemLevel)
{
    return costs->find(itemLevel);
}

void setupMax(ByteReader& in)
{
    readAmounts(in, ceilings());
}

void setupGCPlus(ByteReader& in)
{
    readAmounts(in, godcastBonuses());
}

const Amounts& maxList()
{
    return ceilings();
}

const Amounts& gcPlusMaxList()
{
    return godcastBonuses();
}

int getGCPlusTemplate(int godCastLv, int attrCode)
{
    return amountOf(godcastBonuses(), godCastLv, attrCode);
}

int getMaxAttr(int itemLevel, int godCastLv, int attrCode)
{
    return toInt32(int64_t{amountOf(ceilings(), itemLevel, attrCode)} + getGCPlusTemplate(godCastLv, attrCode));
}

} // namespace EquipPolishTemplateList
