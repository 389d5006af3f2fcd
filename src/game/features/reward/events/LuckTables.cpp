/*
 * Loads the prizes of the turntable and of the cards, and the count for each card play, and
 * answers lookups in them. Both kinds of prize share the leading columns and the test for level
 * and category, but are stored apart. The lookups by level return pointers to the stored rows
 * instead of copies, so the tables must be set up first and must outlive the results. What a prize
 * contains is found only on demand, through its drop.
 */
#include "game/features/reward/events/LuckTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/lists.h"

namespace {

PerGame<Table<int, LuckScrollTemplateInfo>> slots;
PerGame<Table<int, LuckCardTemplateInfo>> cards;
PerGame<Table<int, int>> plays;

// Reads everything before the category, which has another width in each table.
void readPrize(LuckPrize& prize, ByteReader& row)
{
    prize.id = row.i32();
    prize.index = row.i32();
    prize.dropId = row.i32();
    prize.minLevel = row.i32();
    prize.maxLevel = row.i32();
}

} // namespace

// Both level limits are included, so a prize for 10 to 20 serves level 10 and level 20. The 0
// works on the prize's side only: a wanted category of 0 matches just the prizes whose own
// category is 0.
bool LuckPrize::serves(int level, int wantedCategory) const
{
    return minLevel <= level && level <= maxLevel && (category == 0 || category == wantedCategory);
}

std::optional<DropItemInfo> LuckPrize::dropInfo() const
{
    const auto* drop = DropTemplateList::getTemplate(dropId);
    // A missing drop is treated like one without entries, so the single check below covers both.
    // The entry is returned as a copy because this list ends with the function.
    const DropList entries = drop ? drop->getSelfDropList() : DropList{};
    return entries.empty() ? std::nullopt : std::optional(entries.front());
}

// --- The turntable ---

void LuckScrollTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LuckScrollTemplateInfo slot;
        readPrize(slot, row);
        slot.category = row.i8();
        slots->add(slot.id, slot);
    });
}

const LuckScrollTemplateInfo* LuckScrollTemplateList::getTemplate(int id)
{
    return slots->find(id);
}

std::map<int, const LuckScrollTemplateInfo*> LuckScrollTemplateList::getListByLevel(int level, int category)
{
    std::map<int, const LuckScrollTemplateInfo*> found;
    for (const auto& [id, slot] : slots())
        if (slot.serves(level, category)) found[slot.index] = &slot;
    return found;
}

// --- Cards ---

std::optional<DropItemInfo> LuckCardTemplateInfo::dropInfo() const
{
    // Only a success is kept. While there is no entry, each call asks the drop again. This method
    // hides the one in `LuckPrize` and doesn't override it, so a call through a `LuckPrize`
    // pointer or reference goes past the stored entry.
    if (!found_) found_ = LuckPrize::dropInfo();
    return found_;
}

void LuckCardTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        LuckCardTemplateInfo card;
        readPrize(card, row);
        card.category = row.i32();
        card.preciousPos = row.i32();
        cards->add(card.id, card);
    });
}

const LuckCardTemplateInfo* LuckCardTemplateList::getTemplate(int id)
{
    return cards->find(id);
}

std::vector<const LuckCardTemplateInfo*> LuckCardTemplateList::getListByLevel(int level, int category,
                                                                              bool justPrecious)
{
    auto found = rowsWhere(cards(), [&](const auto& card) {
        return card.serves(level, category) && (!justPrecious || card.preciousPos != 0);
    });
    // In the full list the ordinary cards share position 0 and so come before those with a
    // positive one.
    if (justPrecious)
        sortBy(found, asc(&LuckCardTemplateInfo::index));
    else
        sortBy(found, asc(&LuckCardTemplateInfo::preciousPos));
    return found;
}

void LuckCardPlayTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        // Read before the call to `add`, because C++ doesn't fix the order in which arguments are
        // evaluated, and the index comes first in the row.
        const int index = row.i32();
        plays->add(index, row.i32());
    });
}

int LuckCardPlayTemplateList::getTemplate(int index)
{
    const int* count = plays->find(index);
    // A row that holds 0 can't be told from a missing row here.
    return count ? *count : 0;
}

const Table<int, int>& LuckCardPlayTemplateList::list()
{
    return plays();
}
