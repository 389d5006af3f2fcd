#include "game/app/GlobalAPI.h"

#include "game/art/IMovieManager.h"
#include "game/cell/IDragManager.h"
#include "game/clock/GameTime.h"
#include "game/common/PerGame.h"
#include "game/common/contracts.h"
#include "game/figure/ICharacterManager.h"
#include "game/loader/ICacheApi.h"
#include "game/loader/ILoaderApi.h"
#include "game/loader/IPreLoader.h"
#include "game/module/IModuleManager.h"
#include "game/net/ISocketManager.h"
#include "game/service/ILayerManager.h"
#include "game/service/ILoggerApi.h"
#include "game/service/PathManager.h"
#include "game/service/inputs.h"
#include "game/text/IPageBridge.h"
#include "game/tips/ITips.h"
#include "game/ui/IAlerts.h"
#include "game/view/IPanelCloseEffect.h"
#include "game/view/IQuickTips.h"
#include "game/view/IUiPostionManager.h"
#include "game/view/IWaitLoading.h"

GlobalAPI& api()
{
    static PerGame<GlobalAPI> services;
    return services();
}

GlobalAPI::GlobalAPI() = default;
GlobalAPI::~GlobalAPI() = default;

ISocketManager* GlobalAPI::getSocketManager(int64_t userId) const
{
    return userId != 0 && socketManagerFunc ? socketManagerFunc(userId) : socketManager.get();
}
