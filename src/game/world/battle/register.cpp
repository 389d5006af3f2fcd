#include "game/world/battle/register.h"

#include "game/core/common/Registrar.h"

void registerBattle(Registrar&) {}
