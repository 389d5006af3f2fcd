#include "game/widgets/ui/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/ILayerManager.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/widgets/view/PanelCloseEffect.h"
#include "game/widgets/view/UiPostionManager.h"

namespace {

struct Alerts : IAlerts {
    Ref<Container> show(AlertOptions options) override
    {
        const int seconds = options.seconds;
        if (seconds > 0) return ui::MTimerAlert::show(seconds, MAlertFlag::OK, std::move(options));
        return ui::MAlert::show(std::move(options));
    }
};

void setup()
{
    auto& services = api();
    ui::UIManager::setup(&services.layerManager->getPopLayer(), services.movieManagerApi.get(),
                         services.panelCloseEffect.get());
    services.alerts = create<Alerts>();
}

} // namespace

void registerUi(Registrar& add)
{
    add.type<PanelCloseEffect>("qorv.core.view.PanelCloseEffect");
    add.type<UiPostionManager>("qorv.ui.UiPostionManager");
    add.at(Moment::init, setup);
}
