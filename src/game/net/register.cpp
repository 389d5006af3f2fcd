#include "game/net/register.h"

#include "game/common/Registrar.h"
#include "game/net/LoginMessages.h"
#include "game/net/MapMessages.h"
#include "game/net/SocketManager.h"

void registerNet(Registrar& add)
{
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
    add.handler<MapEnterSocketHandler>();
}
