/*
 * Hands the connection's class and the message handlers to the registrar, grouped by subject.
 * Besides the handlers, it defers the hook for the client's log to a later moment and ties two
 * requests to their modules.
 */
#include "game/core/net/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/SocketManager.h"
#include "game/core/net/messages/ClockMessages.h"
#include "game/core/net/messages/EconomyMessages.h"
#include "game/core/net/messages/InfantMessages.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/core/net/messages/PlayerMessages.h"
#include "game/core/net/messages/SettingMessages.h"
#include "game/core/net/messages/SystemMessages.h"

void registerNet(Registrar& add)
{
    // The class is registered under a name in text form, so renaming the C++ class doesn't change
    // that name.
    add.type<SocketManager>("qorv.socket.SocketManager");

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
    // LoggerSocketHandler doesn't derive from Handler and only sends, so its function is added to
    // the logger instead. The lambda looks up `clientLoggerApi` when it runs, not while
    // registerNet() does.
    add.at(Moment::commonArt, [] { api().clientLoggerApi->add(LoggerSocketHandler::send); });

    // Most of these only receive. PlayerFlowSocketHandler only sends, and SyncPlayerOnlineState
    // does both under one code.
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
    // Unlike its neighbours, this handler has state of its own: `gain_` takes the value from the
    // packet and passes it on through the gate of the SCENE module.
    add.handler<OffLineExpSocketHandler>();

    // The answer to sendMapEnter() arrives under the same code as the request, so this one type
    // serves both directions.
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
    // Both requests are passed as functions and not called here, so registering sends nothing
    // itself.
    add.firstRequest(ModuleType::ZHAO_CAI, UpdateSelfZhaocaiNumSocketHandler::sendUpdate);
    add.firstRequest(ModuleType::JU_HUN, JuhunGetInfoSocketHandler::send);
}
