#include "game/widgets/cell/register.h"

#include "game/core/common/Registrar.h"

void registerCell(Registrar&) {}
