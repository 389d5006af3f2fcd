/*
 * Names two types for the registrar and ties two setup functions to their moments, so the effect
 * pools are set up at login, not before.
 */
#include "game/core/art/register.h"

#include "game/core/art/BloodMoviePool.h"
#include "game/core/art/MovieManager.h"
#include "game/core/art/NumberCache.h"
#include "game/core/art/effectPools.h"
#include "game/core/common/Registrar.h"

void registerArt(Registrar& add)
{
    add.type<MovieManager>("qorv.moviewrapper.MovieManager");
    add.type<BloodMoviePool>("qorv.core.pool.BloodMoviePool");
    add.at(Moment::numberArt, NumberCache::setup);
    add.at(Moment::loggedIn, CommonEffectPoolManager::setup);
}
