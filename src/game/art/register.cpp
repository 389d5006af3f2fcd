/*
 * Registers two art classes under their lookup names and puts off the setup of the number, icon
 * and effect art to three separate start moments.
 */
#include "game/art/register.h"

#include "game/art/BloodMoviePool.h"
#include "game/art/MovieManager.h"
#include "game/art/NumberCache.h"
#include "game/art/effectPools.h"
#include "game/art/headIcons.h"
#include "game/common/Registrar.h"

void registerArt(Registrar& add)
{
    add.type<MovieManager>("qorv.moviewrapper.MovieManager");
    add.type<BloodMoviePool>("qorv.core.pool.BloodMoviePool");
    // These lines pass the setup functions without calling them.
    add.at(Moment::numberArt, NumberCache::setup);
    add.at(Moment::commonArt, PlayerIconCaches::setup);
    add.at(Moment::loggedIn, CommonEffectPoolManager::setup);
}
