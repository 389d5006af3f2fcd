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

// The services of the running game. The entry makes the first ones at the hand-over, setup() the rest when the common
// art is in; a feature finds them all. Only the cache and the decoder may be absent, and the connection at the end.
class GlobalAPI {
public:
    GlobalAPI();
    ~GlobalAPI();
    void init();

    // Creates by class name, in their order, the services that need the common art. A name that nobody registered
    // leaves its field empty.
    void setup(Container& root);

    // 0 is the player's own connection.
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
