/*
 * Loads five tables, of stars, dips, level suits, rings and talismans, and answers lookups in
 * them. Each loader reads its row in column order and with the width of each column, and the
 * getters find nothing until it has run. Four of the tables are keyed. The dips are a sorted list
 * instead, since their lookups depend on the order of the rows.
 */
#include "game/features/equip/HonourTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

namespace {
PerGame<Table<int, EquipStarUpTemplateInfo>> stars;
}

void EquipStarUpTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipStarUpTemplateInfo star;
        star.starLv = row.i32();
        star.materialId = row.i32();
        star.materialCount = row.i32();
        star.baseImprove = tableFactor(row);
        star.quality = row.i8();
        star.tip = row.text();
        stars->add(star.starLv, star);
    });
}

const Table<int, EquipStarUpTemplateInfo>& EquipStarUpTemplateList::list()
{
    return stars();
}

const EquipStarUpTemplateInfo* EquipStarUpTemplateList::getTemplate(int starLv)
{
    return stars->find(starLv);
}

// Picks the tips at full tens and numbers them by the ten: star level 10 gives entry 1, 20 gives
// 2, and 15 gives none. The map is built anew at each call.
std::map<int, std::string> EquipStarUpTemplateList::list10()
{
    std::map<int, std::string> tips;
    for (const auto& [level, star] : stars())
        if (level % 10 == 0) tips[level / 10] = star.tip;
    return tips;
}

// The access by [] yields an empty text for a level without a tip. It works on a temporary map, so
// the text has to be returned by value.
std::string EquipStarUpTemplateList::getSpStarTip(int spStarLv)
{
    return list10()[spStarLv];
}

namespace {
PerGame<RowList<EquipDipTemplateInfo>> dips;
}

void EquipDipTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipDipTemplateInfo dip;
        dip.dipLv = row.i8();
        dip.starLv = row.i32();
        dip.meterialId = row.i32();
        dip.meterialCount = row.i32();
        dip.meterialId1 = row.i32();
        dip.meterialCount1 = row.i32();
        dip.success = tableFactor(row);
        dip.copper = row.i32();
        dip.improve = tableFactor(row);
        dip.extra = tableFactor(row);
        dips->add(dip);
    });
    // Both lookups below rely on this order: getMaxDipLv takes the first row that fits,
    // getTemplateByDipLv the last.
    sortBy(dips(), desc(&EquipDipTemplateInfo::starLv), desc(&EquipDipTemplateInfo::dipLv));
}

const RowList<EquipDipTemplateInfo>& EquipDipTemplateList::list()
{
    return dips();
}

// Say the rows have star level 20 with dip level 3, and star level 10 with the dip levels 2 and 1.
// Star level 15 then gives 2, and 25 gives 3. Below 10 no row fits, and the result is 0.
int EquipDipTemplateList::getMaxDipLv(int starLv)
{
    for (const auto& dip : dips())
        if (dip.starLv <= starLv) return dip.dipLv;
    return 0;
}

// As the list descends, the last match is the row with the lowest star level among those of this
// dip level.
const EquipDipTemplateInfo* EquipDipTemplateList::getTemplateByDipLv(int dipLv)
{
    return lastWhere(dips(), [&](const auto& dip) { return dip.dipLv == dipLv; });
}

namespace {
PerGame<Table<int, EquipLvAddtionTemplateInfo>> levelSuits;
}

void EquipLvAddtionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        EquipLvAddtionTemplateInfo suit;
        suit.equipLv = row.i32();
        suit.pvpHurtReduce = tableFactor(row);
        suit.hpAdd = row.i32();
        suit.parts = intList(row.text());
        suit.suitName = row.text();
        levelSuits->add(suit.equipLv, suit);
    });
}

const Table<int, EquipLvAddtionTemplateInfo>& EquipLvAddtionTemplateList::list()
{
    return levelSuits();
}

const EquipLvAddtionTemplateInfo* EquipLvAddtionTemplateList::getTemplate(int equipLv)
{
    return levelSuits->find(equipLv);
}

// Moves the reader past six columns, of which the last is one byte wide, unlike the five before
// it.
void RingLevelUpTemplateInfo::setData(ByteReader& row)
{
    templateId = row.i32();
    desId = row.i32();
    needCopper = row.i32();
    materialId = row.i32();
    materialCount = row.i32();
    canUp = row.i8();
}

namespace {
PerGame<Table<int, RingLevelUpTemplateInfo>> rings;
}

void RingLevelUpTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RingLevelUpTemplateInfo ring;
        ring.setData(row);
        rings->addNew(ring.templateId, ring);
    });
}

const RingLevelUpTemplateInfo* RingLevelUpTemplateList::getInfoById(int templateId)
{
    return rings->find(templateId);
}

namespace {
PerGame<Table<int, RuyiLevelUpTemplateInfo>> talismans;
}

void RuyiLevelUpTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RuyiLevelUpTemplateInfo talisman;
        talisman.setData(row);
        // This column lies behind those that setData takes, so the two steps can't change places.
        talisman.success = tableFactor(row);
        talismans->add(talisman.templateId, talisman);
    });
}

const RuyiLevelUpTemplateInfo* RuyiLevelUpTemplateList::getInfoById(int templateId)
{
    return talismans->find(templateId);
}
