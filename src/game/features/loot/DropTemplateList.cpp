/*
 * Loads reward catalogues and level bands from their tables and answers what a catalogue gives to
 * a player. A catalogue keeps three lists: certain, by career and other. getDropList() filters and
 * merges them for one career, getSelfDropList() does so for the player's own, and the amounts and
 * marked-up texts are built on that. Stored catalogues are handed out as const; combining several
 * makes a new one.
 */
#include "game/features/loot/DropTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/tables.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

PerGame<Table<int, DropTemplateInfo>> catalogues;
PerGame<Table<int, DropLevelTemplateInfo>> levelBands;

// "{{1,500},{301,1,2}}": id, count, and perhaps a career. A text without a group gives one empty entry.
DropList parseList(std::string_view text)
{
    DropList entries;
    // The commas between groups become colons so that the split doesn't cut at those inside a
    // group: the sample gives "{1,500}" and "{301,1,2}".
    for (const auto& group : split(replaceAll(inner(text), "},{", "}:{"), ":")) {
        const Texts fields = split(inner(group), ",");
        entries.push_back({.itemID = intAt(fields, 0), .originalNum = intAt(fields, 1), .career = intAt(fields, 2)});
    }
    return entries;
}

// "1,39,[101,102]": the ids stand between any two delimiters.
DropLevelItemInfo parseBand(std::string_view run)
{
    const Texts fields = split(run, ",");
    DropLevelItemInfo band;
    band.minLevel = intAt(fields, 0);
    band.maxLevel = intAt(fields, 1);
    // With two fields the offset below would lie one past the end of the run, where substr()
    // throws; with one there is no fields[1].
    if (fields.size() < 3) return band;
    // For "1,39,[101,102]" the offset is 1 + 2 + 2 = 5, which leaves "[101,102]". The opening
    // delimiter is dropped here, and the next line cuts at the first character that can't belong
    // to the list.
    const std::string_view ids = inner(run.substr(fields[0].size() + fields[1].size() + 2), 1, 0);
    band.dropIDs = listedInts(ids.substr(0, ids.find_first_not_of("0123456789, ")));
    return band;
}

// Callers add or double in 64 bits first, so a result beyond the range of int stops at its limit
// and doesn't overflow.
int capped(int64_t count)
{
    return static_cast<int>(std::clamp<int64_t>(count, INT32_MIN, INT32_MAX));
}

// Copper is shortened.
std::string countText(int itemId, double count)
{
    return itemId == MoneyType::USER_COPPER ? CategoryType::getCellSubCount(toInt32(count)) : numberText(count);
}

} // namespace

int DropItemInfo::num() const
{
    // The buff is asked for at each call, so the amount follows it while originalNum stays as
    // loaded. Twice 1500000000 gives 2147483647, the cap.
    const bool doubled = itemID == MoneyType::USER_EXP && SetBuffIcon::hasWorldEXPBuff();
    return doubled ? capped(int64_t{originalNum} * 2) : originalNum;
}

ItemTemplateInfo* DropItemInfo::info() const
{
    return ItemTemplateList::getTemplate(itemID);
}

// --- DropTemplateInfo ---

void DropTemplateInfo::parseData(ByteReader& row)
{
    templateID = row.i32();
    // The reader moves on with each call, so these three must stay in column order.
    certainDropList = parseList(row.text());
    careerDropList = parseList(row.text());
    otherDropList = parseList(row.text());
}

// Adds up entries of the same item, so 500 and 200 of one id become 700. The first one seen fixes
// the place in the list as well as career and sex. The result is a new list, so a caller may
// assign it to one of the inputs.
DropList DropTemplateInfo::mergeDropInfo(bool ignoreCareerAndSex,
                                         std::initializer_list<std::span<const DropItemInfo>> lists)
{
    DropList merged;
    for (const auto& entries : lists) {
        for (const auto& entry : entries) {
            const auto same = std::ranges::find_if(merged, [&](const DropItemInfo& held) {
                return held.itemID == entry.itemID
                       && (ignoreCareerAndSex || (held.career == entry.career && held.sex == entry.sex));
            });
            if (same != merged.end())
                same->originalNum = capped(int64_t{same->originalNum} + entry.originalNum);
            else if (entry.itemID > 0)
                merged.push_back(entry);
        }
    }
    return merged;
}

void DropTemplateInfo::addDropTemplate(const DropTemplateInfo& other)
{
    certainDropList = mergeDropInfo(true, {certainDropList, other.certainDropList});
    // Entries for different careers must stay apart here, as getDropList() still has to choose
    // among them; merging by id alone would give one career the amounts of another.
    careerDropList = mergeDropInfo(false, {careerDropList, other.careerDropList});
    otherDropList = mergeDropInfo(true, {otherDropList, other.otherDropList});
}

DropList DropTemplateInfo::getDropList(int career) const
{
    DropList ofCareer = careerDropList;
    // Only an exact match stays: an entry with career 0 isn't taken as meant for everybody. After
    // this the career no longer matters, so the merge can go by id alone.
    std::erase_if(ofCareer, [&](const DropItemInfo& entry) { return entry.career != career; });
    return mergeDropInfo(true, {certainDropList, ofCareer, otherDropList});
}

DropList DropTemplateInfo::getSelfDropList(bool contains) const
{
    DropList entries = getDropList(selfPlayer().getCareer());
    // Without `contains`, ids listed in PlayerFieldType::ALL are left out.
    if (!contains)
        std::erase_if(entries, [](const DropItemInfo& entry) { return holds(PlayerFieldType::ALL, entry.itemID); });
    return entries;
}

int DropTemplateInfo::getItemNum(int itemId) const
{
    for (const auto& entry : getSelfDropList())
        if (entry.itemID == itemId) return entry.num();
    return 0;
}

int DropTemplateInfo::copper() const
{
    return getItemNum(MoneyType::USER_COPPER);
}

int DropTemplateInfo::liquan() const
{
    return getItemNum(MoneyType::USER_LJ);
}

// Includes the doubling by the world buff, since getItemNum() counts with num().
int DropTemplateInfo::exp() const
{
    return getItemNum(MoneyType::USER_EXP);
}

int DropTemplateInfo::reputation() const
{
    return getItemNum(MoneyType::USER_REPUTATION);
}

int DropTemplateInfo::liftExp() const
{
    return getItemNum(MoneyType::USER_LIFE_EXP);
}

// Counts entries, not amounts, over the lists as stored: those of all careers count, and an id in
// two lists counts twice. The result can therefore exceed the length of getDropList().
int DropTemplateInfo::totalItemNum() const
{
    int total = 0;
    for (const auto* entries : {&certainDropList, &careerDropList, &otherDropList})
        for (const auto& entry : *entries)
            if (entry.itemID != 0) ++total;
    return total;
}

std::string DropTemplateInfo::getDropHtmlDesc(std::string_view pSep, std::string_view valSep, bool withWorldBuff,
                                              double ratio) const
{
    std::string html;
    for (const auto& entry : getSelfDropList()) {
        const auto* item = entry.info();
        // Skipped before the separator is added, so an item without a template leaves no gap in
        // the text.
        if (!item) continue;
        if (!html.empty()) html += pSep;
        // The choice matters only for experience; num() returns originalNum for all else.
        const int count = withWorldBuff ? entry.num() : entry.originalNum;
        html += qualityRun(item->name() + std::string(valSep) + countText(entry.itemID, count * ratio), item->quality);
    }
    return html;
}

// Gives bare amounts in quality colours, without names or separators, and always counts the world
// buff.
std::string DropTemplateInfo::getDropHtmlDescWithOutPrefix() const
{
    std::string html;
    for (const auto& entry : getSelfDropList())
        if (const auto* item = entry.info()) html += qualityRun(countText(entry.itemID, entry.num()), item->quality);
    return html;
}

void DropTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        DropTemplateInfo catalogue;
        catalogue.parseData(row);
        // Taken out before the move, so that the key doesn't depend on an object already given
        // away.
        const int id = catalogue.templateID;
        catalogues->add(id, std::move(catalogue));
    });
}

const DropTemplateInfo* DropTemplateList::getTemplate(int templateID)
{
    return catalogues->find(templateID);
}

// Merges into a fresh catalogue and leaves the stored ones unchanged. Unknown ids are skipped, and
// an id listed twice counts twice.
DropTemplateInfo DropTemplateList::getMultiTemplate(const std::vector<int>& templateIDs)
{
    DropTemplateInfo merged;
    for (const int id : templateIDs)
        if (const auto* catalogue = getTemplate(id)) merged.addDropTemplate(*catalogue);
    return merged;
}

// --- Bands of levels ---

void DropLevelTemplateInfo::parseData(ByteReader& row)
{
    templateID = row.i32();
    for (const auto& run : braceRuns(row.text())) drops.push_back(parseBand(run));
}

const DropLevelItemInfo* DropLevelTemplateInfo::getDropsByLevel(int level) const
{
    // A negative level stands for the player's own.
    if (level < 0) level = selfPlayer().level();
    // Both bounds belong to the band, and the first match in table order wins: with bands 1 to 39
    // and 40 to 60, level 39 takes the first and 40 the second.
    return firstWhere(drops, [&](const auto& band) { return band.minLevel <= level && level <= band.maxLevel; });
}

void DropLevelTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        DropLevelTemplateInfo bands;
        bands.parseData(row);
        levelBands->add(bands.templateID, bands);
    });
}

const DropLevelTemplateInfo* DropLevelTemplateList::getTemplate(int templateID)
{
    return levelBands->find(templateID);
}
