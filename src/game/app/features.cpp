#include "game/common/Registrar.h"
#include "game/skin/register.h"

namespace {

// The doors of all features; their start steps run in this order.
Registrar openDoors()
{
    Registrar registrar;
    registerSkin(registrar);
    return registrar;
}

} // namespace

Registrar& features()
{
    static Registrar registrar = openDoors();
    return registrar;
}
