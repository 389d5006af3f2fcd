/*
 * Registers the network layer: the socket manager and the handlers for general messages, from
 * login, clock and settings to the player's data and movement on the map. The handlers are named
 * as types, so a new one in this group needs its include above and its line here. One callback
 * waits for a later moment, to give the client's log its way to the server.
 */
#include "game/net/register.h"

#include "game/app/GlobalAPI.h"
#include "game/common/Registrar.h"
#include "game/net/ClockMessages.h"
#include "game/net/EconomyMessages.h"
#include "game/net/InfantMessages.h"
#include "game/net/LoginMessages.h"
#include "game/net/MapMessages.h"
#include "game/net/PlayerMessages.h"
#include "game/net/SettingMessages.h"
#include "game/net/SocketManager.h"
#include "game/net/SystemMessages.h"

void registerNet(Registrar& add)
{
    add.type<SocketManager>("qorv.socket.SocketManager");

    // Session messages: login, reconnection, ping and the creation of a role.
    add.handler<AccountHeartBeatSocketHandler>();
    add.handler<LoginSocketHandler>();
    add.handler<GuestLoginSocketHandler>();
    add.handler<PingSocketHandler>();
    add.handler<ReconnectSocketHandler>();
    add.handler<AccountLostConnectSocketHandler>();
    add.handler<CreateRoleSocketHandler>();
    add.handler<SkipNewhandSocketHandler>();
    add.handler<GMSendMessageSocketHandler>();
    add.handler<GMSelectRoleSocketHandler>();

    add.handler<SysDateSocketHandler>();
    add.handler<PlayerFreeInfoSocketHandler>();
    add.handler<SysMessSocketHandler>();
    add.handler<SettingInitSocketHandler>();
    add.handler<SettingChangeSocketHandler>();
    add.handler<UpdateFilterWords>();
    add.handler<CacheVersionUpdateSocketHandler>();
    // The logger is looked up when the moment comes, not during registration, so it may be made
    // after this function has run. Without a logger nothing is connected. LoggerSocketHandler
    // lends its send function here and isn't among the handlers that this function adds.
    add.at(Moment::commonArt, [] {
        if (const auto& logger = api().clientLoggerApi) logger->add(LoggerSocketHandler::send);
    });

    // The player's data change through many separate messages, and each has its own handler.
    add.handler<DynUpdateUserInfoSocketHandler>();
    add.handler<UpdateUserInfoSocketHandler>();
    add.handler<UpdateSelfExpSocketHandler>();
    add.handler<UpdateSelfReduceExpSocketHandler>();
    add.handler<UpdateSelfPhysicalSocketHandler>();
    add.handler<PlayerSelfLifeexpSocketHandler>();
    add.handler<YuanBaoScoreUpdateSocketHandler>();
    add.handler<ReputationUpdateSocketHandler>();
    add.handler<PlayerDynamicInfoUpdateSocketHandler>();
    add.handler<PlayerUpdateSexSocketHandler>();
    add.handler<SyncPlayerOnlineState>();
    add.handler<PlayerFlowSocketHandler>();
    add.handler<TransportSecureHandler>();
    add.handler<TransportRobTimeHandler>();
    add.handler<OffLineExpSocketHandler>();

    // This one works in both directions: its sendMapEnter() also makes the request.
    add.handler<MapEnterSocketHandler>();
    add.handler<MapFirstEnterSocketHandler>();
    add.handler<PlayerMoveStepSocketHandler>();

    add.handler<AccountInfantHandler>();
    add.handler<AccountInfantTimeHandler>();
    add.handler<AccountOnTimeHandler>();
    add.handler<AccountInfantControlHandler>();

    add.handler<BuyVigorHandler>();
    add.handler<UpdateSelfZhaocaiNumSocketHandler>();
    add.handler<JuhunGetInfoSocketHandler>();
}
