#include "game/core/loader/preload/PreLoaderTemplateList.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/features/player/SelfPlayerInfo.h"

#include <algorithm>
#include <optional>

namespace {

// An empty text is an empty list.
Texts list(const std::string& text, std::string_view separator = ",")
{
    return text.empty() ? Texts() : split(text, separator);
}

std::vector<int> ids(const std::string& text)
{
    return text.empty() ? std::vector<int>() : intList(text);
}

IntPairs conditionsIn(const std::string& text)
{
    IntPairs conditions;
    for (const auto& item : list(text, "|")) {
        const Texts fields = split(item, ",");
        conditions.emplace_back(intAt(fields, 0), fields.size() > 1 ? intAt(fields, 1) : PreLoaderTempalte::NULL_VALUE);
    }
    return conditions;
}

std::vector<PreLoaderTempalte::BattleMap> battleMapsIn(const std::string& text)
{
    constexpr int mostTiles = 100; // on a side: more than any map has
    std::vector<PreLoaderTempalte::BattleMap> maps;
    for (const auto& item : list(text, "|")) {
        const auto fields = intList(item);
        if (fields.size() >= 3)
            maps.push_back({fields[0], std::min(fields[1], mostTiles), std::min(fields[2], mostTiles)});
    }
    return maps;
}

// Groups of a career and its effects. The later one of a career replaces the earlier.
PreLoaderTempalte::IdsByCareer effectsIn(const std::string& text)
{
    PreLoaderTempalte::IdsByCareer effects;
    for (const auto& group : list(text, "|")) {
        const auto numbers = ids(group);
        if (!numbers.empty()) effects[numbers[0]] = {numbers.begin() + 1, numbers.end()};
    }
    return effects;
}

// Of the first condition of that type.
std::optional<int> valueIn(const IntPairs& conditions, int type)
{
    const auto it = std::ranges::find(conditions, type, &std::pair<int, int>::first);
    return it == conditions.end() ? std::nullopt : std::optional(it->second);
}

} // namespace

PreLoaderTempalte::PreLoaderTempalte(ByteReader& in)
    : templateId(in.i32()), conditions(conditionsIn(in.text())), limiteValue(in.i16()),
      platformLimit(split(in.text(), ",")), uiPaths(list(in.text())), codePaths(ids(in.text())),
      mapPaths(list(in.text())), battleMapPaths(battleMapsIn(in.text())), buffEffIds(ids(in.text())),
      otherEffects(effectsIn(in.text())), skillEffects(effectsIn(in.text())), soulEffIds(ids(in.text())),
      showPlayerIds(ids(in.text())), playerIds(ids(in.text())), battlePlayerIds(ids(in.text())),
      monsterIds(ids(in.text())), monsterBattleIds(ids(in.text())), npcIds(ids(in.text())), mountIds(ids(in.text()))
{
}

int PreLoaderTempalte::getConditionValue(int type) const
{
    return valueIn(conditions, type).value_or(NULL_VALUE);
}

bool PreLoaderTempalte::isSameCondition(int type, int value) const
{
    return valueIn(conditions, type) == value;
}

bool PreLoaderTempalte::isSpaceLoadType() const
{
    return valueIn(conditions, SPACE_LOAD_TYPE).has_value();
}

PreLoaderTempalte::Ids PreLoaderTempalte::effectsFor(const IdsByCareer& effects) const
{
    const bool limited = limiteValue == CAREER_LIMIT_TYPE || limiteValue == CAREER_SEX_LIMIT_TYPE;
    Ids found;
    for (const auto& [career, list] : effects)
        if (!limited || career == selfPlayer().career) found.insert(found.end(), list.begin(), list.end());
    return found;
}

namespace PreLoaderTemplateList {

RowList<PreLoaderTempalte>& templateList()
{
    static PerGame<RowList<PreLoaderTempalte>> rows;
    return rows();
}

void setData(ByteReader& in)
{
    templateList().clear();
    readVersionedTable(in, [](ByteReader& row) { templateList().add(PreLoaderTempalte(row)); });
}

PreLoaderTempalte* getTemplateById(int id)
{
    return templateList().first(&PreLoaderTempalte::templateId, id);
}

std::vector<const PreLoaderTempalte*> getTemplateByCondition(int type, int value)
{
    std::vector<const PreLoaderTempalte*> rows;
    for (const auto& row : templateList())
        if (row.isSameCondition(type, value)) rows.push_back(&row);
    return rows;
}

} // namespace PreLoaderTemplateList
