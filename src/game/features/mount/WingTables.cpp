/*
 * Keeps two tables about wings, one for upgrading and splitting and one for transforming, both
 * keyed by the wing that the player starts from. The loaders read the columns in the order of the
 * file, with the widths it uses. They don't empty the tables first, so a second load lays its rows
 * over those already there.
 */
#include "game/features/mount/WingTables.h"

#include "game/core/common/PerGame.h"
#include "runtime/base/text.h"

namespace {

PerGame<Table<int, WingLevelUpInfo>> upgrades;
PerGame<Table<int, WingTransformTemplateInfo>> transforms;

} // namespace

void WingLevelUpList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        WingLevelUpInfo upgrade;
        upgrade.oldWing = row.i32();
        upgrade.newWing = row.i32();
        upgrade.needMateCount = row.i32();
        upgrade.costCopper = row.i32();
        upgrade.state = row.i8();
        upgrade.splitNum = row.i32();
        upgrade.splitCopper = row.i32();
        // Keyed by the old wing, so a wing has one upgrade at most.
        upgrades->add(upgrade.oldWing, upgrade);
    });
}

const Table<int, WingLevelUpInfo>& WingLevelUpList::list()
{
    return upgrades();
}

const WingLevelUpInfo* WingLevelUpList::getTemp(int oldWing)
{
    return upgrades->find(oldWing);
}

void WingTransformTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        WingTransformTemplateInfo transform;
        transform.wingId = row.i32();
        // All possible results share one text column, which is split into numbers here.
        transform.newWingIds = intList(inner(row.text()));
        transform.materialId = row.i32();
        transform.materialCount = row.i32();
        transform.copper = row.i32();
        // Only 1 opens the transformation; any other number leaves it closed.
        transform.isOpen = row.i8() == 1;
        transforms->add(transform.wingId, transform);
    });
}

const Table<int, WingTransformTemplateInfo>& WingTransformTemplateList::list()
{
    return transforms();
}

// Returns null for a wing without a row. A row alone doesn't mean that the wing can be transformed
// now, so callers have to look at `isOpen` too.
const WingTransformTemplateInfo* WingTransformTemplateList::getTemplate(int wingId)
{
    return transforms->find(wingId);
}
