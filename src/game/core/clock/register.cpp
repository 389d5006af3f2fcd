#include "game/core/clock/register.h"

#include "game/core/clock/TickManager.h"
#include "game/core/common/Registrar.h"

void registerClock(Registrar& add)
{
    add.type<TickManager>("qorv.tick.TickManager");
}
