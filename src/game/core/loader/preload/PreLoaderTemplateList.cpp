/*
 * Reads the preload table and answers which rows fit a condition. setData() fills the list row by
 * row, and the constructor splits the text fields into lists with the helpers below. Queries then
 * compare the parsed conditions, while effectsFor() picks effects by the player's career at the
 * time of the call.
 */
#include "game/core/loader/preload/PreLoaderTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/features/player/SelfPlayerInfo.h"

#include <algorithm>
#include <optional>

namespace {

// Reads "2,30|4" as the pairs (2, 30) and (4, -1).
IntPairs conditionsIn(const std::string& text)
{
    IntPairs conditions;
    for (const auto& item : listedTexts(text, "|")) {
        const Texts fields = split(item, ",");
        conditions.emplace_back(intAt(fields, 0), fields.size() > 1 ? intAt(fields, 1) : PreLoaderTempalte::NULL_VALUE);
    }
    return conditions;
}

std::vector<PreLoaderTempalte::BattleMap> battleMapsIn(const std::string& text)
{
    constexpr int mostTiles = 100; // on a side: more than any map has
    std::vector<PreLoaderTempalte::BattleMap> maps;
    for (const auto& item : listedTexts(text, "|")) {
        const auto fields = intList(item);
        // An item with fewer than three numbers is left out. A map of 120 by 80 tiles is cut to
        // 100 by 80.
        if (fields.size() >= 3)
            maps.push_back({fields[0], std::min(fields[1], mostTiles), std::min(fields[2], mostTiles)});
    }
    return maps;
}

// Reads groups of a career and its effects. Of two groups for one career the later one counts.
PreLoaderTempalte::IdsByCareer effectsIn(const std::string& text)
{
    PreLoaderTempalte::IdsByCareer effects;
    for (const auto& group : listedTexts(text, "|")) {
        const auto numbers = listedInts(group);
        // The first number is the career and the rest are its effects: 2, 501, 502 gives career 2
        // the effects 501 and 502. A group without numbers has no career and is skipped.
        if (!numbers.empty()) effects[numbers[0]] = {numbers.begin() + 1, numbers.end()};
    }
    return effects;
}

// Returns the value of the first condition of that type.
std::optional<int> valueIn(const IntPairs& conditions, int type)
{
    const auto it = std::ranges::find(conditions, type, &std::pair<int, int>::first);
    return it == conditions.end() ? std::nullopt : std::optional(it->second);
}

} // namespace

// Members are initialized in the order of their declaration, whatever the order here. Each one
// takes the next field from `in`, so the declarations in the struct must follow the order of the
// fields in the file.
PreLoaderTempalte::PreLoaderTempalte(ByteReader& in)
    : templateId(in.i32()), conditions(conditionsIn(in.text())), limiteValue(in.i16()),
      platformLimit(split(in.text(), ",")), uiPaths(listedTexts(in.text())), codePaths(listedInts(in.text())),
      mapPaths(listedTexts(in.text())), battleMapPaths(battleMapsIn(in.text())), buffEffIds(listedInts(in.text())),
      otherEffects(effectsIn(in.text())), skillEffects(effectsIn(in.text())), soulEffIds(listedInts(in.text())),
      showPlayerIds(listedInts(in.text())), playerIds(listedInts(in.text())), battlePlayerIds(listedInts(in.text())),
      monsterIds(listedInts(in.text())), monsterBattleIds(listedInts(in.text())), npcIds(listedInts(in.text())),
      mountIds(listedInts(in.text()))
{
}

int PreLoaderTempalte::getConditionValue(int type) const
{
    return valueIn(conditions, type).value_or(NULL_VALUE);
}

bool PreLoaderTempalte::isSameCondition(const IntPairs& wanted) const
{
    // A missing condition equals no value, not even NULL_VALUE. An empty `wanted` fits every row.
    return std::ranges::all_of(wanted,
                               [this](const auto& each) { return valueIn(conditions, each.first) == each.second; });
}

bool PreLoaderTempalte::isSpaceLoadType() const
{
    // Asks whether the condition is there, because getConditionValue() returns -1 both for a bare
    // "4" and for a row without it.
    return valueIn(conditions, SPACE_LOAD_TYPE).has_value();
}

PreLoaderTempalte::Ids PreLoaderTempalte::effectsFor(const IdsByCareer& effects) const
{
    // Limits by sex alone, and values from 10 on, don't narrow the effects. With effects 501 for
    // career 1 and 502 for career 2, a player of career 2 gets 502 under a career limit, but both
    // under a sex limit.
    const bool limited = limiteValue == CAREER_LIMIT_TYPE || limiteValue == CAREER_SEX_LIMIT_TYPE;
    Ids found;
    for (const auto& [career, list] : effects)
        if (!limited || career == selfPlayer().career) found.insert(found.end(), list.begin(), list.end());
    return found;
}

RowList<PreLoaderTempalte>& PreLoaderTemplateList::templateList()
{
    static PerGame<RowList<PreLoaderTempalte>> rows;
    return rows();
}

void PreLoaderTemplateList::setData(ByteReader& in)
{
    // A second call replaces the rows instead of adding to them.
    templateList().clear();
    readVersionedTable(in, [](ByteReader& row) { templateList().add(PreLoaderTempalte(row)); });
}

PreLoaderTempalte* PreLoaderTemplateList::getTemplateById(int id)
{
    return templateList().first(&PreLoaderTempalte::templateId, id);
}

std::vector<const PreLoaderTempalte*> PreLoaderTemplateList::getTemplateByCondition(const IntPairs& wanted)
{
    return rowsWhere(templateList(), [&](const auto& row) { return row.isSameCondition(wanted); });
}
