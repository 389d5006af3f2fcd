#include "game/world/figure/register.h"

#include "game/core/common/Registrar.h"

void registerFigure(Registrar&) {}
