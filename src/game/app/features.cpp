#include "game/clock/register.h"
#include "game/common/Registrar.h"

Registrar& features()
{
    static Registrar registrar = [] {
        Registrar add;
        registerClock(add);
        return add;
    }();
    return registrar;
}
