/*
 * Fills the guild's level, building, shop and skill tables from a ByteReader and answers look-ups
 * in them. Each setup hands readTable a function for one row, whose reads stand in the order of
 * the fields in the data, so they can't be reordered. Levels and shop goods have one key, while
 * buildings and skills go through addLevel and findLevel, which keep a table of levels under each
 * id.
 */
#include "game/features/guild/ClubTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/lists.h"

namespace {

template <class Row> using ByIdAndLevel = Table<int, Table<int, Row>>;

template <class Row> void addLevel(ByIdAndLevel<Row>& table, int id, int level, const Row& row)
{
    // The inner table has to exist before a row goes in, as the result of find is used without a
    // check.
    table.addNew(id, {});
    table.find(id)->add(level, row);
}

// Either step may miss: an unknown id ends here with nullptr, and a known id without that level
// gets it from rowAt.
template <class Row> auto findLevel(const ByIdAndLevel<Row>& table, int id, int level)
{
    const auto* levels = table.find(id);
    return levels ? rowAt(*levels, level) : nullptr;
}

PerGame<Table<int, ClubTemplateInfo>> guildLevels;
PerGame<ByIdAndLevel<ClubBuildingTemplateInfo>> buildings;
PerGame<Table<int64_t, Ref<ClubShopTemplateInfo>>> shop;
PerGame<ByIdAndLevel<Ref<ClubSkillTemplateInfo>>> skills;

} // namespace

// --- Levels ---

void ClubTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        ClubTemplateInfo info;
        info.level = row.i32();
        info.maxMembersNum = row.i32();
        info.repairFee = row.i32();
        guildLevels->add(info.level, info);
    });
}

const Table<int, ClubTemplateInfo>& ClubTemplateList::dict()
{
    return guildLevels();
}

const ClubTemplateInfo* ClubTemplateList::getClubProp(int level)
{
    return guildLevels->find(level);
}

// --- Buildings ---

void ClubBuildingTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        ClubBuildingTemplateInfo building;
        building.buildingID = row.i32();
        building.level = row.i32();
        building.levelUpCost = row.i32();
        building.levelUpCD = row.i32();
        addLevel(buildings(), building.buildingID, building.level, building);
    });
}

const ByIdAndLevel<ClubBuildingTemplateInfo>& ClubBuildingTemplateList::dict()
{
    return buildings();
}

const ClubBuildingTemplateInfo* ClubBuildingTemplateList::getBuildingProp(int buildingID, int level)
{
    return findLevel(buildings(), buildingID, level);
}

// --- Shop ---

void ClubShopTemplateInfo::setHasBuyNum(int count)
{
    // Emits only when the number differs, so setting 0 on goods that stand at 0 stays silent.
    if (changed(hasBuyNum_, count)) emit(HAS_BUY_NUM_CHANGE);
}

void ClubShopTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        // The number bought isn't part of the row; it starts at 0 in a new object.
        const auto goods = create<ClubShopTemplateInfo>();
        goods->mallID = tableNumber(row);
        goods->itemTemplateID = tableNumber(row);
        goods->price = row.i32();
        goods->needLevel = row.i32();
        goods->index = row.i32();
        goods->exchangeMaxNum = row.i32();
        shop->add(goods->mallID, goods);
    });
}

const Table<int64_t, Ref<ClubShopTemplateInfo>>& ClubShopTemplateList::dict()
{
    return shop();
}

ClubShopTemplateInfo* ClubShopTemplateList::getMallProp(int64_t mallID)
{
    // find would give a pointer to the stored Ref, so rowAt is used to get at the goods
    // themselves.
    return rowAt(shop(), mallID);
}

void ClubShopTemplateList::clearBuyTime()
{
    // Goes through the setter so that goods with a number other than 0 announce the change.
    for (const auto& [id, goods] : shop()) goods->setHasBuyNum(0);
}

// --- Skills ---

void ClubSkillTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto skill = create<ClubSkillTemplateInfo>();
        skill->skillID = row.i32();
        skill->level = row.i32();
        skill->effectValue = row.i32();
        skill->levelUpCost = row.i32();
        skill->learnCost = row.i32();
        addLevel(skills(), skill->skillID, skill->level, skill);
    });
}

const ByIdAndLevel<Ref<ClubSkillTemplateInfo>>& ClubSkillTemplateList::dict()
{
    return skills();
}

ClubSkillTemplateInfo* ClubSkillTemplateList::getSkillProp(int skillID, int level)
{
    return findLevel(skills(), skillID, level);
}
