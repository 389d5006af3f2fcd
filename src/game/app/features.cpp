#include "game/art/register.h"
#include "game/clock/register.h"
#include "game/common/Registrar.h"
#include "game/loader/preload/register.h"

void registerLoader(Registrar&);

// The doors of all features, in their order.
static Registrar openDoors()
{
    Registrar registrar;
    registerClock(registrar);
    registerLoader(registrar);
    registerPreload(registrar);
    registerArt(registrar);
    return registrar;
}

Registrar& features()
{
    static Registrar registrar = openDoors();
    return registrar;
}
