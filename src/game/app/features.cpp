#include "game/clock/register.h"
#include "game/common/Registrar.h"
#include "game/net/register.h"
#include "game/scene/register.h"

Registrar& features()
{
    static Registrar registrar = [] {
        Registrar add;
        registerClock(add);
        registerNet(add);
        registerScene(add);
        return add;
    }();
    return registrar;
}
