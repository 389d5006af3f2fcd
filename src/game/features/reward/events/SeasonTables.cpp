#include "game/features/reward/events/SeasonTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

struct Tables {
    Table<int, CountDownAwardTemplateInfo> online;
    Table<int, MotherFetchInfo> exchanges;
    RowList<BreakEggTemplateInfo> eggs;
    RowList<FishAwardTemplateInfo> catches;
    RowList<FishScoreAwardTemplateInfo> fishScores;
    Table<int, BlessTreeExpTemplate> tree;
    RowList<PickWoodTemplateInfo> wood;
    Table<DonateActivityList::Key, DonateActivityInfo> donations;
};
PerGame<Tables> tables;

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
        tables->online.add(award.id, award);
    });
}

const CountDownAwardTemplateInfo* CountDownAwardTemplateList::getTemplate(int id)
{
    return tables->online.find(id);
}

std::vector<const CountDownAwardTemplateInfo*> CountDownAwardTemplateList::getTemplates(int timerId)
{
    return rowsWhere(tables->online, [&](const auto& award) { return award.timerId == timerId; });
}

// --- Materials of a festival ---

void MotherFetchList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        MotherFetchInfo exchange;
        exchange.bonusId = row.i32();
        exchange.materialType = row.i32();
        const auto materialText = row.text();
        const int materialCount = row.i32();
        exchange.awardId = row.i32();
        exchange.awardNum = row.i32();
        exchange.timeId = row.i32();
        exchange.awardType = row.i32();
        exchange.descript = row.text();

        IntPairs materials;
        if (exchange.materialType == 0) materials.emplace_back(toInt(materialText), materialCount);
        if (exchange.materialType == 1) materials = intPairs(materialText);
        for (const auto& [id, count] : materials) {
            exchange.materialIds.push_back(id);
            exchange.materialNums.push_back(count);
        }
        tables->exchanges.add(exchange.bonusId, exchange);
    });
}

const MotherFetchInfo* MotherFetchList::getTemplate(int bonusId)
{
    return tables->exchanges.find(bonusId);
}

const Table<int, MotherFetchInfo>& MotherFetchList::list()
{
    return tables->exchanges;
}

// --- Eggs ---

void BreakEggTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        BreakEggTemplateInfo egg;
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
        tables->eggs.add(std::move(egg));
    });
}

const BreakEggTemplateInfo* BreakEggTemplateList::getTemplate(int type, int index)
{
    return firstWhere(tables->eggs, [&](const auto& row) { return row.type == type && row.index == index; });
}

const BreakEggTemplateInfo* BreakEggTemplateList::getEgg(int index)
{
    return getTemplate(BreakEggTemplateInfo::egg, index);
}

std::vector<const BreakEggTemplateInfo*> BreakEggTemplateList::getDrop(int index)
{
    return rowsWhere(tables->eggs,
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
        tables->catches.add(award);
    });
}

const RowList<FishAwardTemplateInfo>& FishAwardTemplateList::list()
{
    return tables->catches;
}

std::vector<const FishAwardTemplateInfo*> FishAwardTemplateList::getTemplateByBait(int moduleID, int baitType)
{
    auto found = rowsWhere(tables->catches, [&](const auto& award) {
        return award.moduleID == moduleID && award.baitType == baitType && award.pos > 0;
    });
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
        tables->fishScores.add(award);
    });
}

const RowList<FishScoreAwardTemplateInfo>& FishScoreAwardTemplateList::list()
{
    return tables->fishScores;
}

const FishScoreAwardTemplateInfo* FishScoreAwardTemplateList::getTemplate(int moduleID, int index)
{
    return firstWhere(tables->fishScores,
                      [&](const auto& award) { return award.moduleID == moduleID && award.index == index; });
}

std::vector<const FishScoreAwardTemplateInfo*> FishScoreAwardTemplateList::getAwards(int moduleID)
{
    return rowsWhere(tables->fishScores, [&](const auto& award) { return award.moduleID == moduleID; });
}

// --- The blessing tree ---

void BlessTreeExpTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        BlessTreeExpTemplate tree;
        tree.level = row.i32();
        tree.exp = row.i32();
        tables->tree.add(tree.level, tree);
    });
}

const BlessTreeExpTemplate* BlessTreeExpTemplateList::getTemplate(int level)
{
    return tables->tree.find(level);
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
        tables->wood.add(wood);
    });
}

const RowList<PickWoodTemplateInfo>& PickWoodTemplateList::list()
{
    return tables->wood;
}

const PickWoodTemplateInfo* PickWoodTemplateList::getTemplate(int type, int level)
{
    const PickWoodTemplateInfo* highest = nullptr;
    for (const auto& row : tables->wood) {
        if (row.type != type) continue;
        if (row.level == level) return &row;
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
        tables->donations.add({donation.timerId, donation.type, donation.index}, donation);
    });
}

const Table<DonateActivityList::Key, DonateActivityInfo>& DonateActivityList::dict()
{
    return tables->donations;
}

const DonateActivityInfo* DonateActivityList::getUpgradeValue(int timerId, int level)
{
    return dict().find({timerId, DonateActivityInfo::upgrade, level});
}

const DonateActivityInfo* DonateActivityList::getRankAward(int timerId, int rank)
{
    return dict().find({timerId, DonateActivityInfo::rank, rank});
}

const DonateActivityInfo* DonateActivityList::getMaterialId(int timerId)
{
    return dict().find({timerId, DonateActivityInfo::material, 1});
}

const DonateActivityInfo* DonateActivityList::getDonateAwardId(int timerId)
{
    return dict().find({timerId, DonateActivityInfo::award, 1});
}
