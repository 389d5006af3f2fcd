#include "game/features/mount/register.h"

#include "game/core/common/Registrar.h"

void registerMount(Registrar&) {}
