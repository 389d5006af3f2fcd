#include "game/features/activity/register.h"

#include "game/core/common/Registrar.h"

void registerActivity(Registrar&) {}
