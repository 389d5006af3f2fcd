#include "game/common/Registrar.h"

void registerLoader(Registrar&);

// The doors of all features, in their order.
static Registrar openDoors()
{
    Registrar registrar;
    registerLoader(registrar);
    return registrar;
}

Registrar& features()
{
    static Registrar registrar = openDoors();
    return registrar;
}
