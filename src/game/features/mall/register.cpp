#include "game/features/mall/register.h"

#include "game/core/common/Registrar.h"

void registerMall(Registrar&) {}
