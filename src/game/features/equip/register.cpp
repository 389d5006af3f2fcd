#include "game/features/equip/register.h"

#include "game/core/common/Registrar.h"

void registerEquip(Registrar&) {}
