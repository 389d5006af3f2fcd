/*
 * Registers CharacterManager with the given Registrar under a dotted, package-like name.
 */
#include "game/world/figure/register.h"

#include "game/core/common/Registrar.h"
#include "game/world/figure/CharacterManager.h"

void registerFigure(Registrar& add)
{
    add.type<CharacterManager>("qorv.character.CharacterManager");
}
