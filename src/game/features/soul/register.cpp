#include "game/features/soul/register.h"

#include "game/core/common/Registrar.h"

void registerSoul(Registrar&) {}
