/*
 * Applies the server's messages about play time: one ends the game through a box, one passes the
 * time on to playTime, and one sets the mode that playTime works by and may ask for registration.
 * The result of a registration goes back as a single byte.
 */
#include "game/core/net/messages/InfantMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/playtime/playTime.h"
#include "game/widgets/view/connectionViews.h"
#include "runtime/base/numbers.h"

void AccountInfantHandler::send(std::string_view cm)
{
    sendPacket(code, i8(toInt(cm)));
}

void AccountInfantTimeHandler::handlePackage(PackageIn& in)
{
    constexpr int now = 1;
    constexpr int soon = 2;
    const int end = in.readByte();
    // Other values leave the game running.
    if (end != now && end != soon) return;
    config().beKick = true;
    endWaiting();
    // Both cases show the same box, whose closing leaves the game. They differ in the text and in
    // the seconds: 10 for an end that is near, 0 for one that has come.
    alert({.text = LanguageManager::getWord(end == now ? "tarne.login.fcmTime1" : "tarne.login.fcmTime2"),
           .title = LanguageManager::getAlertTitle(),
           .parent = alertLayer(),
           .closeAble = false,
           // Esc closes it too.
           .clickClose = [](int) { JSUtils::leaveGame(); },
           .seconds = end == soon ? 10 : 0,
           .first = true});
}

void AccountOnTimeHandler::handlePackage(PackageIn& in)
{
    playTime::report(in.readInt());
}

void AccountInfantControlHandler::handlePackage(PackageIn& in)
{
    game().enthralType = in.readByte() == 0 ? playTime::unregulated : playTime::byPrompt;
    // The values "0" and "2" count as not registered.
    const bool registered = game().tmpCM != "0" && game().tmpCM != "2";
    if (game().enthralType == playTime::unregulated || registered) return;
    alert({.text = LanguageManager::getWord("qorv.core.socketHandlers.login.AccountInfantControlHandler.lan0"),
           .flags = MAlertFlag::FILLIN | MAlertFlag::MINOR,
           .close = [](CloseResult result) {
               // The other button, or closing the box, leaves the registration unopened, and the
               // game goes on.
               if (result.detail == MAlertFlag::FILLIN) playTime::openRegistration();
           }});
}
