#include "game/features/battlefield/register.h"

#include "game/core/common/Registrar.h"

void registerBattlefield(Registrar&) {}
