/*
 * Registers a frame clock that hooks itself to the module layer.
 */
#include "game/core/clock/register.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/ILayerManager.h"

namespace {

struct GameTickManager : TickManager {
    void init() override
    {
        TickManager::init();
        // The layer manager must exist by now, because its layer's frames drive pass().
        follow(api().layerManager->getModuleLayer());
    }
};

} // namespace

void registerClock(Registrar& add)
{
    add.type<GameTickManager>("qorv.tick.TickManager");
}
