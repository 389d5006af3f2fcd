#include "game/features/tips/register.h"

#include "game/core/common/Registrar.h"

void registerTips(Registrar&) {}
