/*
 * Ties the team feature to the game through the registrar that the caller passes in. It hands over
 * the loader of one table, the first requests of the dungeon and arena modules, and the message
 * handlers by type. The handlers themselves are stateless here; rooms live in the game's data.
 */
#include "game/features/team/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/dungeon/DungeonMessages.h"
#include "game/features/team/MultiArenaRobotTemplateList.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamMessages.h"

void registerTeam(Registrar& add)
{
    add.table("RobotSceneTemplateList.txt", 3, MultiArenaRobotTemplateList::setup);

    // The order matters: the room must be requested last.
    add.firstRequest(ModuleType::MULTI_INSTANCE, [] {
        GetEnterMultiDupCountSocketHandler::send(0);
        MultiDupPassedSocketHandler::send();
        MultiDupLoginRequestSocketHandler::send();
    });
    // The request asks for a room of either kind, so the arena needs no request of its own.
    add.firstRequest(ModuleType::MULTI_ATHLETICS, MultiDupLoginRequestSocketHandler::send);

    // Types that only send, such as TeamWorldInviteSocketHandler, are listed too.
    // GetEnterMultiDupCountSocketHandler and MultiDupLoginRequestSocketHandler don't derive from
    // Handler and have no entry.
    add.handler<TeamJoinSocketHandler>();
    add.handler<TeamLeaveSocketHandler>();
    add.handler<SetReadySocketHandler>();
    add.handler<TeamWorldInviteSocketHandler>();

    // These types bring their message code along as the template argument of Handler, so it isn't
    // repeated here.
    add.handler<MultiDupEnterHallSocketHandler>();
    add.handler<MultiDupTeamInfoUpdateSocketHandler>();
    add.handler<MultiDupExitRoomSocketHandler>();
    add.handler<MultiDupKickPlayerSocketHandler>();
    add.handler<MultiDupChangeLeaderSocketHandler>();
    add.handler<MultiDupRequestLeaderSocketHandler>();
    add.handler<MultiDupInviteRequestSocketHandler>();
    add.handler<MultiDupInviteResponseSocketHandler>();
    add.handler<MultiDupWorldSearchRoomSocketHandler>();
    add.handler<MultiDupWorldInviteResponseSocketHandler>();
    add.handler<MultiDupWorldInviteRetSocketHandler>();

    add.handler<MultiAthEnterHallSocketHandler>();
    add.handler<MultiAthTeamInfoUpdateSocketHandler>();
    add.handler<MultiAthExitRoomSocketHandler>();
    add.handler<MultiAthKickPlayerSocketHandler>();
    add.handler<MultiAthChangeLeaderSocketHandler>();
    add.handler<MultiAthResultSocketHandler>();
    add.handler<MultiAthInviteRequestSocketHandler>();
    add.handler<MultiAthInviteResponseSocketHandler>();
    add.handler<MultiAthWorldInviteResponseSocketHandler>();
}
