#pragma once

#include "game/features/equip/StrengthenTables.h"
#include "game/features/item/ItemInfo.h"

// Suits of worn gems, and what gems are melted into. In keyed tables a later row replaces.

// Where somebody stands among the suits of one kind: ids for the ordinary ones, gem levels for those of trinkets.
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
    int gemLv = 0; // the lowest that counts
    RandomProps randomPros;
};

namespace GemAdditionList {

void setup(ByteReader& in);
const Table<int, GemAdditionInfo>& list();
// Ascending; an id with two rows stands twice.
const std::vector<int>& idList();
const GemAdditionInfo* getTemplate(int id);
// The last suit reached, with the count that it needs, and the first not reached, with the count there is. When all are
// reached the next is the current one, unless it is the only one.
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
// Both counts are those there are. The lowest suit is the current one also when it isn't reached; then none is next.
// No list gives four zeros.
GemSuitState getActiveInfo(const ItemList* equipList);

} // namespace TrinketGemSuitTemplateList

// The bonus for a sum of the mix levels of the worn gems.
struct GemMixSuiteAddtionTemplateInfo {
    int level = 0;
    AttributeList attrs;
};

// All rows, ascending; the first match answers.
namespace GemMixSuiteAddtionTemplateList {

void setup(ByteReader& in);
const RowList<GemMixSuiteAddtionTemplateInfo>& list();
const GemMixSuiteAddtionTemplateInfo* getTemplate(int level);

} // namespace GemMixSuiteAddtionTemplateList

// Undoes a melting. Its materials are ascending by id.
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

// Melts a gem into a better one. Its materials are in the table's order.
struct GemForgeTemplateInfo : GemReForgeTemplateInfo {
    int maxForgeLevel = 0;
};

namespace GemForgeTemplateList {

void setup(ByteReader& in);
const GemForgeTemplateInfo* getTemplate(int orgGemId);

} // namespace GemForgeTemplateList
