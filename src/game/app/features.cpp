#include "game/common/Registrar.h"

Registrar& features()
{
    static Registrar registrar;
    return registrar;
}
