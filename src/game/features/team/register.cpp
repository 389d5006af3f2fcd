#include "game/features/team/register.h"

#include "game/core/common/Registrar.h"

void registerTeam(Registrar&) {}
