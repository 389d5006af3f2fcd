#include "game/features/marriage/register.h"

#include "game/core/common/Registrar.h"

void registerMarriage(Registrar&) {}
