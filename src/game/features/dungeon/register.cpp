#include "game/features/dungeon/register.h"

#include "game/core/common/Registrar.h"

void registerDungeon(Registrar&) {}
