#include "game/features/quest/register.h"

#include "game/core/common/Registrar.h"

void registerQuest(Registrar&) {}
