/*
 * Loads three tables that build on each other: beads, the stages of a bead, and the levels within
 * a stage. Each setData() empties its table and then reads the columns in the order of the row.
 * Lookups need the same combined key under which the row was stored.
 */
#include "game/features/mount/MountBeadTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "runtime/base/text.h"

namespace {

PerGame<Table<int, Ref<RideBeadTemplateInfo>>> beads;
PerGame<Table<std::pair<int, int>, RideBeadStageTemplateInfo>> stages;
// The key is bead, stage and level together: {7, 2, 5} is level 5 in stage 2 of bead 7.
PerGame<Table<std::tuple<int, int, int>, RideBeadLevTemplateInfo>> beadLevels;

} // namespace

void RideBeadTemplateList::setData(ByteReader& in)
{
    beads->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto bead = create<RideBeadTemplateInfo>();
        bead->setTemplateId(row.i32());
        bead->name = row.text();
        bead->setPicPath(row.text());
        bead->describe = row.text();
        beads->add(bead->templateId(), bead);
    });
}

const RideBeadTemplateInfo* RideBeadTemplateList::getItem(int templateId)
{
    return rowAt(beads(), templateId);
}

void RideBeadStageTemplateList::setData(ByteReader& in)
{
    stages->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideBeadStageTemplateInfo stage;
        stage.templateId = row.i32();
        stage.quality = row.i32();
        stage.stageNum = row.i32();
        stage.stageName = row.text();
        stage.maxLev = row.i32();
        stage.upgradeNeed = row.i32();
        // addNew() keeps the row that is already there, whereas add() in the bead table replaces
        // it.
        stages->addNew({stage.templateId, stage.stageNum}, stage);
    });
}

const RideBeadStageTemplateInfo* RideBeadStageTemplateList::getStageTemplateInfo(int templateId, int stageNum)
{
    // The row belongs to the table, so the pointer must not be kept across another setData().
    return stages->find({templateId, stageNum});
}

void RideBeadLevTemplateList::setData(ByteReader& in)
{
    beadLevels->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideBeadLevTemplateInfo level;
        level.templateId = row.i32();
        level.stageNum = row.i32();
        level.lev = row.i32();
        level.upgradeNeed = row.i32();
        // "[{1,30},{5,200}]"
        for (const auto& pair : split(inner(row.text(), 2, 2), "},{")) {
            // Cutting two characters from each end and splitting turns the sample into "1,30" and
            // "5,200", which gives the types 1 and 5 and the values 30 and 200.
            const auto numbers = intList(pair);
            // Skips a pair without two numbers, such as the one from an empty list, so that both
            // lists stay equally long.
            if (numbers.size() < 2) continue;
            level.addAttriTypes.push_back(numbers[0]);
            level.addAttriValues.push_back(numbers[1]);
        }
        beadLevels->addNew({level.templateId, level.stageNum, level.lev}, level);
    });
}

const RideBeadLevTemplateInfo* RideBeadLevTemplateList::getItem(int templateId, int stageNum, int lev)
{
    return beadLevels->find({templateId, stageNum, lev});
}
