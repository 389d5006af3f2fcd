/*
 * Makes the frame clock available for creation by its class name.
 */
#include "game/clock/register.h"

#include "game/clock/TickManager.h"
#include "game/common/Registrar.h"

void registerClock(Registrar& add)
{
    add.type<TickManager>("qorv.tick.TickManager");
}
