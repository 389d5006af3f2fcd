#include "game/features/result/register.h"

#include "game/core/common/Registrar.h"

void registerResult(Registrar&) {}
