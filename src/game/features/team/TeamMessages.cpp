#include "game/features/team/TeamMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/team/teamTexts.h"

void TeamJoinSocketHandler::handlePackage(PackageIn& in)
{
    const std::string kind = in.readString();
    const int result = in.readByte();
    if (result == 0) bus::common().emit(CommonModuleEvent::TEAM_JOIN, kind);
    TeamTexts{"TeamJoinSocketHandler"}.noticeRefusal(result, 3);
}

void TeamLeaveSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int thrownOut = 2;
    const std::string kind = in.readString();
    const int result = in.readByte();
    if (kind == TeamType::MULTI_DUP) game().multiDupTeamData->clear();
    if (kind == TeamType::MULTI_ATH) game().multiAthTeamData->clear();
    bus::common().emit(CommonModuleEvent::TEAM_LEAVE, kind);
    if (result == thrownOut) notice("qorv.core.socketHandlers.team.TeamLeaveSocketHandler.lan1");
}

void SetReadySocketHandler::handlePackage(PackageIn& in)
{
    in.readString(); // the kind of room
    TeamTexts{"SetReadySocketHandler"}.noticeRefusal(in.readByte(), 2);
}
