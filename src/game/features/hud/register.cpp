#include "game/features/hud/register.h"

#include "game/core/common/Registrar.h"

void registerHud(Registrar&) {}
