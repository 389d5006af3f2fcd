#include "game/widgets/ui/register.h"

#include "game/core/common/Registrar.h"

void registerUi(Registrar&) {}
