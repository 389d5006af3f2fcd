/*
 * Loads the tables of several seasonal activities and answers lookups in them. Each loading
 * function reads its rows column by column, in the order in which the file has them, and adds them
 * to one store shared by all activities. The lookups return pointers or references into that
 * store, and give nullptr or an empty list when nothing fits, so a table must be loaded before it
 * is asked. The rows have little logic of their own; the exceptions are the materials of an
 * exchange, which come in two formats, and the wood, whose lookup falls back to another level.
 */
#include "game/features/reward/events/SeasonTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

// The `Table` members are looked up by a key, and a later row with the same key replaces the
// earlier one. The `RowList` members have no key and are searched by comparing fields, so several
// rows may agree in them.
struct Season {
    Table<int, CountDownAwardTemplateInfo> online;
    Table<int, MotherFetchInfo> exchanges;
    RowList<BreakEggTemplateInfo> eggs;
    RowList<FishAwardTemplateInfo> catches;
    RowList<FishScoreAwardTemplateInfo> fishScores;
    Table<int, BlessTreeExpTemplate> tree;
    RowList<PickWoodTemplateInfo> wood;
    Table<DonateActivityList::Key, DonateActivityInfo> donations;
};
PerGame<Season> season;

} // namespace

// --- Awards for being online ---

void CountDownAwardTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        CountDownAwardTemplateInfo award;
        award.id = row.i32();
        award.timerId = row.i32();
        award.date = bracedDate(row.text());
        award.dropId = row.i32();
        award.timeName = row.text();
        season->online.add(award.id, award);
    });
}

const CountDownAwardTemplateInfo* CountDownAwardTemplateList::getTemplate(int id)
{
    return season->online.find(id);
}

std::vector<const CountDownAwardTemplateInfo*> CountDownAwardTemplateList::getTemplates(int timerId)
{
    // One timer can have several awards, so the whole table is searched by `timerId`, which isn't
    // its key.
    return rowsWhere(season->online, [&](const auto& award) { return award.timerId == timerId; });
}

// --- Materials of a festival ---

void MotherFetchList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        MotherFetchInfo exchange;
        exchange.bonusId = row.i32();
        exchange.materialType = row.i32();
        // The text and the count are kept aside because their meaning depends on the material
        // type. Both must be read here in any case, or the columns after them would shift.
        const auto materialText = row.text();
        const int materialCount = row.i32();
        exchange.awardId = row.i32();
        exchange.awardNum = row.i32();
        exchange.timeId = row.i32();
        exchange.awardType = row.i32();
        exchange.descript = row.text();

        IntPairs materials;
        // Type 0 has a single material, with its id in the text and its amount in the count
        // column: "501" with 3 gives the id 501 and the number 3. Type 1 has id and amount pairs
        // in the text, and the count column goes unused. With any other type both lists stay
        // empty.
        if (exchange.materialType == 0) materials.emplace_back(toInt(materialText), materialCount);
        if (exchange.materialType == 1) materials = intPairs(materialText);
        for (const auto& [id, count] : materials) {
            // Filled in step, so `materialNums[i]` is the amount of `materialIds[i]`.
            exchange.materialIds.push_back(id);
            exchange.materialNums.push_back(count);
        }
        season->exchanges.add(exchange.bonusId, exchange);
    });
}

const MotherFetchInfo* MotherFetchList::getTemplate(int bonusId)
{
    return season->exchanges.find(bonusId);
}

const Table<int, MotherFetchInfo>& MotherFetchList::list()
{
    return season->exchanges;
}

// --- Eggs ---

void BreakEggTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        BreakEggTemplateInfo egg;
        // Eggs and their drops share this table, and `type` tells them apart. An index alone
        // therefore doesn't identify a row.
        egg.type = row.i32();
        egg.index = row.i32();
        egg.indexDrop = row.i32();
        egg.name = row.text();
        egg.dropId = row.i32();
        egg.price = row.i32();
        egg.maxTimes = row.i32();
        egg.point = row.i32();
        egg.specialKey = row.i32();
        egg.specialKeyCost = row.i32();
        egg.exchangeID = row.i32();
        season->eggs.add(std::move(egg));
    });
}

const BreakEggTemplateInfo* BreakEggTemplateList::getTemplate(int type, int index)
{
    // Returns the first match. That suits eggs, while for drops, where an index may have several
    // rows, `getDrop` returns them all.
    return firstWhere(season->eggs, [&](const auto& row) { return row.type == type && row.index == index; });
}

const BreakEggTemplateInfo* BreakEggTemplateList::getEgg(int index)
{
    return getTemplate(BreakEggTemplateInfo::egg, index);
}

std::vector<const BreakEggTemplateInfo*> BreakEggTemplateList::getDrop(int index)
{
    return rowsWhere(season->eggs,
                     [&](const auto& row) { return row.type == BreakEggTemplateInfo::drop && row.index == index; });
}

// --- Fishing ---

void FishAwardTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        FishAwardTemplateInfo award;
        award.id = row.i32();
        award.moduleID = row.i32();
        award.baitType = row.i32();
        award.minLv = row.i32();
        award.maxLv = row.i32();
        award.dropID = row.i32();
        award.pos = row.i32();
        season->catches.add(award);
    });
}

const RowList<FishAwardTemplateInfo>& FishAwardTemplateList::list()
{
    return season->catches;
}

std::vector<const FishAwardTemplateInfo*> FishAwardTemplateList::getTemplateByBait(int moduleID, int baitType)
{
    auto found = rowsWhere(season->catches, [&](const auto& award) {
        // Rows with a position of 0 or less are left out here, but they remain in `list()`.
        return award.moduleID == moduleID && award.baitType == baitType && award.pos > 0;
    });
    // The position decides the order, whatever the order of the rows in the table.
    sortBy(found, asc(&FishAwardTemplateInfo::pos));
    return found;
}

void FishScoreAwardTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        FishScoreAwardTemplateInfo award;
        award.index = row.i32();
        award.moduleID = row.i32();
        award.score = row.i32();
        award.dropID = row.i32();
        season->fishScores.add(award);
    });
}

const RowList<FishScoreAwardTemplateInfo>& FishScoreAwardTemplateList::list()
{
    return season->fishScores;
}

const FishScoreAwardTemplateInfo* FishScoreAwardTemplateList::getTemplate(int moduleID, int index)
{
    // Compares both fields, since different modules may use the same index.
    return firstWhere(season->fishScores,
                      [&](const auto& award) { return award.moduleID == moduleID && award.index == index; });
}

std::vector<const FishScoreAwardTemplateInfo*> FishScoreAwardTemplateList::getAwards(int moduleID)
{
    // Keeps the order of the table; nothing is sorted by score or index.
    return rowsWhere(season->fishScores, [&](const auto& award) { return award.moduleID == moduleID; });
}

// --- The blessing tree ---

void BlessTreeExpTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        BlessTreeExpTemplate tree;
        tree.level = row.i32();
        tree.exp = row.i32();
        season->tree.add(tree.level, tree);
    });
}

const BlessTreeExpTemplate* BlessTreeExpTemplateList::getTemplate(int level)
{
    // Gives nullptr for a level without a row, such as one above the last, so callers have to
    // check before they read `exp`.
    return season->tree.find(level);
}

// --- Wood ---

void PickWoodTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PickWoodTemplateInfo wood;
        wood.type = row.i32();
        wood.level = row.i32();
        wood.value = row.i32();
        wood.cost = row.i32();
        wood.awardID = row.i32();
        wood.awardCount = row.i32();
        season->wood.add(wood);
    });
}

const RowList<PickWoodTemplateInfo>& PickWoodTemplateList::list()
{
    return season->wood;
}

// Returns the row for exactly this level or, if there is none, the row with the highest level of
// that type. With rows for levels 1, 2 and 3, level 2 gives row 2, while level 5 gives row 3, and
// so does level 0. The result is nullptr when the type has no rows.
const PickWoodTemplateInfo* PickWoodTemplateList::getTemplate(int type, int level)
{
    const PickWoodTemplateInfo* highest = nullptr;
    for (const auto& row : season->wood) {
        if (row.type != type) continue;
        if (row.level == level) return &row;
        // The comparison starts from -1, so that a row of level 0 can become the highest too. Of
        // two rows with the same level the first is kept.
        if (row.level > (highest ? highest->level : -1)) highest = &row;
    }
    return highest;
}

// --- Donations ---

void DonateActivityList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        DonateActivityInfo donation;
        donation.timerId = row.i32();
        donation.type = row.i8();
        donation.index = row.i8();
        donation.awardtype = row.i8();
        donation.upgradeBonus = row.i32();
        donation.rankAward = row.i32();
        donation.donateItemId = row.i32();
        donation.donateAwardId = row.i32();
        // All three parts are needed in the key, because one timer has rows of several types, and
        // a type can have several indexes.
        season->donations.add({donation.timerId, donation.type, donation.index}, donation);
    });
}

const Table<DonateActivityList::Key, DonateActivityInfo>& DonateActivityList::dict()
{
    return season->donations;
}

const DonateActivityInfo* DonateActivityList::getUpgradeValue(int timerId, int level)
{
    // For rows of this type the index column holds the level. The match is exact, so a level
    // without a row gives nullptr and not the nearest lower one.
    return dict().find({timerId, DonateActivityInfo::upgrade, level});
}

const DonateActivityInfo* DonateActivityList::getRankAward(int timerId, int rank)
{
    // Here the index column holds the rank, again matched exactly.
    return dict().find({timerId, DonateActivityInfo::rank, rank});
}

const DonateActivityInfo* DonateActivityList::getMaterialId(int timerId)
{
    // Looks at index 1 only, so a material row under another index isn't found. The result is the
    // whole row, not just an id.
    return dict().find({timerId, DonateActivityInfo::material, 1});
}

const DonateActivityInfo* DonateActivityList::getDonateAwardId(int timerId)
{
    // Uses the fixed index 1 as well, and also returns the whole row or nullptr.
    return dict().find({timerId, DonateActivityInfo::award, 1});
}
