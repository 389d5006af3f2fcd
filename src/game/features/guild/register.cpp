#include "game/features/guild/register.h"

#include "game/core/common/Registrar.h"

void registerGuild(Registrar&) {}
