/*
 * Connects the quest feature to the program at startup. It names the data tables with the
 * functions that take them in, lists the handlers of the server's messages, and has the list of
 * quests created at the `models` moment.
 */
#include "game/features/quest/register.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/features/quest/CollectTables.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/quest/RecentTargetModel.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"

// Nothing here keeps `add` after the call: the one callback captures nothing and reaches the list
// through game() when it runs.
void registerQuest(Registrar& add)
{
    add.table("TaskTemplateList.txt", 3, TaskTemplateList::setup);
    add.table("DuplicatePlotTemplateList.txt", 3, DupPlotTemplateList::setup);
    add.table("CollectTemplateList.txt", 3, CollectTemplateList::setup);
    add.table("PlotTemplateList.txt", 5, PlotTemplateList::setup);
    add.table("ShortTargetLeadList.txt", 7, RecentTargetTemplate::setData);
    add.table("CollectSelfTemplateList.txt", 8, ActivityCollectTemplateList::setData);

    add.handler<RecentTargetHandler>();
    add.handler<TaskAcceptSocketHandler>();
    add.handler<TaskSubmitSocketHandler>();
    add.handler<TaskUpdateSocketHandler>();
    add.handler<TaskUpdateAllSocketHandler>();
    add.handler<TaskFightSocketHandler>();
    add.handler<TaskAwardFlushSocketHandler>();
    add.handler<TaskClientSocketHandler>();

    // The list of quests must exist from the start, because it listens for the ends of stories.
    add.at(Moment::models, [] { game().taskInfo.get(); });
}
