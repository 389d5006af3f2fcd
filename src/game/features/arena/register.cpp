#include "game/features/arena/register.h"

#include "game/core/common/Registrar.h"

void registerArena(Registrar&) {}
