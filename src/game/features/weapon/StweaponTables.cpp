/*
 * Loads the seven tables for immortal weapons and answers lookups in them. Each parseData() reads
 * its rows column by column and files them under a key taken from the row: a single number for
 * five tables, a pair for upgrades and a triple for polish limits. The getTemplate() functions ask
 * by that key, while getByCaAttLv() searches by level range. Lookups find nothing until the
 * matching parseData() has run.
 */
#include "game/features/weapon/StweaponTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"

namespace {

// Weapons are shared objects, unlike the plain rows below, so all callers of getTemplate() for one
// id get the same object and see changes made to it.
PerGame<Table<int, Ref<StweaponTemplateInfo>>> weapons;
PerGame<Table<int, StWeaponMallTemplateInfo>> shop;
PerGame<Table<std::pair<int, int>, StWeaponUpgradeInfo>> upgrades;
PerGame<Table<int, StweaponPolishInfo>> polishCosts;
PerGame<Table<std::tuple<int, int, int>, StweaponPolishMaxInfo>> polishLimits;
PerGame<Table<int, StweaponDefaultAttrInfo>> placeBonuses;
PerGame<Table<int, StWeaponAdditionInfo>> additions;

} // namespace

void StweaponTemplateInfo::parseData(ByteReader& row)
{
    // The calls follow the column order of the table. Flags such as canLock are read with i8() and
    // numbers with i32(); a wrong width or a skipped column would shift all that follows.
    setTemplateId(row.i32());
    name = row.text();
    setPicPath(std::to_string(row.i32()));
    setIconPath(std::to_string(row.i32()));
    description = row.text();
    categoryId = row.i32();
    sub_category_id = row.i32();
    quality = row.i32();
    item_leve = row.i32();
    needLevel = row.i32();
    needSex = row.i32();
    needCareer = row.i32();
    maxCount = row.i32();
    sellCopper = row.i32();
    canLock = row.i8();
    canUpgrade = row.i8();
    canDestory = row.i8();
    canSell = row.i8();
    canTrade = row.i8();
    basePros = RandomProps::read(row.text());
    script = row.text();
    god_stone = row.i32();
}

void StweaponTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto weapon = create<StweaponTemplateInfo>();
        weapon->parseData(row);
        weapons->add(weapon->templateId(), weapon);
    });
}

const Table<int, Ref<StweaponTemplateInfo>>& StweaponTemplateList::list()
{
    return weapons();
}

StweaponTemplateInfo* StweaponTemplateList::getTemplate(int templateId)
{
    return rowAt(weapons(), templateId);
}

// --- Shop ---

void StWeaponMallTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        StWeaponMallTemplateInfo goods;
        goods.uniqueId = row.i32();
        goods.itemID = row.i32();
        goods.cost = row.i32();
        // Two needs share one column: when inner() yields "3,5", needTemple is 3 and needFloor is
        // 5.
        const Texts needs = split(inner(row.text()), ",");
        goods.needTemple = intAt(needs, 0);
        goods.needFloor = intAt(needs, 1);
        goods.description = row.text();
        shop->add(goods.uniqueId, goods);
    });
}

const Table<int, StWeaponMallTemplateInfo>& StWeaponMallTemplateList::list()
{
    return shop();
}

const StWeaponMallTemplateInfo* StWeaponMallTemplateList::getTemplate(int uniqueId)
{
    return shop->find(uniqueId);
}

// --- Upgrading ---

void StWeaponUpgradeList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        StWeaponUpgradeInfo upgrade;
        upgrade.stId = row.i32();
        upgrade.costVerson = row.i32();
        upgrade.newStId = row.i32();
        upgrade.needSt = row.i32();
        upgrade.canUpgrade = row.i8();
        upgrade.maxId = row.i32();
        // "4,120|8,900"
        for (const auto& pair : splitTrimmed(row.text(), "|")) {
            const Texts parts = split(pair, ",");
            // The example above sets entry 4 to 120 and entry 8 to 900. A property named twice
            // keeps its later value.
            upgrade.maxProps.vals[intAt(parts, 0)] = intAt(parts, 1);
        }
        // One weapon can have several upgrades that differ in costVerson, so that number is part
        // of the key. With stId alone they would collide.
        upgrades->add({upgrade.stId, upgrade.costVerson}, upgrade);
    });
}

const Table<std::pair<int, int>, StWeaponUpgradeInfo>& StWeaponUpgradeList::list()
{
    return upgrades();
}

const StWeaponUpgradeInfo* StWeaponUpgradeList::getTemplate(int stId)
{
    // Looks up the upgrade with costVerson 1 only. Others can be reached through list().
    return upgrades->find({stId, 1});
}

// --- Polishing ---

void StweaponPolishList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        StweaponPolishInfo polish;
        polish.level = row.i32();
        polish.cost = row.i32();
        polishCosts->add(polish.level, polish);
    });
}

const Table<int, StweaponPolishInfo>& StweaponPolishList::list()
{
    return polishCosts();
}

const StweaponPolishInfo* StweaponPolishList::getTemplate(int level)
{
    return polishCosts->find(level);
}

void StweaponPolishMaxList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        StweaponPolishMaxInfo limit;
        limit.categoryId = row.i32();
        limit.att = row.i32();
        limit.minLv = row.i32();
        limit.maxLv = row.i32();
        limit.minValue = row.i32();
        limit.maxValue = row.i32();
        // The key leaves out maxLv, so two rows that start at the same level for one category and
        // attribute would clash.
        polishLimits->add({limit.categoryId, limit.att, limit.minLv}, limit);
    });
}

const Table<std::tuple<int, int, int>, StweaponPolishMaxInfo>& StweaponPolishMaxList::list()
{
    return polishLimits();
}

const StweaponPolishMaxInfo* StweaponPolishMaxList::getByCaAttLv(int category, int att, int level)
{
    // The level may lie above the minLv in the key, so the rows are searched instead. Both ends
    // count: a row for levels 10 to 19 serves 10, 15 and 19 but not 20. If ranges overlap, the
    // first match in the table's order wins.
    return firstWhere(polishLimits(), [&](const auto& limit) {
        return limit.categoryId == category && limit.att == att && limit.minLv <= level && level <= limit.maxLv;
    });
}

// --- Bonuses ---

void StweaponDefaultAttrList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        StweaponDefaultAttrInfo bonus;
        bonus.place = row.i8();
        // The attribute is read with i8() here but with i32() in the polish limits, so the reads
        // of one table can't be copied to the other.
        bonus.att = row.i8();
        bonus.value = row.i32();
        // A place has one bonus, since the attribute isn't part of the key.
        placeBonuses->add(bonus.place, bonus);
    });
}

const Table<int, StweaponDefaultAttrInfo>& StweaponDefaultAttrList::list()
{
    return placeBonuses();
}

const StweaponDefaultAttrInfo* StweaponDefaultAttrList::getTemplate(int place)
{
    return placeBonuses->find(place);
}

void StWeaponAdditionList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        StWeaponAdditionInfo addition;
        addition.id = row.i32();
        // This column has the same text format as the basePros of a weapon, so a change to
        // RandomProps::read() affects both tables.
        addition.randomPros = RandomProps::read(row.text());
        addition.descript = row.text();
        additions->add(addition.id, addition);
    });
}

const Table<int, StWeaponAdditionInfo>& StWeaponAdditionList::list()
{
    return additions();
}

const StWeaponAdditionInfo* StWeaponAdditionList::getTemplate(int id)
{
    return additions->find(id);
}
