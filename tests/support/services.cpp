/*
 * Fills the shared object behind api() with services, then sets up the two UI managers from them.
 * The order matters at the end: UIManager::setup takes the pop layer, the movie manager and the
 * close effect out of that object, so these must be assigned first. The overload without a
 * parameter makes a container of its own and takes the same path.
 */
#include "support/services.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/MovieManager.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/input/KeyboardManager.h"
#include "game/widgets/skin/register.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/view/UiPostionManager.h"
#include "game/widgets/view/motion/PanelCloseEffect.h"
#include "game/world/figure/CharacterManager.h"
#include "runtime/base/Xml.h"
#include "support/FakeConnection.h"
#include "support/FakeLoaders.h"
#include "support/FakeModules.h"
#include "support/FakeNotices.h"

void startServices(Container& root)
{
    // A reference, so that the assignments below change the shared object.
    auto& services = api();
    services.pathManager = create<PathManager>(Xml::read("<data><config><SITE value='http://site/'/></config></data>"));
    services.layerManager = create<LayerManager>(root);
    services.movieManagerApi = create<MovieManager>();
    services.panelCloseEffect = create<PanelCloseEffect>();
    services.uiPostionManager = create<UiPostionManager>();
    services.characterManager = create<CharacterManager>();
    // Without a stage, keyboardApi keeps whatever it held before the call.
    if (root.stage()) services.keyboardApi = create<KeyboardManager>();

    services.socketManager = create<FakeConnection>();
    services.loaderAPI = create<FakeLoaders>();
    services.moduleManager = create<FakeModules>();
    services.alerts = create<FakeAlerts>();
    services.quickTips = create<FakeTips>();
    services.waitingLoading = create<FakeWaiting>();

    // Lets panels be made without art.
    ui::UIManager::setup(services.layerManager->getPopLayer(), *services.movieManagerApi, *services.panelCloseEffect);
    skin::TarneUIManager::setup();
}

void startServices()
{
    startServices(*create<Container>());
}
