/*
 * Gives registerText() an empty body: calling it adds nothing to the Registrar.
 */
#include "game/core/text/register.h"

#include "game/core/common/Registrar.h"

void registerText(Registrar&) {}
