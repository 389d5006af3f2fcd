#include "game/features/friend/register.h"

#include "game/core/common/Registrar.h"

void registerFriend(Registrar&) {}
