#include "game/features/space/register.h"

#include "game/core/common/Registrar.h"

void registerSpace(Registrar&) {}
