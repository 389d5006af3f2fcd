#include "game/features/partner/register.h"

#include "game/core/common/Registrar.h"

void registerPartner(Registrar&) {}
