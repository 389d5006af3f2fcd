/*
 * Handles the server's replies about joining, leaving and getting ready, for dungeon and arena
 * rooms alike. Each packet names the kind of room and then gives a result byte, which decides the
 * notice. Joining and leaving are also announced on the common bus.
 */
#include "game/features/team/TeamMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/numberedNotices.h"
#include "game/features/team/TeamRoom.h"

void TeamJoinSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.TeamJoinSocketHandler."};
    const std::string kind = in.readString();
    const int result = in.readByte();
    if (result == 0) bus::common().emit(CommonModuleEvent::TEAM_JOIN, kind);
    noticeNumbered(result, word, {.last = 3});
}

void TeamLeaveSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int thrownOut = 2;
    const std::string kind = in.readString();
    const int result = in.readByte();
    // The model is emptied before the event goes out, so listeners find no room any more.
    if (kind == TeamType::MULTI_DUP) game().multiDupTeamData->clear();
    if (kind == TeamType::MULTI_ATH) game().multiAthTeamData->clear();
    bus::common().emit(CommonModuleEvent::TEAM_LEAVE, kind);
    if (result == thrownOut) notice("qorv.core.socketHandlers.team.TeamLeaveSocketHandler.lan1");
}

void SetReadySocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.team.SetReadySocketHandler."};
    // Read only to reach the result byte behind it.
    in.readString(); // the kind of room
    noticeNumbered(in.readByte(), word, {.last = 2});
}
