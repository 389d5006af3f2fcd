/*
 * Builds the services that the rest of the game reaches through api(), and answers a lost or
 * failed server connection. setup() makes the services by class name and stores them in fields of
 * the one GlobalAPI object. It also hooks the two connection handlers to the main socket manager,
 * and these find the message boxes and the page through api() again when an event comes. The
 * layer, path, loader and waiting services aren't made here, so they must be in their fields
 * before setup() hands them on.
 */
#include "game/app/GlobalAPI.h"

#include "game/app/CommonConfig.h"
#include "game/app/GlobalData.h"
#include "game/art/IMovieManager.h"
#include "game/battle/IBattleSounds.h"
#include "game/cell/IDragManager.h"
#include "game/clock/GameTime.h"
#include "game/common/PerGame.h"
#include "game/common/contracts.h"
#include "game/common/notice.h"
#include "game/effect/IEffects.h"
#include "game/figure/ICharacterManager.h"
#include "game/hud/IHud.h"
#include "game/loader/ICacheApi.h"
#include "game/loader/ILoaderApi.h"
#include "game/loader/IPreLoader.h"
#include "game/module/IModuleManager.h"
#include "game/net/ISocketManager.h"
#include "game/net/SocketDebugInfo.h"
#include "game/net/SocketEvent.h"
#include "game/service/ILayerManager.h"
#include "game/service/ILoggerApi.h"
#include "game/service/LanguageManager.h"
#include "game/service/PathManager.h"
#include "game/service/inputs.h"
#include "game/text/IMessageMarkup.h"
#include "game/text/IPageBridge.h"
#include "game/tips/ITips.h"
#include "game/ui/IAlerts.h"
#include "game/view/IPanelCloseEffect.h"
#include "game/view/IQuickTips.h"
#include "game/view/IReconnectView.h"
#include "game/view/IUiPostionManager.h"
#include "game/view/IWaitLoading.h"
#include "runtime/event/types.h"
#include "runtime/text/TextField.h"

GlobalAPI& api()
{
    static PerGame<GlobalAPI> services;
    return services();
}

GlobalAPI::GlobalAPI() = default;
GlobalAPI::~GlobalAPI() = default;

namespace {

void connectionLost()
{
    if (config().beKick) return; // that has a box of its own
    // The page is optional, so its calls are guarded here and again in the closing callback, which
    // runs later and looks it up afresh.
    if (api().page) api().page->setCloseState(false);
    const auto box = alert({.text = LanguageManager::getWord("qorv.common.gameServerBreak"),
                            .title = LanguageManager::getWord("qorv.common.pomptAlertTitle"),
                            .parent = alertLayer(),
                            // However it closes, once.
                            .clickClose = [](int) {
                                if (api().page) api().page->reload();
                            }});
    // alert() returns null while there is no alert service, and then there is nothing to hang the
    // details on.
    if (!box) return;

    // For whoever reports the break: a press selects it all.
    const auto details = create<TextField>();
    details->setMultiline(true);
    // The literal "beKickfalse" below is accurate, because a true beKick has already returned at
    // the top.
    const auto& connection = *game().debugInfo->socketInfo;
    details->setText("\nbeKickfalse\n" + connection.reconnectTimeStr() + "\n" + connection.breakTimeStr() + "\n"
                     + connection.lastHeartTimeStr());
    details->setX(60);
    details->setY(120);
    // The width is measured from the text, so this has to come after setText().
    details->setWidth(details->textWidth() + 4);
    details->setHeight(16);
    details->on(ev::pointerDown, details.get(), &TextField::selectAll);
    box->add(details);
}

void connectionFailed()
{
    if (api().page) api().page->setCloseState(false);
    alert({.text = LanguageManager::getWord("qorv.common.connectServerFail"),
           .title = LanguageManager::getWord("qorv.common.pomptAlertTitle"),
           .parent = alertLayer()});
    if (api().waitingLoading) api().waitingLoading->hide();
}

} // namespace

void GlobalAPI::setup(Container& root)
{
    // The interface to ask for is deduced from the field itself, so a call names only the field
    // and the class. A null result is stored as well and gives false, which makes the callers
    // below skip the setup of a service that couldn't be made.
    const auto make = [](auto& field, std::string_view className) {
        using Service = std::remove_reference_t<decltype(*field)>;
        field = Domain::program()->make<Service>(className);
        return field != nullptr;
    };

    if (make(dragManager, "qorv.drag.DragManager")) dragManager->setup(root);
    if (make(clickDragManager, "qorv.drag.ClickDragManager")) clickDragManager->setup(root);
    if (make(moduleManager, "qorv.module.ModuleManager"))
        moduleManager->setup(layerManager.get(), pathManager.get(), loaderAPI.get(), waitingLoading.get());
    if (make(socketManager, "qorv.socket.SocketManager")) {
        socketManager->on(SocketEvent::SOCKET_CLOSE, [] { connectionLost(); });
        socketManager->on(SocketEvent::CONNECT_FAIL, [] { connectionFailed(); });
    }
    make(tickManager, "qorv.tick.TickManager");
    // The clock is passed on as a plain pointer, so tickManager has to be made before this line.
    if (make(characterManager, "qorv.character.CharacterManager"))
        characterManager->setup(loaderAPI.get(), pathManager.get(), tickManager.get());
    make(keyboardApi, "qorv.keyboard.KeyboardManager");
    make(clientLoggerApi, "qorv.log.LoggerManager");
    make(uiPostionManager, "qorv.ui.UiPostionManager");
    make(focusApi, "qorv.focus.MyFocusManager");
    if (page) page->setup();
}

ISocketManager* GlobalAPI::getSocketManager(int64_t userId) const
{
    // With userId 0, or with no socketManagerFunc set, the main connection is returned. With
    // userId 7 and a function set, the result is socketManagerFunc(7), and a null from it is not
    // replaced by the main connection.
    return userId != 0 && socketManagerFunc ? socketManagerFunc(userId) : socketManager.get();
}
