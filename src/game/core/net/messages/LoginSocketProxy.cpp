#include "game/core/net/messages/LoginSocketProxy.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/features/vip/VipMessages.h"

namespace {

// Tells the server which membership the player has at the operator's portal. Only one operator's portal has members.
void sendPortalVip()
{
    const auto value = [](std::string_view key) { return game().platParams->get(key).toInt(); };
    GetTolvaneRewardInfoHandler::send(value("isvip"), value("viplevel"), value("viptype"), value("paytype"),
                                      value("isgoldvip"), value("goldlevel"));
}

} // namespace

void LoginSocketProxy::loginSocket(Ref<Object> socket)
{
    api().socketManager->setSocket(std::move(socket));
    if (game().isVisitor) return GuestLoginSocketHandler::sendLogin(game().tmpId, game().tmpUserName);
    LoginSocketHandler::sendLogin();
    if (game().platform == "tolvane") sendPortalVip();
}
