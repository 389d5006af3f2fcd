/*
 * Registers the parts of the activity feature: three tables with their setup functions, the
 * message handlers and a first request for the RSS icon. The callback for RSS chooses between
 * showing and hiding the icon when it is run, not when it is registered.
 */
#include "game/features/activity/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/PathManager.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/ActivityMessages.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/activity/weekly/WeeklyMessages.h"

void registerActivity(Registrar& add)
{
    using ActivityIconType::RSS;

    add.table("TimerTemplateList.txt", 1, TimerTemplateList::setup);
    add.table("DailyActivityList.txt", 4, DailyActivityList::setup);
    add.table("ActivityInfoList.txt", 9, ActivityInfoList::setup);

    addActivityHandlers(add);
    add.handler<RankMultiTestHandler>();

    // The subscription page needs nothing from the server, only its address.
    add.firstRequest(RSS, [] { api().pathManager->getRssPath().empty() ? hideIcon(RSS) : showIcon(RSS); });
}
