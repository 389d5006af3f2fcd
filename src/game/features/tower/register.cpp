#include "game/features/tower/register.h"

#include "game/core/common/Registrar.h"

void registerTower(Registrar&) {}
