#include "game/features/chat/register.h"

#include "game/core/common/Registrar.h"

void registerChat(Registrar&) {}
