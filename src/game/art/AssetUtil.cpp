/*
 * Fetches art by class name through the loader service, which must be set before the first call.
 */
#include "game/art/AssetUtil.h"

#include "game/app/GlobalAPI.h"
#include "game/loader/ILoaderApi.h"
#include "runtime/display/Bitmap.h"

namespace AssetUtil {

Ref<Object> getAsset(std::string_view name)
{
    return api().loaderAPI->getObjectByClassPath(name);
}

Ref<Bitmap> getPicture(std::string_view name)
{
    // A null after the cast leads to a new opaque white bitmap of 1 by 1, so callers can use the
    // result without a test.
    const Ref<Bitmap> picture(cast<Bitmap>(getAsset(name)));
    return picture ? picture : Bitmap::make(1, 1, {.fill = 0xFFFFFFFF, .opaque = true});
}

} // namespace AssetUtil
