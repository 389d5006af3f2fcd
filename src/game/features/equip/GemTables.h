#pragma once

#include "game/features/equip/StrengthenTables.h"
#include "game/features/item/ItemInfo.h"

// Suits of worn gems, and what gems are melted into. In keyed tables the later of two rows with one key counts.

// How far somebody's gems reach the suits of one kind. `current` and `next` are the ids of ordinary suits, but the gem
// levels of trinket suits.
struct GemSuitState {
    int current = 0;
    int currentCount = 0;
    int next = 0;
    int nextCount = 0;

    bool operator==(const GemSuitState&) const = default;
};

// A suit of the gems in the places 0 to 5.
struct GemAdditionInfo {
    int id = 0;
    int num = 0;   // gems needed
    int gemLv = 0; // the lowest level that counts
    RandomProps randomPros;
};

namespace GemAdditionList {

void setup(ByteReader& in);
const Table<int, GemAdditionInfo>& list();
// The ids in ascending order. An id with two rows stands twice.
const std::vector<int>& idList();
const GemAdditionInfo* getTemplate(int id);
// Returns the last suit reached, with the number of gems that it needs, and the first suit not reached, with the number
// of gems that already fit. When all suits are reached, the next one is the current one again, or 0 if there is only
// one suit.
GemSuitState getListByEquip(const ItemList& equipList);

} // namespace GemAdditionList

// A suit of the gems in the places from 6 on.
struct TrinketGemSuitTemplate {
    int id = 0;
    int gemAmount = 0;
    int gemLv = 0;
    AttributeList attributesList;
};

namespace TrinketGemSuitTemplateList {

void setup(ByteReader& in);
const TrinketGemSuitTemplate* getInfoByGemLevel(int level);
const TrinketGemSuitTemplate* firstSuitInfo();
const TrinketGemSuitTemplate* lastSuitInfo();
// Both counts are the gems that already fit. The lowest suit is the current one even when it isn't reached; then there
// is no next one. Returns four zeros without a list.
GemSuitState getActiveInfo(const ItemList* equipList);

} // namespace TrinketGemSuitTemplateList

// The bonus for a sum of the mix levels of the worn gems.
struct GemMixSuiteAddtionTemplateInfo {
    int level = 0;
    AttributeList attrs;
};

// All rows by ascending level. Of two rows with one level the first is found.
namespace GemMixSuiteAddtionTemplateList {

void setup(ByteReader& in);
const RowList<GemMixSuiteAddtionTemplateInfo>& list();
const GemMixSuiteAddtionTemplateInfo* getTemplate(int level);

} // namespace GemMixSuiteAddtionTemplateList

// Undoes a melting. The materials are sorted by id.
struct GemReForgeTemplateInfo {
    int orgGemId = 0;
    int desGmeId = 0;
    std::vector<MaterialNeed> meterials;
    int copper = 0;
};

namespace GemReForgeTemplateList {

void setup(ByteReader& in);
const GemReForgeTemplateInfo* getTemplate(int orgGemId);

} // namespace GemReForgeTemplateList

// Melts a gem into a better one. The materials are in the table's order.
struct GemForgeTemplateInfo : GemReForgeTemplateInfo {
    int maxForgeLevel = 0;
};

namespace GemForgeTemplateList {

void setup(ByteReader& in);
const GemForgeTemplateInfo* getTemplate(int orgGemId);

} // namespace GemForgeTemplateList
