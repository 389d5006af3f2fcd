/*
 * Reads the title table into one list and files pointers to its rows by id, by group and by tab,
 * so that a change to a title, such as isUsed, is seen through all three maps. The lookups find
 * nothing until setup() has run. The last functions turn numbers counted from 1 into words and
 * colours.
 */
#include "game/features/player/title/TitleTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/service/LanguageManager.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <deque>
#include <span>

namespace {

struct TitleRows {
    // Appending to a deque leaves its elements in place, whereas a growing vector would move them
    // and leave the maps with dangling pointers.
    std::deque<TitleTemplateInfo> all; // the maps point into this list
    std::map<int, TitleTemplateInfo*> byId;
    std::map<int, Titles> byGroup;
    std::map<int, Titles> byTab;
};
PerGame<TitleRows> rows;

// Returns the character after the opening quote.
std::string signOf(std::string_view quoted)
{
    // For "+" in its quotes, `rest` holds the sign and the closing quote; taking off what follows
    // the first character leaves the sign.
    const auto rest = inner(quoted, 1, 0);
    return std::string(rest.substr(0, rest.size() - inner(rest, 1, 0).size()));
}

// Returns the word with that number, counted from 1, or "".
std::string wordAt(std::span<const std::string_view> keys, int number)
{
    return number >= 1 && number <= std::ssize(keys) ? LanguageManager::getWord(keys[number - 1]) : "";
}

} // namespace

void TitleTemplateInfo::parseData(ByteReader& in)
{
    id = in.i32();
    name = in.text();
    type = in.text();
    quality = level = in.i32();
    eventType = in.i32();
    parseEffects(in.text());
    icon = in.text();
    descript = in.text();
    panelType = in.i32();
    isShowOnOwn = in.i32() == 1;
}

void TitleTemplateInfo::parseEffects(std::string_view text)
{
    std::string flat(inner(text));
    // The text [{1,100,"+"},{2,50,"-"}] becomes 1,100,"+",2,50,"-", so that three fields in a row
    // make one effect.
    std::erase_if(flat, [](char c) { return c == '{' || c == '}' || c == '[' || c == ']'; });
    const auto fields = split(flat, ",");
    titleTemplateEffectArr.clear();
    // Fields left over after the last full three are ignored: with five fields the second round
    // fails, as 3 + 2 < 5 is false.
    for (size_t i = 0; i + 2 < fields.size(); i += 3)
        titleTemplateEffectArr.push_back(
            {.type = toInt(fields[i]), .value = toInt(fields[i + 1]), .state = signOf(fields[i + 2])});
}

// --- The table ---

void TitleTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        TitleTemplateInfo read;
        read.parseData(row);
        // The row goes into the list before its address is taken, because `read` ends with this
        // call.
        auto& title = rows->all.emplace_back(std::move(read));
        rows->byId[title.id] = &title;
        rows->byGroup[toInt(title.type)].push_back(&title);
        rows->byTab[title.panelType].push_back(&title);
    });
}

const std::map<int, TitleTemplateInfo*>& TitleTemplateList::titles()
{
    return rows->byId;
}

const std::map<int, Titles>& TitleTemplateList::titleTypes()
{
    return rows->byGroup;
}

const std::map<int, Titles>& TitleTemplateList::indexTitleDic()
{
    return rows->byTab;
}

std::map<int, std::string> TitleTemplateList::groupTitleNames()
{
    std::map<int, std::string> names;
    // The map may hold empty groups that getTypeTitlesArr() added, and these get no name.
    for (const auto& [type, titles] : rows->byGroup)
        if (!titles.empty()) names[type] = NameType::getGroupName(type);
    return names;
}

TitleTemplateInfo* TitleTemplateList::getTitle(int id)
{
    return rowAt(rows->byId, id);
}

const Titles& TitleTemplateList::getTypeTitlesArr(int type)
{
    // For an unknown type operator[] adds an empty list, so that there is something to return a
    // reference to.
    return rows->byGroup[type];
}

std::string TitleTemplateList::getGroupTitleName(int type)
{
    return getTypeTitlesArr(type).empty() ? "" : NameType::getGroupName(type);
}

Titles TitleTemplateList::getIndexTitleArr(int panelType, int appendId)
{
    // A title with event 100 is listed whatever `appendId` is, one with event 101 only when
    // `appendId` is 101.
    constexpr int lastOrdinaryEvent = 100;
    Titles listed;
    for (auto* title : rows->byTab[panelType])
        if (title->eventType <= lastOrdinaryEvent || title->eventType == appendId) listed.push_back(title);
    return listed;
}

// --- Names and colours ---

std::string NameType::getGroupName(int type)
{
    constexpr std::string_view keys[]{"qorv.common.cmpTitle", "qorv.common.clubTitle", "qorv.common.levelTitle",
                                      "qorv.common.equipTitle", "qorv.common.consortTitle"};
    return wordAt(keys, type);
}

std::string NameType::getPropertyName(int property)
{
    constexpr std::string_view keys[]{"qorv.common.attack3", "qorv.common.defense", "qorv.common.hp", "qorv.common.mp",
                                      "qorv.common.farAttack"};
    return wordAt(keys, property);
}

uint32_t NameType::getNameColor(int quality)
{
    constexpr uint32_t colours[]{0xF100D7, 0xFFC500, 0xFFFDA5, 0x00D2FF, 0x00D2FF};
    return quality >= QUALITY1 && quality <= QUALITY5 ? colours[quality - QUALITY1] : 0;
}
