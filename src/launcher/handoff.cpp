// The operations of TarneStarter that join it to the bootstrap and to the running game.

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/net/ISocketManager.h"
#include "game/features/deploy/JSUtils.h"
#include "launcher/SettingsPanel.h"
#include "launcher/TarneStarterUtil.h"
#include "launcher/bootstrap/TarnePrepare.h"
#include "launcher/login/LoginView.h"
#include "launcher/login/RegisterPanel.h"
#include "launcher/login/SkipMission.h"
#include "launcher/overlay/GameOverlay.h"
#include "launcher/overlay/TextTranslator.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/gpu/Stage.h"
#include "runtime/host/app.h"
#include "runtime/host/errors.h"

namespace launcher {

// Prepares one launch at a time: an earlier preparation is disposed before the next is made. The
// new one is stored before init runs, so code that init calls back into this object already finds
// it in currentPrepare.
void TarneStarter::hgPrepare(const Launch& launch)
{
    disposeCurrentPrepare();
    currentPrepare = create<TarnePrepare>(*this, launch);
    currentPrepare->init(this);
}

void TarneStarter::onPrepared(TarneParam& param)
{
    trace("SWF principal pronto. Inicializando jogo...");
    param.from_launcher = app::parameter("from_launcher");
    param.platParams->set("isTw", app::parameter("isTw"));
    // Only this platform gets the membership values; with another platform the loop is skipped and
    // platParams gains just isTw here.
    if (param.platform == "tolvane")
        for (const char* key : {"isvip", "viplevel", "viptype", "paytype", "isgoldvip", "goldlevel"})
            param.platParams->set(key, app::parameter(key));
    try {
        const auto game = create<Tarne>();
        // Held before init runs, so a game whose init throws is still in tarne and the next
        // closeCurrentGame ends it.
        tarne = game;
        // Moves param into the game, so whatever is needed from it must be read before this line.
        game->init(std::move(param));
        // The callback may outlive this object, hence the weak reference: once the launcher is
        // gone, a refresh does nothing.
        JSUtils::onRefresh([shell = Weak<TarneStarter>(this)] {
            if (shell) shell->refresh();
        });
        add(game);
        layoutGameDisplay();
        overlay->showGameControls();
        settingsPanel->applyRuntimeSettings();
    } catch (const std::exception& error) {
        trace(error);
        showLogin();
        mobileSetStatus("Nao foi possivel iniciar o jogo.");
    }
}

void TarneStarter::registerCallBack(int64_t roleId, const std::string& userName)
{
    // Null when no game is held, or when tarne holds something other than a Tarne.
    auto* game = cast<Tarne>(tarne.get());
    if (!game) return; // the game will start with this role
    game->setIdAndName(roleId, userName);
    game->registerComplete();
}

void TarneStarter::applyGameSizeToLoadedGame()
{
    if (!tarne || !stage()) return;
    auto& size = config();
    size.FORCE_GAME_WIDTH = settingsPanel->mobileGameWidth;
    size.FORCE_GAME_HEIGHT = settingsPanel->mobileGameHeight;
    size.setGameSize(settingsPanel->getLogicalGameWidth(), settingsPanel->getLogicalGameHeight());
    // Comes last, because whoever lays itself out on this event must already find the new sizes in
    // config().
    stage()->emit(ev::resize); // makes the game and the launcher lay themselves out anew
}

void TarneStarter::refresh()
{
    const std::string address = TarneStarterUtil::getUrlParams("href");
    if (!address.empty()) return TarneStarterUtil::gotoPage(address, true);
    returnToLogin();
}

void TarneStarter::returnToLogin(std::string_view text)
{
    cleanupGameSessionForLogin();
    showLogin();
    mobileSetStatus(text);
}

// --- The end of a game. Each of these may also be called when there is nothing to end. ---

void TarneStarter::closeCurrentGame()
{
    // The field is emptied before dispose runs, so a nested call finds nothing to end. The local
    // reference keeps the game alive until it has left its parent.
    const auto game = std::exchange(tarne, nullptr);
    if (!game) return;
    if (auto* running = cast<IDispose>(game.get())) guarded([&] { running->dispose(); });
    game->removeFromParent();
}

void TarneStarter::disposeCurrentPrepare()
{
    if (const auto prepare = std::exchange(currentPrepare, nullptr)) guarded([&] { prepare->dispose(); });
}

void TarneStarter::disposeGlobalGameServices()
{
    // The manager leaves the global slot before it disconnects, so code that runs meanwhile can't
    // pick up the closing connection there.
    if (const auto manager = std::exchange(api().socketManager, nullptr)) guarded([&] { manager->disConnect(); });
    pergame::end(); // also ends all downloads that are under way
}

void TarneStarter::disposeGpuStage()
{
    if (auto* gpu = gpu::Stage::current()) gpu->dispose();
}

void TarneStarter::removeRootGameControls()
{
    for (const auto& button : topButtons)
        if (button && button->parent() == this) button->removeFromParent();
}

void TarneStarter::removeStaleGameChildren()
{
    // Counts down, because removing a child shifts the indexes of those after it. Counting up
    // would skip the neighbour of each removed child.
    for (int i = count(); i-- > 0;)
        if (child(i) != mobileLogin.get() && child(i) != settingsPanel.get() && child(i) != registerPanel.get())
            removeAt(i);
}

// Also runs directly before a new start, not just on the way to the login. The game ends first,
// while the connection and the GPU stage that it may use still exist. The sweep over the children
// comes last and takes what the earlier steps left, except the login view and the settings and
// register panels.
void TarneStarter::cleanupBeforeGameStart()
{
    closeCurrentGame();
    disposeCurrentPrepare();
    disposeGlobalGameServices();
    disposeGpuStage();
    overlay->removeFunctionsPanel();
    skipMission->removeConfirmPanel();
    removeRootGameControls();
    TarneStarterUtil::removeLoadingImg();
    removeStaleGameChildren();
}

void TarneStarter::cleanupGameSessionForLogin()
{
    translator->stop();
    overlay->hideGameActionStatus();
    cleanupBeforeGameStart();
}

} // namespace launcher
