/*
 * Carries the session from login to its end. The login reply sets the clock and the player's data
 * before it asks for a map and emits LOGIN, so listeners find both filled in. From then on a tick
 * adds up time and sends heartbeats, whose replies correct the clock and complete the record in
 * SocketDebugInfo. Other replies end a reconnection, report on a new role or force the player out.
 */
#include "game/core/net/messages/LoginMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/view/connectionViews.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

void LoginSocketHandler::sendLogin()
{
    const auto& g = game();
    // The order of the arguments is the order of the fields in the packet.
    sendPacket(code, g.tmpId, g.version, toInt32(rt::random() * 1000), g.isVisitor, g.tmpUserName, g.tmpSite, g.tmpTime,
               g.tmpSign, g.tmpCM);
}

void LoginSocketHandler::handlePackage(PackageIn& in)
{
    GameTime::synchronise(in.readInt(), true);
    config().OPEN_SERVER_TIME = in.readDate().milliseconds;
    constexpr int merged = 1;
    // The second date is in the packet only when this byte is 1. Reading it in other cases would
    // shift every field after it.
    if (in.readByte() == merged) config().MERGE_SERVER_TIME = in.readDate().milliseconds;

    auto& player = selfPlayer();
    player.userId = in.readNumber();
    player.platform = in.readString();
    // Takes over the same packet at the current position, so it has to follow the three reads
    // above.
    PackageUtil::readSelfPlayer(player, in);
    PromptTipUtil::loginPhysical();

    // Outside the first map, the map is requested here, before LOGIN is emitted.
    if (!MapTemplateList::isInFirstMap()) MapEnterSocketHandler::sendMapEnter(-1);
    bus::common().emit(CommonModuleEvent::LOGIN);
}

void AccountHeartBeatSocketHandler::send()
{
    sendPacket(code, true);
    game().debugInfo->socketInfo->heartTimerSend(clock::millis());
}

void AccountHeartBeatSocketHandler::init()
{
    api().tickManager->addTick(this);
}

void AccountHeartBeatSocketHandler::update(int, double dt)
{
    // At the first frame, and when the machine's clock was set back, the duration of the frame counts.
    const double now = clock::now();
    // The exchange also stores the new time. If the clock goes from 10000 back to 4000, the
    // difference is −6000, so the frame's duration is added instead, and the next frame measures
    // from 4000.
    const double elapsed = now - std::exchange(last_, now);
    passed_ += elapsed > 0 ? elapsed : dt;
    if (passed_ < SEND_TIME) return;
    // The surplus is dropped: after a gap of 300000 ms one heartbeat goes out, not two.
    passed_ = 0;
    send();
}

void AccountHeartBeatSocketHandler::handlePackage(PackageIn& in)
{
    // The clock is set first, so the receive time recorded below is in the corrected server time.
    GameTime::synchronise(in.readInt());
    game().debugInfo->socketInfo->heartTimerReceive(clock::millis());
}

void ReconnectSocketHandler::handlePackage(PackageIn&)
{
    bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS);
}

// Closes any waiting view before it shows the server's reason, and gives the player no way back
// into the game.
void AccountLostConnectSocketHandler::handlePackage(PackageIn& in)
{
    JSUtils::setCloseState(false);
    config().beKick = true;
    endWaiting();
    alert({.text = in.readString(),
           .title = LanguageManager::getAlertTitle(),
           .parent = alertLayer(),
           // The game is left however the box closes, for there is no game to go back to.
           .clickClose = [](int) { JSUtils::leaveGame(); },
           .first = true});
}

void CreateRoleSocketHandler::handlePackage(PackageIn& in)
{
    // Only a refusal carries a text, so the string is read in that branch alone.
    if (in.readByte() == 0)
        bus::createRole().emit(CreateRoleModuleEvent::CREATE_ROLE_SUCCESS);
    else
        bus::createRole().emit(CreateRoleModuleEvent::CREATE_ROLE_FAILURE, in.readString());
}

void GetLoginDataSocketHandler::send(const Parts& parts)
{
    // Each part has its own bit, from 2 for vip to 15 for the bag. Mail and bag together give
    // 16384 + 32768 = 49152.
    const int mask = parts.vip << 2 | parts.gift << 3 | parts.title << 4 | parts.buff << 5 | parts.hangUp << 6
                     | parts.pet << 7 | parts.skillBar << 8 | parts.skill << 9 | parts.enthral << 10 | parts.group << 11
                     | parts.task << 12 | parts.friends << 13 | parts.mail << 14 | parts.bag << 15;
    // The mask is captured by value, since the request may be sent after `parts` is gone.
    whenConnected([mask] { sendPacket(code, mask); });
}

void GMSendMessageSocketHandler::handlePackage(PackageIn& in)
{
    // True picks the text ending in lan1, false the one ending in lan0.
    notice(in.readBoolean() ? "qorv.core.socketHandlers.gm.GMSendMessageSocketHandler.lan1"
                            : "qorv.core.socketHandlers.gm.GMSendMessageSocketHandler.lan0");
}

void GMSelectRoleSocketHandler::handlePackage(PackageIn&)
{
    // The packet's content isn't read, as its arrival alone opens the module.
    ModuleOpenUtil::open(ModuleType::CREATE_ROLE);
}
