/*
 * Loads the table of dungeons and answers questions about it by id, type, chapter and grade. The
 * rows live in a per-game deque, and a shared list of pointers gives their order; the other lists
 * are filtered copies that point to the same rows. Grades of a team dungeon are linked through
 * commonCopyId, which points from a harder row to an easier one. Going down therefore follows the
 * links, while going up must search the table for the row that points back.
 */
#include "game/features/dungeon/DungeonTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"
#include "game/core/service/LanguageManager.h"
#include "runtime/base/numbers.h"

#include <deque>

using CopyTemplateList::Dungeons;

namespace {

struct State {
    // A deque, because appending to it doesn't move the rows already there; the pointers in list
    // and those handed out would break with a vector.
    std::deque<CopyTemplateItem> rows;
    std::shared_ptr<Dungeons> list = std::make_shared<Dungeons>();
};
PerGame<State> state;

// Climbs one grade at a time. With row 10 of grade 1, row 11 (grade 2, commonCopyId 10) and row 12
// (grade 3, commonCopyId 11), asking from 10 for grade 3 moves the id to 11 and then to 12.
const CopyTemplateItem* harderGrade(const CopyTemplateItem& from, int grade)
{
    constexpr int highest = INT8_MAX; // that a row can have
    int id = from.copyId;
    // subType is read as a signed byte, so no row lies above the cap. Without it, a huge grade
    // would scan the table again for each useless step.
    for (int step = from.subType + 1; step <= std::min(grade, highest); ++step) {
        const auto* next =
            firstWhere(*state->list, [&](auto& row) { return row.subType == step && row.commonCopyId == id; });
        // A missing grade keeps the id, so a later step can still find a row that links past the
        // gap.
        if (next) id = next->copyId;
    }
    const auto* found = CopyTemplateList::getCopy(id);
    // The climb may have stopped below the wanted grade, so the grade is checked before the row is
    // returned.
    return found && found->subType == grade ? found : nullptr;
}

const CopyTemplateItem* easierGrade(const CopyTemplateItem& from, int grade)
{
    const auto* found = &from;
    // A chain that is longer than the table runs in a circle.
    for (size_t steps = state->list->size(); steps > 0; --steps) {
        found = CopyTemplateList::getCopy(found->commonCopyId);
        // Ends at the wanted grade or where the chain does; in the second case found is nullptr,
        // which is the answer too.
        if (!found || found->subType == grade) return found;
    }
    return nullptr;
}

} // namespace

// --- A dungeon ---

void CopyTemplateItem::parseDate(ByteReader& row)
{
    copyId = row.i32();
    name = row.text();
    for (const auto& segment : split(row.text(), "|")) {
        const Texts fields = split(segment, ",");
        // Keeps the second field of a segment if there are at least three and it isn't zero:
        // "5,301,1" gives "301", while "5,0,1" and "5,301" give nothing.
        if (fields.size() > 2 && toNumber(fields[1]) != 0) segmentDoor.push_back(fields[1]);
    }
    taskId = row.i32();
    dropTemplateId = row.i32();
    mapId = row.i32();
    dupBackgroudPath = row.i32();
    dropItems = split(row.text(), ",");
    type = row.i32();
    chapter = row.i32();
    minLevel = row.i32();
    maxLevel = row.i32();
    battleMapId = row.i32();
    iconPos = row.i32();
    startX = row.i32();
    startY = row.i32();
    subType = row.i8();
    commonCopyId = row.i32();
    cost = row.i32();
    enterMax = row.i32();
}

std::string CopyTemplateItem::multiCopyName() const
{
    // Trial dungeons and the two festival dungeons keep their plain name.
    if (type != TYPE_MULTI || copyId == COPY_CHILDREN || copyId == COPY_QIXI) return name;
    return name + "(" + getMultiSubTypeName(subType) + ")";
}

std::string CopyTemplateItem::getMultiSubTypeName(int subType)
{
    switch (subType) {
    case MULTI_TYPE_NORMAL:
        return LanguageManager::getWord("qorv.common.normal");
    case MULTI_TYPE_ELITE:
        return LanguageManager::getWord("qorv.common.elite");
    case MULTI_TYPE_DEEP:
        return LanguageManager::getWord("qorv.common.deep");
    default:
        return "";
    }
}

const CopyTemplateItem* CopyTemplateItem::getRelativeMultiDup(int grade) const
{
    // Trial dungeons must be caught before the search, which would follow their links for any
    // other grade.
    if (!isMulti()) return nullptr;
    if (isTrial() || grade == subType) return this;
    return grade > subType ? harderGrade(*this, grade) : easierGrade(*this, grade);
}

// --- The table ---

void CopyTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        CopyTemplateItem dungeon;
        dungeon.parseDate(row);
        // Stores the row first and then lists its address, so both keep the order of the file.
        list().push_back(&state->rows.emplace_back(std::move(dungeon)));
    });
}

Dungeons& CopyTemplateList::list()
{
    return *state->list;
}

const CopyTemplateItem* CopyTemplateList::getCopy(int copyId)
{
    return firstWith(list(), &CopyTemplateItem::copyId, copyId);
}

std::shared_ptr<Dungeons> CopyTemplateList::getListByType(int type, int chapter)
{
    // The shared list itself, not a copy: a caller that changes it changes what all look-ups here
    // see. The chapter is ignored in this case.
    if (type == 0) return state->list;
    return std::make_shared<Dungeons>(rowsWhere(list(), [&](auto& row) {
        // Dungeons in no chapter (−1) are left out even when chapter 0 asks for all chapters.
        return row.type == type && row.chapter != -1 && (chapter == 0 || row.chapter == chapter);
    }));
}

bool CopyTemplateList::isFirstDupMap(int dupId, int mapId)
{
    const auto* dungeon = getCopy(dupId);
    return dungeon && dungeon->mapId == mapId;
}

bool CopyTemplateList::isMultiCopy(int copyId)
{
    const auto* dungeon = getCopy(copyId);
    return dungeon && dungeon->isMulti();
}

bool CopyTemplateList::isSingleCopy(int copyId)
{
    const auto* dungeon = getCopy(copyId);
    return dungeon && dungeon->type == CopyTemplateItem::TYPE_SINGLE
           && dungeon->subType == CopyTemplateItem::SINGLE_NORMAL;
}

Dungeons CopyTemplateList::getCommonMultiCopy(int chapter)
{
    // The temporary list lives until the end of this statement, and the result holds pointers to
    // the table's rows, so nothing dangles.
    return rowsWhere(*getListByType(CopyTemplateItem::TYPE_MULTI, chapter),
                     [](auto& row) { return row.subType <= CopyTemplateItem::MULTI_TYPE_NORMAL; });
}

Dungeons CopyTemplateList::getCommonTrialMultiCopy(int chapter)
{
    // Goes by the missing link to an easier row, not by subType as for team dungeons.
    return rowsWhere(*getListByType(CopyTemplateItem::TYPE_TRIAL, chapter),
                     [](auto& row) { return row.commonCopyId == 0; });
}

Dungeons CopyTemplateList::getSingleAdv(int subType)
{
    // Searches the whole table, so dungeons in no chapter are included, unlike in getListByType.
    return rowsWhere(list(),
                     [&](auto& row) { return row.type == CopyTemplateItem::TYPE_SINGLE && row.subType == subType; });
}
