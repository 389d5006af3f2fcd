#include "game/features/deploy/register.h"

#include "game/core/common/Registrar.h"

void registerDeploy(Registrar&) {}
