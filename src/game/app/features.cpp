#include "game/art/register.h"
#include "game/clock/register.h"
#include "game/common/Registrar.h"
#include "game/loader/preload/register.h"

Registrar& features()
{
    static Registrar registrar = [] {
        Registrar add;
        registerClock(add);
        registerPreload(add);
        registerArt(add);
        return add;
    }();
    return registrar;
}
