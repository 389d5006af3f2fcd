#include "game/features/rank/register.h"

#include "game/core/common/Registrar.h"

void registerRank(Registrar&) {}
