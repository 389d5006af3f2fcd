#include "game/features/equip/GemTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/types/CategoryType.h"
#include "runtime/base/lists.h"

namespace {

enum class Pieces { ordinary, trinkets };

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
        props.vals[intAt(fields, 0)] = fields.size() > 2 ? intAt(fields, 1) : 0;
    }
    return props;
}

void readMelting(GemReForgeTemplateInfo& recipe, ByteReader& row)
{
    recipe.orgGemId = row.i32();
    recipe.desGmeId = row.i32();
    recipe.meterials = MaterialNeed::parse(row.text());
    recipe.copper = row.i32();
}

} // namespace

namespace GemAdditionList {

namespace {
PerGame<Table<int, GemAdditionInfo>> suits;
PerGame<std::vector<int>> ids;
} // namespace

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemAdditionInfo suit;
        suit.id = row.i32();
        suit.num = row.i32();
        suit.gemLv = row.i32();
        suit.randomPros = suitAttributes(row.text());
        ids->push_back(suit.id);
        suits->add(suit.id, suit);
    });
    std::ranges::sort(ids());
}

const Table<int, GemAdditionInfo>& list()
{
    return suits();
}

const GemAdditionInfo* getTemplate(int id)
{
    return suits->find(id);
}

const std::vector<int>& idList()
{
    return ids();
}

GemSuitState getListByEquip(const ItemList& equipList)
{
    const auto levels = gemLevels(equipList, Pieces::ordinary);
    GemSuitState state;
    bool first = true;
    for (const int id : ids()) {
        const auto& suit = *getTemplate(id);
        const auto count = std::ranges::count_if(levels, [&](int level) { return level >= suit.gemLv; });
        const bool reached = count >= suit.num;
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

} // namespace GemAdditionList

namespace TrinketGemSuitTemplateList {

namespace {
PerGame<Table<int, TrinketGemSuitTemplate>> suits;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        TrinketGemSuitTemplate suit;
        suit.id = row.i32();
        suit.gemAmount = row.i32();
        suit.gemLv = row.i32();
        suit.attributesList = NormalAttributeInfo::parse(row.text());
        suits->add(suit.gemLv, suit);
    });
}

const TrinketGemSuitTemplate* getInfoByGemLevel(int level)
{
    return suits->find(level);
}

const TrinketGemSuitTemplate* firstSuitInfo()
{
    return suits->size() == 0 ? nullptr : &suits->begin()->second;
}

const TrinketGemSuitTemplate* lastSuitInfo()
{
    return suits->size() == 0 ? nullptr : &std::prev(suits->end())->second;
}

GemSuitState getActiveInfo(const ItemList* equipList)
{
    if (!equipList || suits->size() == 0) return {};
    // A gem counts for the suit of its level and for all lower ones; for none when its own level has no suit.
    const auto levels = gemLevels(*equipList, Pieces::trinkets);
    const auto countFor = [&](int suitLevel) {
        return static_cast<int>(
            std::ranges::count_if(levels, [&](int level) { return level >= suitLevel && suits->find(level); }));
    };

    auto active = suits->begin();
    for (auto suit = std::next(active); suit != suits->end(); ++suit)
        if (countFor(suit->first) >= std::max(suit->second.gemAmount, 1)) active = suit;
    GemSuitState state{.current = active->first, .currentCount = countFor(active->first)};
    if (const auto next = std::next(active); next != suits->end() && state.currentCount >= active->second.gemAmount) {
        state.next = next->first;
        state.nextCount = countFor(next->first);
    }
    return state;
}

} // namespace TrinketGemSuitTemplateList

namespace GemMixSuiteAddtionTemplateList {

namespace {
PerGame<RowList<GemMixSuiteAddtionTemplateInfo>> suits;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemMixSuiteAddtionTemplateInfo suit;
        suit.level = row.i32();
        suit.attrs = NormalAttributeInfo::parse(row.text());
        suits->add(suit);
    });
    sortBy(suits(), asc(&GemMixSuiteAddtionTemplateInfo::level));
}

const RowList<GemMixSuiteAddtionTemplateInfo>& list()
{
    return suits();
}

const GemMixSuiteAddtionTemplateInfo* getTemplate(int level)
{
    return suits->first(&GemMixSuiteAddtionTemplateInfo::level, level);
}

} // namespace GemMixSuiteAddtionTemplateList

namespace GemReForgeTemplateList {

namespace {
PerGame<Table<int, GemReForgeTemplateInfo>> recipes;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemReForgeTemplateInfo recipe;
        readMelting(recipe, row);
        sortBy(recipe.meterials, asc(&MaterialNeed::meterial));
        recipes->add(recipe.orgGemId, recipe);
    });
}

const GemReForgeTemplateInfo* getTemplate(int orgGemId)
{
    return recipes->find(orgGemId);
}

} // namespace GemReForgeTemplateList

namespace GemForgeTemplateList {

namespace {
PerGame<Table<int, GemForgeTemplateInfo>> recipes;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemForgeTemplateInfo recipe;
        readMelting(recipe, row);
        recipe.maxForgeLevel = row.i32();
        recipes->add(recipe.orgGemId, recipe);
    });
}

const GemForgeTemplateInfo* getTemplate(int orgGemId)
{
    return recipes->find(orgGemId);
}

} // namespace GemForgeTemplateList
