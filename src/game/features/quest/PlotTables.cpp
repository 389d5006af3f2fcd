/*
 * Reads two tables: the steps of each story, grouped by plotId, and the rows that tell which story
 * a dungeon plays at which moment. The dungeon lookups share one search over the rows in file
 * order and differ in the fields they compare. A plotId found there is the key for getPlotData().
 */
#include "game/features/quest/PlotTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"

namespace {

using Trigger = DupPlotTemplateInfo;

PerGame<std::map<int, PlotTemplateList::Steps>> stories;
PerGame<std::vector<Trigger>> triggers;

// Returns the chosen field of the first row that passes the test, or 0. A stored 0 looks the same
// as no match; as a type it is TYPE_ENTER_DUP.
template <class Test> int ofFirst(int Trigger::*field, Test test)
{
    const auto it = std::ranges::find_if(triggers(), test);
    return it == triggers->end() ? 0 : (*it).*field;
}

} // namespace

void PlotTemplateInfo::parseData(ByteReader& row)
{
    plotId = row.i32();
    plotIndex = row.i32();
    type = row.i32();
    iconId = std::to_string(row.i32());
    name = row.text();
    textArr = split(row.text(), "|");
    effectType = row.text();
    canClick = row.i32() != 0;
    playNextTiem = row.i32();
    hideMapObj = row.i8();
}

void PlotTemplateList::setup(ByteReader& in)
{
    stories->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto step = create<PlotTemplateInfo>();
        step->parseData(row);
        // The steps of one story needn't stand together in the table, and plotIndex isn't used to
        // sort them.
        stories()[step->plotId].push_back(step);
    });
}

const PlotTemplateList::Steps* PlotTemplateList::getPlotData(int plotId)
{
    return rowAt(stories(), plotId);
}

// --- In dungeons ---

void DupPlotTemplateInfo::parseData(ByteReader& row)
{
    taskId = row.i32();
    dupId = row.i32();
    monsterId = row.i32();
    area = intList(row.text());
    type = row.i8();
    plotId = row.i32();
    // Whatever the table holds here is dropped, so getPlot() finds rows of these types only with a
    // monsterId of 0.
    if (type == TYPE_ENTER_DUP || type == TYPE_BEFORE_DUP_CLEAR || type == TYPE_ENTER_DUP_AREA) monsterId = 0;
}

bool DupPlotTemplateInfo::isInArea(Point point) const
{
    // An area without exactly four numbers contains no point. With 10,10,50,40 the point 50,40 is
    // inside and 51,40 is not.
    return area.size() == 4 && area[0] <= point.x && area[1] <= point.y && point.x <= area[2] && point.y <= area[3];
}

void DupPlotTemplateList::setup(ByteReader& in)
{
    triggers->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        Trigger trigger;
        trigger.parseData(row);
        triggers->push_back(std::move(trigger));
    });
}

int DupPlotTemplateList::getPlot(int64_t taskId, int dupId, int monsterId, int type)
{
    return ofFirst(&Trigger::plotId, [&](const Trigger& row) {
        return row.taskId == taskId && row.dupId == dupId && row.monsterId == monsterId && row.type == type;
    });
}

int DupPlotTemplateList::getPlotWithoutTask(int dupId, int monsterId, int type)
{
    // Rows of all quests are compared, so the first match counts whichever quest it names.
    return ofFirst(&Trigger::plotId, [&](const Trigger& row) {
        return row.dupId == dupId && row.monsterId == monsterId && row.type == type;
    });
}

int DupPlotTemplateList::targetPlot(int64_t taskId, int dupId, Point point)
{
    return ofFirst(&Trigger::plotId, [&](const Trigger& row) {
        return row.taskId == taskId && row.dupId == dupId && row.type == Trigger::TYPE_ENTER_DUP_AREA
               && row.isInArea(point);
    });
}

int DupPlotTemplateList::getTypeByTaskAndPlot(int64_t taskId, int plotId)
{
    return ofFirst(&Trigger::type, [&](const Trigger& row) { return row.taskId == taskId && row.plotId == plotId; });
}
