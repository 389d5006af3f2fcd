#include "game/features/item/register.h"

#include "game/core/common/Registrar.h"

void registerItem(Registrar&) {}
