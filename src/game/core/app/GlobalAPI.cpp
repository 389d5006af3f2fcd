/*
 * Owns the game's services, from their making in setup() to their staged release at the end of the
 * game. setup() makes them by class name, and the socket manager's close and failure events lead
 * to the two handlers, which reset the page's close state, end the waiting and show a box. init()
 * registers the release step. The layer, path, loader and waiting services must be in their fields
 * before setup(), which passes them to the module manager.
 */
#include "game/core/app/GlobalAPI.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/IMovieManager.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/IAlerts.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/contracts.h"
#include "game/core/common/notice.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/IPreLoader.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/net/SocketEvent.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/ILoggerApi.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/input/inputs.h"
#include "game/features/deploy/JSUtils.h"
#include "game/widgets/cell/IDragManager.h"
#include "game/widgets/view/IQuickTips.h"
#include "game/widgets/view/IUiPostionManager.h"
#include "game/widgets/view/IWaitLoading.h"
#include "game/widgets/view/connectionViews.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "game/world/figure/CharacterManager.h"
#include "runtime/event/types.h"
#include "runtime/text/TextField.h"

GlobalAPI& api()
{
    static PerGame<GlobalAPI, pergame::Turn::last> services;
    return services();
}

GlobalAPI::GlobalAPI() = default;
GlobalAPI::GlobalAPI(GlobalAPI&&) noexcept = default;
GlobalAPI::~GlobalAPI() = default;

// At the end of the game most services go first: while they and other objects end, they may still use the frame clock,
// the paths and the loaders.
void GlobalAPI::init()
{
    // The callback keeps a plain pointer to this object, so the object must still exist when the
    // game ends.
    pergame::onEnd([this] {
        // Moving everything into a local makes the scope decide the order. The clock, the paths
        // and the loaders are put back into this object first, and the other services are let go
        // when the local is destroyed at the closing brace. Code that runs during that destruction
        // still finds these three through api(). A further service needed that late has to be put
        // back here as well.
        const GlobalAPI others(std::move(*this));
        tickManager = others.tickManager;
        pathManager = others.pathManager;
        loaderAPI = others.loaderAPI;
    });
}

namespace {

void connectionLost()
{
    // This return comes before any change, so a kick leaves the close state and the waiting as
    // they are.
    if (config().beKick) return; // a kicked player sees another box
    JSUtils::setCloseState(false);
    endWaiting();
    const auto box = alert({.text = LanguageManager::getWord("qorv.common.gameServerBreak"),
                            .title = LanguageManager::getWord("qorv.common.pomptAlertTitle"),
                            .parent = alertLayer(),
                            // Called once, however the box closes.
                            .clickClose = [](int) { JSUtils::F5(); },
                            .first = true});

    // Details for a player who reports the lost connection. A press selects the whole text.
    const auto details = create<TextField>();
    details->setMultiline(true);
    // Only a false beKick gets this far, which is why the text below can state it as a literal.
    const auto& connection = *game().debugInfo->socketInfo;
    details->setText("\nbeKickfalse\n" + connection.reconnectTimeStr() + "\n" + connection.breakTimeStr() + "\n"
                     + connection.lastHeartTimeStr());
    details->move(60, 120);
    // The text has to be set by now, since the field is sized to its measured width plus 4 pixels.
    details->setWidth(details->textWidth() + 4);
    details->setHeight(16);
    details->on(ev::pointerDown, details.get(), &TextField::selectAll);
    box->add(details);
}

void connectionFailed()
{
    JSUtils::setCloseState(false);
    endWaiting();
    alert({.text = LanguageManager::getWord("qorv.common.connectServerFail"),
           .title = LanguageManager::getWord("qorv.common.pomptAlertTitle"),
           .parent = alertLayer()});
}

} // namespace

void GlobalAPI::setup(Container& root)
{
    // Stores the new service in the field, even if it is null, and returns whether there is one.
    // The service type follows from the field's own type, so a field and its class name must fit
    // together.
    const auto make = [](auto& field, std::string_view className) {
        using Service = std::remove_reference_t<decltype(*field)>;
        field = Domain::program()->make<Service>(className);
        return field != nullptr;
    };

    if (make(dragManager, "qorv.drag.DragManager")) dragManager->setup(root);
    if (make(clickDragManager, "qorv.drag.ClickDragManager")) clickDragManager->setup(root);
    // The plain pointers passed here are read at this moment. A service put into one of those
    // fields later doesn't reach the module manager through this call.
    if (make(moduleManager, "qorv.module.ModuleManager"))
        moduleManager->setup(layerManager.get(), pathManager.get(), loaderAPI.get(), waitingLoading.get());
    // The handlers are attached only to this main socket manager, not to those that
    // socketManagerFunc returns.
    if (make(socketManager, "qorv.socket.SocketManager")) {
        socketManager->on(SocketEvent::SOCKET_CLOSE, [] { connectionLost(); });
        socketManager->on(SocketEvent::CONNECT_FAIL, [] { connectionFailed(); });
    }
    make(tickManager, "qorv.tick.TickManager");
    // The character manager gets no setup call here, unlike the drag and module managers.
    make(characterManager, "qorv.character.CharacterManager");
    make(keyboardApi, "qorv.keyboard.KeyboardManager");
    make(clientLoggerApi, "qorv.log.LoggerManager");
    make(uiPostionManager, "qorv.ui.UiPostionManager");
    make(focusApi, "qorv.focus.MyFocusManager");
    JSUtils::setup();
}

ISocketManager* GlobalAPI::getSocketManager(int64_t userId) const
{
    // The condition groups as (userId != 0 && socketManagerFunc), so both must hold for the
    // function to be asked. An id of 0 always means the main connection, and so does any id while
    // no function is set.
    return userId != 0 && socketManagerFunc ? socketManagerFunc(userId) : socketManager.get();
}
