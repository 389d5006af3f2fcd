/*
 * Hands the movie template table with its setup function to the registrar, and binds the four
 * pooled effect classes to the names they are registered under.
 */
#include "game/world/effect/register.h"

#include "game/core/common/Registrar.h"
#include "game/world/effect/pooledEffects.h"

void registerEffect(Registrar& add)
{
    add.table("MovieTemplateList.txt", 1, MovieTemplateList::setup);
    add.type<BaseEffectPool>("qorv.core.view.effects.BaseEffectPool");
    add.type<BaseLoadEffectPool>("qorv.core.view.effects.BaseLoadEffectPool");
    add.type<BaseLoadMoveEffectPool>("qorv.core.view.effects.BaseLoadMoveEffectPool");
    add.type<BaseCountEffectPool>("qorv.core.view.effects.BaseCountEffectPool");
}
