/*
 * Makes pictures, display objects and clips by name from the program's domain, and loads art files
 * with callbacks for success and failure.
 */
#include "game/widgets/ui/art.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Domain.h"

namespace ui {

Ref<Bitmap> sharedPicture(std::string_view name)
{
    // Asks the domain first, so an unknown name gives null and never reaches the cache.
    return Domain::program()->has(name) ? skin::BitmapDataCache::getBitmapData(name) : nullptr;
}

Ref<DisplayObject> makeArt(std::string_view name)
{
    const auto art = Domain::program()->make(name);
    // A bitmap is only picture data, so it needs a view to be shown. Other results are cast, not
    // wrapped.
    if (auto* picture = cast<Bitmap>(art)) return create<BitmapView>(picture);
    return cast<DisplayObject>(art);
}

Ref<Clip> makeClip(std::string_view name, Point plainSize, PlainLook look)
{
    auto clip = Domain::program()->make<Clip>(name);
    // Without the art, `look` draws a plain clip of the given size in its "up" state.
    if (!clip) {
        clip = create<Clip>();
        look(clip->graphics(), plainSize.x, plainSize.y, PressState::up);
    }
    clip->stop();
    return clip;
}

void loadArt(std::string_view file, Fn arrived, Fn failed)
{
    const auto loader = api().loaderAPI->loadUiSwf(api().pathManager->getUiPath(file),
                                                   [arrived = std::move(arrived)](ILoader*) { arrived(); });
    if (loader && failed) loader->once(LoaderEvent::LOAD_ERROR, std::move(failed));
}

} // namespace ui
