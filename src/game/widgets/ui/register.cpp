/*
 * Hooks the UI library's panels, buttons and views into the game. registerUi() records the types
 * and leaves the rest to setup(), which runs at Moment::init and reads its services through api(),
 * so the layer manager, the movie manager and the close effect have to be there by then. From then
 * on, alerts asked for through IAlerts appear as panels of the library.
 */
#include "game/widgets/ui/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/widgets/view/UiPostionManager.h"
#include "game/widgets/view/motion/PanelCloseEffect.h"

namespace {

struct Alerts : IAlerts {
    Ref<Container> show(AlertOptions options) override
    {
        // Read before the call below, because that call moves `options` and C++ leaves the order
        // of its arguments open. 10 gives a timed alert, 0 or less a plain one.
        const int seconds = options.seconds;
        if (seconds > 0) return ui::MTimerAlert::show(seconds, MAlertFlag::OK, std::move(options));
        return ui::MAlert::show(std::move(options));
    }
};

// Lets a button class be made by its name, with the type and the caption as arguments.
template <class Button> void addCachedButton(const std::string& name)
{
    classes::add("vosk.ui.mcache.btns." + name, typeid(Button), [](const Class::Arguments& arguments) -> Ref<Object> {
        const Value given = create<List>(arguments);
        return create<Button>(given[0].toInt(), given[1].text());
    });
}

void setup()
{
    auto& services = api();
    ui::UIManager::setup(services.layerManager->getPopLayer(), *services.movieManagerApi, *services.panelCloseEffect);
    services.alerts = create<Alerts>();
}

} // namespace

void registerUi(Registrar& add)
{
    add.type<PanelCloseEffect>("qorv.core.view.PanelCloseEffect");
    add.type<UiPostionManager>("qorv.ui.UiPostionManager");
    addCachedButton<ui::MCacheAsset1Btn>("MCacheAsset1Btn");
    addCachedButton<ui::MCacheAsset4Btn>("MCacheAsset4Btn");
    addCachedButton<ui::MCacheAsset13Btn>("MCacheAsset13Btn");
    add.at(Moment::init, setup);
}
