#include "game/widgets/view/register.h"

#include "game/core/common/Registrar.h"

void registerView(Registrar&) {}
