/*
 * Applies the server's date and the player's daily counters. Each reply with counters also arms a
 * timer for the next day, whose callback asks for the counters again, so request and timer keep
 * each other going.
 */
#include "game/core/net/messages/ClockMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/whenConnected.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/player/SelfPlayerInfo.h"

void SysDateSocketHandler::handlePackage(PackageIn& in)
{
    game().systemDate->syncSystemDate(in.readDate());
}

void PlayerFreeInfoSocketHandler::handlePackage(PackageIn& in)
{
    for (int left = in.readShort(); left > 0; --left) {
        const int type = in.readByte();
        selfPlayer().setFreeInfo(type, in.readNumber());
    }
    // Later replies find the clock in place and don't add a second tick.
    if (!api().gameTime) {
        api().gameTime = create<GameTime>();
        api().tickManager->addTick(api().gameTime.get());
    }
    GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), {this, &PlayerFreeInfoSocketHandler::beginDay});
    bus::common().emit(CommonModuleEvent::REFRESH_ALL_FREE_INFO);
}

void PlayerFreeInfoSocketHandler::beginDay()
{
    // Taken off here, because the reply to the request below registers it anew.
    GameTime::unregisterTime({this, &PlayerFreeInfoSocketHandler::beginDay});
    // The counters are reset at once, so the old day's values don't stay until the reply comes.
    selfPlayer().resetFreeInfo();
    whenConnected(send);
    // There may be no guild data to reset.
    if (game().clubInfo) game().clubInfo->advertiseNum = 0;
}
