#include "game/features/loot/register.h"

#include "game/core/common/Registrar.h"

void registerLoot(Registrar&) {}
