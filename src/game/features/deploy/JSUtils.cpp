/*
 * Connects the game with the browser page around it. setup() exposes the functions that the page
 * may call. In the other direction Page::call() is used, and the answer to checkTopVip() comes
 * back as a separate call from the page. Addresses come from the PathManager, may get their
 * {server_id} and {user} filled in, and pass through gotoPage(), which does nothing without a
 * page. F5(), and leaveGame() through it, has a second path for the native program, which needs
 * the function set by onRefresh().
 */
#include "game/features/deploy/JSUtils.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/vip/EnumTopVip.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/Page.h"
#include "runtime/net/HttpRequest.h"

namespace {

// These numbers go to the page's SetState, from setCloseState() and setFavoriteState() alike, so
// the page has to use the same ones.
enum CloseState { askFirst = 0, normal = 1, bookmarking = 2 };

// Empty until onRefresh() sets it; F5() tests for that.
PerGame<Fn> backToLogin;

const PathManager& paths()
{
    return *api().pathManager;
}

// Encodes the id, so that "a&b" becomes "a%26b" and can't split the query. The default is read
// anew at each call.
std::string withServer(std::string_view address, std::string_view serverId = game().tmpSite)
{
    return replaceAll(address, "{server_id}", encodeComponent(serverId));
}

std::string withUser(std::string_view address)
{
    return replaceAll(address, "{user}", encodeComponent(game().tmpUserName));
}

// Operators number their servers in their own ways. The configuration may have a row for each:
//     <SERVER_ID><rule platform="a" kind="number"/><rule platform="b" kind="offset" base="1000"/></SERVER_ID>
std::string topUpServerId()
{
    if (game().tmpSite.empty()) return {};
    for (const auto& rule : config().document.child("config").child("SERVER_ID").children("rule")) {
        if (rule.attribute("platform") != game().platform) continue;
        if (rule.attribute("kind") == "number") return siteNumber();
        // With base 1000 and site number 5 the id is 1005.
        if (rule.attribute("kind") == "offset")
            return numberText(toNumber(rule.attribute("base")) + toInt(siteNumber()));
    }
    // Reached without a rule for this platform, and also when its rule has another kind.
    return game().tmpSite;
}

} // namespace

void JSUtils::setup()
{
    if (!Page::available()) return;
    // Without a host name no host is allowed.
    if (const std::string host = Page::location("hostname"); !host.empty()) Page::allow(host);
    Page::expose("getCloseInfo", [](const Page::Arguments&) { return Value(getCloseInfo()); });
    Page::expose("closeGame", [](const Page::Arguments&) {
        closeGame();
        return Value();
    });
    Page::expose("topVipCallBack", [](const Page::Arguments& arguments) {
        // A call without an argument is ignored.
        if (!arguments.empty()) topVipCallBack(arguments[0].toInt());
        return Value();
    });
}

// --- Calls to the page ---

void JSUtils::updateViewSize()
{
    Page::call("doFullScene");
}

void JSUtils::F5()
{
    if (Page::available()) return Page::call("refresh");
    // Waits for the next turn: this ends the game, to which the caller belongs.
    if (backToLogin()) afterInGame(0, backToLogin());
}

void JSUtils::onRefresh(Fn refresh)
{
    backToLogin() = std::move(refresh);
}

void JSUtils::leaveGame()
{
    // With a page, the operator's page replaces the game in the same window.
    if (Page::available())
        gotoOffical(true);
    else
        F5();
}

void JSUtils::setCloseState(bool ask)
{
    Page::call("SetState", ask ? askFirst : normal);
}

void JSUtils::setFavoriteState(bool favorite)
{
    Page::call("SetState", favorite ? bookmarking : normal);
}

void JSUtils::addFavorite()
{
    if (!Page::available()) return notice("qorv.core.utils.JSUtils.lan13");
    Page::call("AddFavorite", withServer(paths().getFavoritePath()), game().GAME_NAME());
}

void JSUtils::checkTopVip()
{
    Page::call("checkTopVip");
}

std::string JSUtils::getUrlParams(std::string_view part)
{
    // Translates the game's names into properties of the browser's location. Other names pass
    // through as they are.
    if (part == "PathAndName") part = "pathname";
    if (part == "query") part = "search";
    if (part == "url") part = "href";
    return decodeUri(Page::location(part));
}

// --- Calls from the page ---

void JSUtils::closeGame()
{
    // The page may call while the game ends.
    if (const auto connection = api().socketManager) connection->disConnect();
}

void JSUtils::topVipCallBack(int state)
{
    if (state == EnumTopVip::VIP_STATE_TOP) bus::scene().emit(SceneModuleEvent::SHOW_TOP_VIP_PANEL);
}

// --- Pages on the web ---

void JSUtils::gotoPage(std::string_view address, bool self)
{
    if (Page::available()) gotoPage2(address, self);
}

void JSUtils::gotoPage2(std::string_view address, bool self)
{
    openAddress(address, self ? OpenIn::sameWindow : OpenIn::newWindow);
}

void JSUtils::gotoOffical(bool self)
{
    // The user goes in first, already encoded: a name that contains "{server_id}" has lost its
    // braces before the second replacement looks for them.
    gotoPage(withServer(withUser(paths().getOfficalPath())), self);
}

void JSUtils::gotoFill()
{
    const std::string& address = paths().getFillPath();
    // An empty path means that the operator takes no payments yet, so the player gets a notice
    // instead of a page.
    if (address.empty()) return notice("qorv.core.utils.JSUtils.chargeNotOpen");
    // Uses the operator's own number for the server, where the other pages get the plain site.
    gotoPage(withServer(withUser(address), topUpServerId()));
}

void JSUtils::gotoYuYue()
{
    gotoPage(withServer(paths().getYuYuePath()));
}

void JSUtils::gotoMobile()
{
    gotoPage(withServer(paths().getMobilePath()));
}

void JSUtils::gotoXsk()
{
    gotoPage(withServer(paths().getXsk()));
}

void JSUtils::gotoLuckCode()
{
    // This address goes out as configured, with no placeholder filled in.
    gotoPage(paths().getLuckCode());
}

void JSUtils::gotoLuckCodeTwo()
{
    gotoPage(paths().getLuckCodeTwo());
}

void StatUtils::doStat(int type)
{
    const auto request = create<HttpRequest>();
    request->fields = {
        {"type", std::to_string(type)}, {"user_name", game().tmpUserName}, {"rnd", numberText(rt::random())}};
    // Empty listeners take the failures that arrive after load() has returned. The catch below
    // takes those that are thrown at once.
    for (const EventType error : {ev::ioError, ev::securityError}) request->on(error, [] {});
    try {
        request->load(paths().getStatPath());
    } catch (const Error&) {
        return; // this operator keeps no statistics
    }
}
