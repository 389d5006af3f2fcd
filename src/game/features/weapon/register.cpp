#include "game/features/weapon/register.h"

#include "game/core/common/Registrar.h"

void registerWeapon(Registrar&) {}
