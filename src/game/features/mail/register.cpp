#include "game/features/mail/register.h"

#include "game/core/common/Registrar.h"

void registerMail(Registrar&) {}
