#include "game/features/boss/register.h"

#include "game/core/common/Registrar.h"

void registerBoss(Registrar&) {}
