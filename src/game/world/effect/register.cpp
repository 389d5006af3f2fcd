#include "game/world/effect/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/loader/preload/PreloadArt.h"
#include "game/world/effect/pooledEffects.h"

namespace {

PreloadArt::Movie artOfEffect(int id)
{
    const auto* movie = MovieTemplateList::getMovie(id);
    return movie ? PreloadArt::Movie{movie->picPath, std::string(movie->getEffectType())} : PreloadArt::Movie{};
}

} // namespace

void registerEffect(Registrar& add)
{
    add.table("MovieTemplateList.txt", 1, MovieTemplateList::setup);
    add.type<BaseEffectPool>("qorv.core.view.effects.BaseEffectPool");
    add.type<BaseLoadEffectPool>("qorv.core.view.effects.BaseLoadEffectPool");
    add.type<BaseLoadMoveEffectPool>("qorv.core.view.effects.BaseLoadMoveEffectPool");
    add.type<BaseCountEffectPool>("qorv.core.view.effects.BaseCountEffectPool");
    add.at(Moment::models, [] { preloadArt().effect = artOfEffect; });
}
