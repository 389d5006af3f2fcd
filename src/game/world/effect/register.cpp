#include "game/world/effect/register.h"

#include "game/core/common/Registrar.h"

void registerEffect(Registrar&) {}
