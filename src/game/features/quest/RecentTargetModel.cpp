/*
 * Loads the short-term targets into a table keyed by id and supplies the captions that go with
 * them from the language words.
 */
#include "game/features/quest/RecentTargetModel.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "game/core/service/Words.h"

namespace {

constexpr Words word{"qorv.core.data.recentTarget.LanguageRecentTarget."};

PerGame<Table<int, RecentTargetTempInfo>> targets;

} // namespace

void RecentTargetTempInfo::parseData(ByteReader& row)
{
    id = row.i32();
    type = row.i8();
    target = row.i32();
    icon = row.i32();
    gainDescription = row.text();
    // The leading word is joined on while the row is read, so a later change of language doesn't
    // reach stored rows.
    targetDescription = LanguageRecentTarget::TARGET_DESCRIPTION() + row.text();
}

void RecentTargetTemplate::setData(ByteReader& in)
{
    readVersionedTable(in, [](ByteReader& row) {
        RecentTargetTempInfo target;
        target.parseData(row);
        // addNew() refuses an id that is already there. The rows read before the duplicate stay in
        // the table.
        if (!targets->addNew(target.id, target)) throw Error("RecentTargetTemplate ERROR:" + std::to_string(target.id));
    });
}

const RecentTargetTempInfo* RecentTargetTemplate::getInfoById(int id)
{
    return targets->find(id);
}

std::string LanguageRecentTarget::RECENT_TARGET()
{
    return word("lan0");
}

std::string LanguageRecentTarget::LEVEL_TARGET()
{
    return word("lan1");
}

std::string LanguageRecentTarget::TASK_TARGET()
{
    return word("lan2");
}

std::string LanguageRecentTarget::TARGET_DESCRIPTION()
{
    return word("lan3");
}
