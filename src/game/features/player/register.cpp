#include "game/features/player/register.h"

#include "game/core/common/Registrar.h"

void registerPlayer(Registrar&) {}
