#include "game/features/skill/register.h"

#include "game/core/common/Registrar.h"

void registerSkill(Registrar&) {}
