/*
 * Holds four tables of cultivation data and answers lookups in them by id. Each setup() reads rows
 * from a byte stream and files every row under its first number; the list and get functions of the
 * same namespace then read from that table. Setup therefore has to run before a lookup can find a
 * row. The last two functions search by range instead of by exact id.
 */
#include "game/features/player/cultivation/CultivationTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"

namespace {

PerGame<Table<int, XinFaTemplateInfo>> methods;
PerGame<Table<int, JingjieTemplateInfo>> realms;
PerGame<Table<int, LingGenTemplateInfo>> roots;
PerGame<Table<int, LingGengExtraTemplateInfo>> bonuses;

} // namespace

// --- Methods ---

void XinFaTemplateList::setup(ByteReader& in)
{
    // The order of the reads is the row's format: each i32() takes the next number from the
    // stream, so exchanging two of these lines would exchange the values of two fields.
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        XinFaTemplateInfo info;
        info.xinFaId = row.i32();
        info.att = row.i32();
        info.time = row.i32();
        info.needLv = row.i32();
        info.costLiLan = row.i32();
        methods->add(info.xinFaId, info);
    });
}

const Table<int, XinFaTemplateInfo>& XinFaTemplateList::list()
{
    return methods();
}

const XinFaTemplateInfo* XinFaTemplateList::getXinFa(int id)
{
    return methods->find(id);
}

// --- Realms ---

void JingjieTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        JingjieTemplateInfo info;
        info.jingJie = row.i32();
        info.xinFaLv = row.i32();
        info.physicAttack = row.i32();
        info.magicAttack = row.i32();
        info.shengMing = row.i32();
        realms->add(info.jingJie, info);
    });
}

const Table<int, JingjieTemplateInfo>& JingjieTemplateList::list()
{
    return realms();
}

const JingjieTemplateInfo* JingjieTemplateList::getJingjie(int realm)
{
    return realms->find(realm);
}

// --- Spirit roots ---

void LingGenTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LingGenTemplateInfo info;
        info.lingGen = row.i32();
        // The stream holds the rate in hundredths, so 150 becomes 1.5. Dividing by 100.0 and not
        // by 100 keeps the fraction.
        info.rate = row.i32() / 100.0;
        // Takes one number for each of the nine slots, so resizing attList would change the row
        // format too.
        for (int& value : info.attList) value = row.i32();
        roots->add(info.lingGen, info);
    });
}

const Table<int, LingGenTemplateInfo>& LingGenTemplateList::list()
{
    return roots();
}

const LingGenTemplateInfo* LingGenTemplateList::getLingGen(int root)
{
    return roots->find(root);
}

// --- Bonuses of spirit levels ---

void LingGengExtraTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LingGengExtraTemplateInfo info;
        info.spiritLv = row.i32();
        info.physicAttack = row.i32();
        info.magicAttack = row.i32();
        info.physicDefense = row.i32();
        info.magicDefense = row.i32();
        info.shengMing = row.i32();
        bonuses->add(info.spiritLv, info);
    });
}

const Table<int, LingGengExtraTemplateInfo>& LingGengExtraTemplateList::list()
{
    return bonuses();
}

const LingGengExtraTemplateInfo* LingGengExtraTemplateList::getJingjie(int level)
{
    return bonuses->find(level);
}

const LingGengExtraTemplateInfo* LingGengExtraTemplateList::getJingJieByLv(int level)
{
    // Takes the last match in table order, so rows must run upwards by level. With rows for 5, 10
    // and 20, level 12 gives the row of 10, and level 3 gives none.
    return lastWhere(bonuses(), [&](const auto& bonus) { return bonus.spiritLv >= 0 && bonus.spiritLv <= level; });
}

const LingGengExtraTemplateInfo* LingGengExtraTemplateList::getNextByLv(int level)
{
    constexpr int highestLevel = 30;
    // The first comparison is strict, so the row of the level itself doesn't count: with rows for
    // 5, 10 and 20, level 10 gives 20. From level 30 on nothing can match both conditions.
    return firstWhere(bonuses(),
                      [&](const auto& bonus) { return bonus.spiritLv > level && bonus.spiritLv <= highestLevel; });
}
