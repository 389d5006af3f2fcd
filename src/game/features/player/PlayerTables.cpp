/*
 * Loads the tables for experience, honour, the power guide and figure pictures, and looks up their
 * rows. Each table is kept per game, and is filled by its loader before a lookup can find
 * anything. Most lookups return a pointer to the stored row, or nullptr if there is none, so
 * callers shouldn't keep such a pointer across a reload.
 */
#include "game/features/player/PlayerTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"

namespace {

// Holds the same rows twice: in file order for the search by honour, and by level for the direct
// lookup. As one struct, both are replaced together.
struct HonorRanks {
    std::vector<HonorLevelTemplate> inOrder;
    Table<int, HonorLevelTemplate> byLevel;
};

// The key is the row's place in the file, starting at 1, not its `level`.
PerGame<Table<int, ExpInfo>> levels;
PerGame<HonorRanks> honorRanks;
PerGame<Table<int, BeStrongTemplateInfo>> guideEntries;
PerGame<Table<int, Ref<CharacterTemplateInfo>>> characters;
PerGame<Table<int, int>> avatars;

} // namespace

// --- Experience ---

void ExpList::parseData(ByteReader& in)
{
    int place = 0;
    readTable(in, AlertTitle::common, [&](ByteReader& row) {
        ExpInfo info;
        info.level = row.i32();
        info.exp = row.i32();
        info.totalExp = tableNumber(row);
        // The place is raised before it is used, so the first row gets 1. A third row is found by
        // get(3), even if its `level` says 10.
        levels->add(++place, info);
    });
}

const ExpInfo* ExpList::get(int level)
{
    return levels->find(level);
}

// --- Honour ---

void HonorLevelTemplateList::setup(ByteReader& in)
{
    // The rows are gathered here first, so that a failed load leaves the earlier ranks as they
    // were.
    HonorRanks ranks;
    const bool ok = readTable(in, AlertTitle::none, [&](ByteReader& row) {
        HonorLevelTemplate rank;
        rank.level = row.i32();
        rank.minHonor = row.i32();
        rank.maxHonor = row.i32();
        ranks.inOrder.push_back(rank);
        // Of two rows with one level, `inOrder` keeps both, so a search by honour can still find
        // the earlier one.
        ranks.byLevel.add(rank.level, rank);
    });
    if (ok) honorRanks() = std::move(ranks);
}

const HonorLevelTemplate* HonorLevelTemplateList::getInfoByHonor(int honor)
{
    // With ranks 0 to 99 and 100 to 199, honour 100 gives the second. Where ranks overlap the
    // first in the file wins, and a gap gives nullptr.
    return firstWhere(honorRanks->inOrder,
                      [&](const auto& rank) { return rank.minHonor <= honor && honor <= rank.maxHonor; });
}

const HonorLevelTemplate* HonorLevelTemplateList::getInfoByLevel(int level)
{
    return honorRanks->byLevel.find(level);
}

// --- The guide to more power ---

void BeStrongerTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        BeStrongTemplateInfo entry;
        entry.type = row.i32();
        entry.name = row.text();
        entry.starsNum = row.i32();
        entry.desc = row.text();
        entry.openLv = row.i32();
        // Goes straight into the live table, which isn't cleared before a load.
        guideEntries->add(entry.type, entry);
    });
}

const Table<int, BeStrongTemplateInfo>& BeStrongerTemplateList::dict()
{
    return guideEntries();
}

const BeStrongTemplateInfo* BeStrongerTemplateList::getInfoByType(int type)
{
    return guideEntries->find(type);
}

// --- Pictures of figures ---

void CharacterTemplateInfo::setInfo(int id, ByteReader& in)
{
    // The caller has already read the id, so only the picture number is left in the row. 1203
    // becomes the path "1203".
    setTemplateId(id);
    setPicPath(std::to_string(in.i32()));
}

void CharacterTemplateList::setData(ByteReader& in)
{
    // Two numbers of four bytes: id and picture. Without a header the data's length ends the loop:
    // 20 bytes give two rows, and the last four are ignored.
    constexpr size_t rowSize = 8;
    characters->clear();
    while (in.available() >= rowSize) {
        const int id = in.i32();
        // The object is in the table before it is filled; add() hands back the stored one.
        characters->add(id, create<CharacterTemplateInfo>())->setInfo(id, in);
    }
}

const CharacterTemplateInfo* CharacterTemplateList::getInfoById(int id)
{
    return rowAt(characters(), id);
}

void TransformStyleTemplate::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const int id = row.i32();
        // The id is read in the statement before, so that it surely comes ahead of the avatar
        // number.
        if (!avatars->addNew(id, row.i32())) throw BadData("TRANSFORM TEMPLATE ERROR:" + std::to_string(id));
    });
}

int TransformStyleTemplate::getAvatarId(int transformId)
{
    const int* avatar = avatars->find(transformId);
    return avatar ? *avatar : 0;
}
