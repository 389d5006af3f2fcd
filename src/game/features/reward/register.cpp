#include "game/features/reward/register.h"

#include "game/core/common/Registrar.h"

void registerReward(Registrar&) {}
