#include "game/features/beast/register.h"

#include "game/core/common/Registrar.h"

void registerBeast(Registrar&) {}
