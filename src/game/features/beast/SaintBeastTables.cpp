/*
 * Loads the tables of the beasts' growth and answers lookups in them. The loaders read a row's
 * columns in the order of the file and store the row under a key, or in a list for the level
 * bonuses. The lookups return pointers to the stored rows, or nullptr when nothing matches, so
 * callers have to check. Most are plain key lookups, but the bloodline functions also depend on
 * the order in which a beast's rows follow each other. The loader of the awakening table resolves
 * its bonuses at once and so needs the item and drop tables to be loaded before it.
 */
#include "game/features/beast/SaintBeastTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/beast/EnumSaintBeast.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "runtime/base/lists.h"

namespace {

// These keys begin with the beast's id.
using Key = std::pair<int, int>;
using FineKey = std::tuple<int, int, int>;

PerGame<Table<Key, SaintBeastUpgradeTemplateInfo>> steps;
PerGame<Table<Key, SaintBeastGrowthTemplateInfo>> levels;
PerGame<RowList<SaintBeastGrowthAdditionTemplateInfo>> levelBonuses; // sorted by level
PerGame<Table<Key, SaintBeastQualTemplateInfo>> aptitudes;
PerGame<Table<FineKey, SaintBeastBloodLevelTemplateInfo>> bloodLevels;
PerGame<Table<Key, SaintBeastBloodUpgradeTemplateInfo>> bloodSteps;
PerGame<Table<FineKey, SaintBeastAwakeTemplateInfo>> awakening;
// Filled from the same rows as `awakening`, with one array per beast.
PerGame<Table<int, SaintBeastAwakeTemplateList::Bonuses>> awakeBonuses;
PerGame<Table<int, SaintBeastSuitTemplateInfo>> suits;

} // namespace

// --- Steps, levels and aptitude ---

void SaintBeastUpgradeTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastUpgradeTemplateInfo step;
        // The step comes before the id in the file, although the key below has the id first.
        // Swapping these reads would file rows under the wrong beast.
        step.step = row.i32();
        step.id = row.i32();
        step.name = row.text();
        step.sucessRate = tablePercent(row);
        step.attribute = row.text();
        step.randomPros = RandomProps::read(step.attribute);
        step.maxGrowthLevel = row.i32();
        step.maxQuality = row.i32();
        // The file holds a number here, which is kept as text: 12 becomes "12".
        step.picPath = std::to_string(row.i32());
        step.needNum = row.i32();
        step.copper = row.i32();
        steps->addNew({step.id, step.step}, step);
    });
}

const SaintBeastUpgradeTemplateInfo* SaintBeastUpgradeTemplateList::getInfoByIdAndStep(int id, int step)
{
    return steps->find({id, step});
}

void SaintBeastGrowthTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastGrowthTemplateInfo level;
        level.level = row.i32();
        level.id = row.i32();
        level.needNum = row.i32();
        level.maxValue = row.i32();
        level.randomPros = RandomProps::read(row.text());
        levels->addNew({level.id, level.level}, level);
    });
}

const SaintBeastGrowthTemplateInfo* SaintBeastGrowthTemplateList::getInfoByIdAndLevel(int id, int level)
{
    return levels->find({id, level});
}

void SaintBeastGrowthAdditionTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastGrowthAdditionTemplateInfo bonus;
        bonus.id = row.i32();
        bonus.beastId = row.i32();
        bonus.name = row.text();
        bonus.level = row.i32();
        bonus.randomPros = RandomProps::read(row.text());
        levelBonuses->add(std::move(bonus));
    });
    // Sorting once after the last row lets the lookups below return ascending levels without
    // sorting again.
    sortBy(levelBonuses(), asc(&SaintBeastGrowthAdditionTemplateInfo::level));
}

SaintBeastGrowthAdditionTemplateList::Rows SaintBeastGrowthAdditionTemplateList::getInfoByBeastId(int beastId)
{
    // The largest int as the limit lets every level pass the `<=` test.
    return getInfoByBeastIdAndLevel(beastId, std::numeric_limits<int>::max());
}

SaintBeastGrowthAdditionTemplateList::Rows SaintBeastGrowthAdditionTemplateList::getInfoByBeastIdAndLevel(int beastId,
                                                                                                          int level)
{
    // With bonuses at levels 10, 20 and 30, a beast of level 25 gets those of 10 and 20. The order
    // of the list is kept, so the last one returned is the one in force.
    return rowsWhere(levelBonuses(),
                     [&](const auto& bonus) { return bonus.beastId == beastId && bonus.level <= level; });
}

void SaintBeastQualTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastQualTemplateInfo aptitude;
        aptitude.aptitude = row.i32();
        aptitude.id = row.i32();
        aptitude.needNum = row.i32();
        aptitude.transShare = row.i32();
        aptitude.sucessRate = tablePercent(row);
        aptitudes->addNew({aptitude.id, aptitude.aptitude}, aptitude);
    });
}

const SaintBeastQualTemplateInfo* SaintBeastQualTemplateList::getInfoByIdAndLevel(int id, int aptitude)
{
    return aptitudes->find({id, aptitude});
}

// --- Bloodline ---

void SaintBeastBloodLevelTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastBloodLevelTemplateInfo level;
        level.id = row.i32();
        level.step = row.i32();
        level.level = row.i32();
        level.needExp = row.i32();
        level.randomPros = RandomProps::read(row.text());
        level.name = row.text();
        // Levels are numbered within a step, so the key needs the step as well.
        bloodLevels->addNew({level.id, level.step, level.level}, level);
    });
}

const SaintBeastBloodLevelTemplateInfo* SaintBeastBloodLevelTemplateList::getTemplate(int id, int step, int level)
{
    return bloodLevels->find({id, step, level});
}

// Walks the rows up to the wanted level and remembers the beast's latest row on the way. This
// relies on a beast's rows coming in ascending order of step and level. Say step 1 has level 1
// with needExp 100 and level 2 with needExp 250. At level 2, an `exp` of 250 returns level 2, and
// 200 returns level 1. At level 1, an `exp` of 50 returns nullptr, as no row comes before it.
const SaintBeastBloodLevelTemplateInfo* SaintBeastBloodLevelTemplateList::getReachedTemplate(int id, int step,
                                                                                             int level, int exp)
{
    const SaintBeastBloodLevelTemplateInfo* before = nullptr;
    for (const auto& [key, row] : bloodLevels()) {
        if (key == FineKey{id, step, level}) return exp >= row.needExp ? &row : before;
        // Without the test of the id, the first level of one beast could fall back to the last row
        // of another.
        if (row.id == id) before = &row;
    }
    // The level isn't in the table. The row remembered last is not returned in this case.
    return nullptr;
}

const SaintBeastBloodLevelTemplateInfo* SaintBeastBloodLevelTemplateList::getMaxTemplate(int id)
{
    // Takes the beast's last row in table order, which is its highest only while steps and levels
    // ascend.
    return lastWhere(bloodLevels(), [&](const auto& row) { return row.id == id; });
}

void SaintBeastBloodUpgradeTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastBloodUpgradeTemplateInfo step;
        step.id = row.i32();
        step.step = row.i32();
        step.truthLevel = row.i32();
        step.truthValue = row.i32();
        step.level = row.i32();
        step.randomPros = RandomProps::read(row.text());
        bloodSteps->addNew({step.id, step.step}, step);
    });
}

const SaintBeastBloodUpgradeTemplateInfo* SaintBeastBloodUpgradeTemplateList::getTemplate(int id, int step)
{
    return bloodSteps->find({id, step});
}

std::vector<const SaintBeastBloodUpgradeTemplateInfo*>
SaintBeastBloodUpgradeTemplateList::getReachedTemplates(int id, int step, int level, int exp)
{
    const auto* last = SaintBeastBloodLevelTemplateList::getMaxTemplate(id);
    // A beast without level rows never counts as complete. If the last row has level 10 and
    // needExp 900, a beast at step 5 and level 10 gets steps up to 5 with an `exp` of 900, but
    // only those below 5 with 899.
    const bool complete = last && level >= last->level && exp >= last->needExp;
    return rowsWhere(bloodSteps(), [&](const auto& row) {
        return row.id == id && (row.step < step || (row.step == step && complete));
    });
}

// --- Awakening ---

void SaintBeastAwakeTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastAwakeTemplateInfo point;
        point.level = row.i32();
        point.value = row.i32();
        point.beastId = row.i32();
        point.name = row.text();
        point.attributeOrigin = row.text();
        point.attributesList = NormalAttributeInfo::parse(point.attributeOrigin);
        point.nextLevel = row.i32();
        point.nextValue = row.i32();
        point.materialNum = row.i32();
        point.bonusId = row.i32();
        // The pointer is looked up once and kept, so the items have to be loaded before this
        // table. The same id is looked up among the drops below.
        point.bonusInfo = ItemTemplateList::getTemplate(point.bonusId);
        point.rateStatic = tablePercent(row);
        awakening->add({point.beastId, point.level, point.value}, point);

        // The bonus of a level stands in the row of the last point before the level is full.
        awakeBonuses->addNew(point.beastId, {});
        // The entry is created with the beast's first row and left alone by later ones, so bonuses
        // already found survive. With MAX_VALUE at 20, the row with value 19 supplies the bonus:
        // level 2, value 19 fills slot 2. The check of the level keeps the index within slots 0 to
        // 4.
        if (point.value == MAX_VALUE - 1 && point.level >= 0 && point.level <= MAX_LEVEL)
            (*awakeBonuses->find(point.beastId))[point.level] = DropTemplateList::getTemplate(point.bonusId);
    });
}

const SaintBeastAwakeTemplateInfo* SaintBeastAwakeTemplateList::getAwakeInfo(int beastId, int awakeLevel,
                                                                             int awakeValue)
{
    return awakening->find({beastId, awakeLevel, awakeValue});
}

const SaintBeastAwakeTemplateInfo* SaintBeastAwakeTemplateList::getNextAwakeInfo(int beastId, int awakeLevel,
                                                                                 int awakeValue)
{
    // The successor comes from the row itself and not from adding 1 to the value, so the table
    // decides where a full level leads. The result is nullptr if either point is missing.
    const auto* point = getAwakeInfo(beastId, awakeLevel, awakeValue);
    return point ? getAwakeInfo(beastId, point->nextLevel, point->nextValue) : nullptr;
}

ItemTemplateInfo* SaintBeastAwakeTemplateList::getMaterialInfo(int beastId)
{
    using EnumSaintBeast::SAINT_MATERIALS;
    // Beast ids start at 1 and the array at 0, so beast 1 has the material at index 0.
    if (beastId < 1 || beastId > std::ssize(SAINT_MATERIALS)) return nullptr;
    return ItemTemplateList::getTemplate(SAINT_MATERIALS[beastId - 1]);
}

const SaintBeastAwakeTemplateList::Bonuses* SaintBeastAwakeTemplateList::getBonusList(int beastId)
{
    // A beast without rows gives nullptr, while a known beast gives an array whose slots may be
    // nullptr.
    return awakeBonuses->find(beastId);
}

std::string SaintBeastAwakeTemplateList::getInvalidName(int beastId)
{
    // The beast's id is the index as it stands, without the shift by 1 that getMaterialInfo makes,
    // so the first text belongs to id 0.
    return textAt(split(LanguageManager::getWord("tarne.SaintBeast.awake.availableLevel"), ","), beastId);
}

void SaintBeastSuitTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastSuitTemplateInfo suit;
        suit.id = row.i32();
        suit.wakeLevel = row.i32();
        suit.name = row.text();
        suit.attributeTemplate = row.text();
        suit.attributesList = NormalAttributeInfo::parse(suit.attributeTemplate);
        // The key is the level of awakening and not the suit's own id, which is why getSuit takes
        // a level.
        suits->add(suit.wakeLevel, suit);
    });
}

const SaintBeastSuitTemplateInfo* SaintBeastSuitTemplateList::getSuit(int suitLevel)
{
    return suits->find(suitLevel);
}

int SaintBeastSuitTemplateList::levelMax()
{
    // This is the highest level that has a suit, not the number of suits.
    return highestKey(suits());
}
