/*
 * Loads the tables of gem suits and gem melting, and works out how far worn gems reach the suits.
 * Each setup reads its rows in column order into a table of its own, and the getters find nothing
 * until it has run. Both kinds of suit start from gemLevels, which flattens the equipment to a
 * list of levels. Ordinary suits are then walked by id up to the first one not reached, while all
 * trinket suits are tried by gem level.
 */
#include "game/features/equip/GemTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/types/CategoryType.h"
#include "runtime/base/lists.h"

namespace {

enum class Pieces { ordinary, trinkets };

// Gives one entry for each gem, so two gems of level 4 give 4 twice, which the counts rely on.
// Empty slots are skipped.
std::vector<int> gemLevels(const ItemList& equipList, Pieces pieces)
{
    std::vector<int> levels;
    for (const auto& equip : equipList) {
        if (!equip || (equip->place >= CategoryType::EQUIP_PLACE_RING) != (pieces == Pieces::trinkets)) continue;
        for (const auto* gem : equip->gems()) levels.push_back(gem->item_leve);
    }
    return levels;
}

// An entry without its third field, the sign, has the value 0 here.
RandomProps suitAttributes(std::string_view text)
{
    RandomProps props;
    for (const auto& run : braceRuns(text)) {
        const Texts fields = split(run, ",");
        // Field 0 is the index and field 1 the value: the run 3,20,1 sets vals[3] to 20, while
        // 3,20 sets it to 0.
        props.vals[intAt(fields, 0)] = fields.size() > 2 ? intAt(fields, 1) : 0;
    }
    return props;
}

// Reads the columns that both kinds of recipe begin with, and leaves the reader at the fifth,
// where GemForgeTemplateList::setup goes on.
void readMelting(GemReForgeTemplateInfo& recipe, ByteReader& row)
{
    recipe.orgGemId = row.i32();
    recipe.desGmeId = row.i32();
    recipe.meterials = MaterialNeed::parse(row.text());
    recipe.copper = row.i32();
}

PerGame<Table<int, GemAdditionInfo>> gemSuits;
// The keys of gemSuits. One row fills both, so each id here has a template, and getListByEquip
// needn't check for null.
PerGame<std::vector<int>> gemSuitIds;
} // namespace

void GemAdditionList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemAdditionInfo suit;
        suit.id = row.i32();
        suit.num = row.i32();
        suit.gemLv = row.i32();
        suit.randomPros = suitAttributes(row.text());
        gemSuitIds->push_back(suit.id);
        gemSuits->add(suit.id, suit);
    });
    // getListByEquip stops at the first suit that isn't reached, so the ids have to ascend
    // whatever the order of the rows.
    std::ranges::sort(gemSuitIds());
}

const Table<int, GemAdditionInfo>& GemAdditionList::list()
{
    return gemSuits();
}

const GemAdditionInfo* GemAdditionList::getTemplate(int id)
{
    return gemSuits->find(id);
}

const std::vector<int>& GemAdditionList::idList()
{
    return gemSuitIds();
}

// Say suit 1 needs 6 gems of level 1 and suit 2 needs 6 of level 2. The levels 1, 1, 2, 2, 2, 3
// then give current 1 with 6 and next 2 with 4.
GemSuitState GemAdditionList::getListByEquip(const ItemList& equipList)
{
    const auto levels = gemLevels(equipList, Pieces::ordinary);
    GemSuitState state;
    bool first = true;
    for (const int id : gemSuitIds()) {
        const auto& suit = *getTemplate(id);
        const auto count = std::ranges::count_if(levels, [&](int level) { return level >= suit.gemLv; });
        const bool reached = count >= suit.num;
        // Skipped just for a first suit that is reached, so that a lone suit leaves `next` at 0. A
        // later suit that is reached is entered as well, and stays if it is the last; otherwise
        // the following round overwrites it.
        if (!reached || !first) {
            state.next = id;
            state.nextCount = reached ? suit.num : static_cast<int>(count);
        }
        if (!reached) break;
        state.current = id;
        state.currentCount = suit.num;
        first = false;
    }
    return state;
}

namespace {
PerGame<Table<int, TrinketGemSuitTemplate>> trinketSuits;
}

void TrinketGemSuitTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        TrinketGemSuitTemplate suit;
        suit.id = row.i32();
        suit.gemAmount = row.i32();
        suit.gemLv = row.i32();
        suit.attributesList = NormalAttributeInfo::parse(row.text());
        // The key is the gem level and not the id, as getActiveInfo compares keys with the levels
        // of gems.
        trinketSuits->add(suit.gemLv, suit);
    });
}

const TrinketGemSuitTemplate* TrinketGemSuitTemplateList::getInfoByGemLevel(int level)
{
    return trinketSuits->find(level);
}

const TrinketGemSuitTemplate* TrinketGemSuitTemplateList::firstSuitInfo()
{
    return trinketSuits->size() == 0 ? nullptr : &trinketSuits->begin()->second;
}

const TrinketGemSuitTemplate* TrinketGemSuitTemplateList::lastSuitInfo()
{
    return trinketSuits->size() == 0 ? nullptr : &std::prev(trinketSuits->end())->second;
}

// With suits at the levels 1, 2 and 3 that need 2 gems each, the gem levels 1, 1, 2 give current 1
// with 3 and next 2 with 1.
GemSuitState TrinketGemSuitTemplateList::getActiveInfo(const ItemList* equipList)
{
    if (!equipList || trinketSuits->size() == 0) return {};
    // A gem counts for the suit of its level and for all lower ones; for none when its own level has no suit.
    const auto levels = gemLevels(*equipList, Pieces::trinkets);
    const auto countFor = [&](int suitLevel) {
        return static_cast<int>(
            std::ranges::count_if(levels, [&](int level) { return level >= suitLevel && trinketSuits->find(level); }));
    };

    auto active = trinketSuits->begin();
    // Doesn't stop at a suit that isn't reached, so the highest one reached wins even if a lower
    // one needs more gems than there are. At least one gem is demanded, or a suit with the amount
    // 0 would become active without gems.
    for (auto suit = std::next(active); suit != trinketSuits->end(); ++suit)
        if (countFor(suit->first) >= std::max(suit->second.gemAmount, 1)) active = suit;
    GemSuitState state{.current = active->first, .currentCount = countFor(active->first)};
    // The amount is tested again for the lowest suit, which is active by default; any other has
    // passed the test in the loop.
    if (const auto next = std::next(active);
        next != trinketSuits->end() && state.currentCount >= active->second.gemAmount) {
        state.next = next->first;
        state.nextCount = countFor(next->first);
    }
    return state;
}

namespace {
PerGame<RowList<GemMixSuiteAddtionTemplateInfo>> mixedSuits;
}

void GemMixSuiteAddtionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemMixSuiteAddtionTemplateInfo suit;
        suit.level = row.i32();
        suit.attrs = NormalAttributeInfo::parse(row.text());
        mixedSuits->add(suit);
    });
    sortBy(mixedSuits(), asc(&GemMixSuiteAddtionTemplateInfo::level));
}

const RowList<GemMixSuiteAddtionTemplateInfo>& GemMixSuiteAddtionTemplateList::list()
{
    return mixedSuits();
}

const GemMixSuiteAddtionTemplateInfo* GemMixSuiteAddtionTemplateList::getTemplate(int level)
{
    return mixedSuits->first(&GemMixSuiteAddtionTemplateInfo::level, level);
}

namespace {
PerGame<Table<int, GemReForgeTemplateInfo>> reforgeRecipes;
}

void GemReForgeTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemReForgeTemplateInfo recipe;
        readMelting(recipe, row);
        sortBy(recipe.meterials, asc(&MaterialNeed::meterial));
        reforgeRecipes->add(recipe.orgGemId, recipe);
    });
}

const GemReForgeTemplateInfo* GemReForgeTemplateList::getTemplate(int orgGemId)
{
    return reforgeRecipes->find(orgGemId);
}

namespace {
PerGame<Table<int, GemForgeTemplateInfo>> forgeRecipes;
}

void GemForgeTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemForgeTemplateInfo recipe;
        readMelting(recipe, row);
        recipe.maxForgeLevel = row.i32();
        forgeRecipes->add(recipe.orgGemId, recipe);
    });
}

const GemForgeTemplateInfo* GemForgeTemplateList::getTemplate(int orgGemId)
{
    return forgeRecipes->find(orgGemId);
}
