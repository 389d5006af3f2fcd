#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}

class CharacterManager;
class GameTime;
class IAlerts;
class ICacheApi;
class IDecode;
class IDragManager;
class IFocusApi;
class IKeyboardApi;
class ILayerManager;
class ILoaderApi;
class ILoggerApi;
class IModuleManager;
class IMovieManager;
class IPanelCloseEffect;
class PathManager;
class IPreLoader;
class IQuickTips;
class ISocketManager;
class ITickManager;
class IUiPostionManager;
class IWaitLoading;

// The services of the running game. Tarne makes the first ones, setup() the others once the common art is loaded.
// Features can rely on all of them but `cacheManager` and `decodeApi`, which may be none. `socketManager` is none, too,
// once the game ends.
class GlobalAPI {
public:
    GlobalAPI();
    ~GlobalAPI();
    void init();

    // Makes the services that need the common art. A service whose class nobody has registered stays none.
    void setup(Container& root);

    // Returns the connection for that user. 0 stands for the player's own connection.
    ISocketManager* getSocketManager(int64_t userId = 0) const;

    Ref<PathManager> pathManager;
    Ref<IDecode> decodeApi;
    Ref<ILayerManager> layerManager;
    Ref<IModuleManager> moduleManager;
    Ref<ILoaderApi> loaderAPI;
    Ref<IPreLoader> preLoaderAPI;
    Ref<ISocketManager> socketManager;
    std::function<ISocketManager*(int64_t)> socketManagerFunc;
    Ref<IDragManager> dragManager;
    Ref<IDragManager> clickDragManager;
    Ref<IMovieManager> movieManagerApi;
    Ref<ICacheApi> cacheManager;
    Ref<CharacterManager> characterManager;
    Ref<ITickManager> tickManager;
    Ref<IKeyboardApi> keyboardApi;
    Ref<ILoggerApi> clientLoggerApi;
    Ref<IUiPostionManager> uiPostionManager;
    Ref<IPanelCloseEffect> panelCloseEffect;
    Ref<IFocusApi> focusApi;
    Ref<GameTime> gameTime;
    Ref<IWaitLoading> waitingLoading;

    Ref<IAlerts> alerts;
    Ref<IQuickTips> quickTips;

private:
    GlobalAPI(GlobalAPI&&) noexcept;
};

GlobalAPI& api();
