/*
 * Loads the two talent tables from binary rows and answers lookups in them. Talents stay in a
 * vector in file order, and levels in a table keyed by talent and level. Each setUp() empties its
 * own table before it reads, so it can be run again.
 */
#include "game/features/guild/talent/ClubTalentTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"

namespace {

PerGame<std::vector<Ref<ClubTalentSkillTemplateInfo>>> talents;
// Keyed by talent and level.
PerGame<Table<std::pair<int, int>, ClubTalentUpgradeTemplateInfo>> levels;

} // namespace

void ClubTalentSkillTemplateList::setUp(ByteReader& in)
{
    // Without this, a second load would append its rows, and getSkillTemplate() would go on
    // finding the old ones, as the first match wins.
    talents->clear();
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto talent = create<ClubTalentSkillTemplateInfo>();
        // The reads must keep the column order of the file, as each one moves the reader on.
        talent->skillId = row.i32();
        talent->name = row.text();
        talent->type = int{row.i8()};
        talent->effDes = row.text();
        talent->maxLev = int{row.i8()};
        talent->picName = row.text();
        talents->push_back(talent);
    });
}

const std::vector<Ref<ClubTalentSkillTemplateInfo>>& ClubTalentSkillTemplateList::skillList()
{
    return talents();
}

ClubTalentSkillTemplateInfo* ClubTalentSkillTemplateList::getSkillTemplate(int id)
{
    return firstWith(talents(), &ClubTalentSkillTemplateInfo::skillId, id);
}

void ClubTalentUpgradeTemplateList::setUp(ByteReader& in)
{
    levels->clear();
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        ClubTalentUpgradeTemplateInfo level;
        level.id = row.i32();
        level.lev = int{row.i8()};
        level.effValue = row.i32();
        level.upgradeNeed = row.i32();
        level.upgradeCondition = row.i32();
        level.activateNeed = row.i32();
        level.effType = int{row.i8()};
        levels->addNew({level.id, level.lev}, level);
    });
}

const ClubTalentUpgradeTemplateInfo* ClubTalentUpgradeTemplateList::getUpgradeInfo(int id, int lev)
{
    return levels->find({id, lev});
}
