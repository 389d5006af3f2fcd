/*
 * Looks up art and stored places by name through the services in api(), and applies those places
 * to display objects. The AssetUtil functions take the pivot from the caller. AdjustUtil keeps a
 * pivot and a container offset, adds them up for each lookup, and then applies the caller's
 * Adjustment.
 */
#include "game/core/art/AssetUtil.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/widgets/view/IUiPostionManager.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"
#include "runtime/package/Domain.h"

namespace AssetUtil {

Ref<Object> getAsset(std::string_view name)
{
    return api().loaderAPI->getObjectByClassPath(name);
}

Ref<Bitmap> getPicture(std::string_view name, double width, double height)
{
    const auto picture = getAsset<Bitmap>(name);
    return picture ? picture : Bitmap::make(width, height, {.fill = 0xFFFFFFFF, .opaque = true});
}

Ref<BitmapView> getView(std::string_view name)
{
    return create<BitmapView>(getAsset<Bitmap>(name));
}

// Asks the given domain alone and does not fall back on the loader that getAsset() uses. A null
// domain gives nullptr.
Ref<Object> getDomainAsset(std::string_view name, const Domain* domain)
{
    return domain ? domain->make(name) : nullptr;
}

std::optional<Rect> getAssetPos(Point pivot, std::string_view name)
{
    return api().uiPostionManager->getControlPos(pivot, name);
}

void setXY(Point pivot, std::string_view name, DisplayObject& object)
{
    const auto place = getAssetPos(pivot, name);
    if (!place) return;
    object.move(place->x, place->y);
}

void setWH(Point pivot, std::string_view name, DisplayObject& object)
{
    const auto place = getAssetPos(pivot, name);
    if (!place) return;
    object.setWidth(place->width);
    object.setHeight(place->height);
}

// Position and size are looked up separately with the same pivot and name. An unknown name fails
// both lookups, so the object keeps its place and its size.
void setAssetPos(Point pivot, std::string_view name, DisplayObject& object)
{
    setXY(pivot, name, object);
    setWH(pivot, name, object);
}

} // namespace AssetUtil

// With a stored x of 100, a stored width of 50, by.x of 5 and centreX set, the object's x becomes
// 100 + 5 + 25 = 130. The object's own size plays no part.
void AdjustUtil::setAssetXY(std::string_view name, DisplayObject& object, const Adjustment& by) const
{
    const auto place = stored(name);
    if (!place) return;
    object.move(place->x + by.x + (by.centreX ? halfDown(place->width) : 0),
                place->y + by.y + (by.centreY ? halfDown(place->height) : 0));
}

// Continuing from x = 130 in setAssetXY(), an object 20 wide ends at 120, so its middle lies on
// 130. The object needs its final size before the call, since its current width and height are
// used.
void AdjustUtil::setAssetXYEx(std::string_view name, DisplayObject& object, const Adjustment& by) const
{
    // Without this check an unknown name would still shift the object by half its size, and again
    // with each further call.
    if (!stored(name)) return;
    setAssetXY(name, object, by);
    if (by.centreX) object.setX(object.x() - halfDown(object.width()));
    if (by.centreY) object.setY(object.y() - halfDown(object.height()));
}

// Centring uses half of the stored size, before by.width and by.height are added.
void AdjustUtil::setAssetPos(std::string_view name, DisplayObject& object, const Adjustment& by) const
{
    const auto place = stored(name);
    if (!place) return;
    setAssetXY(name, object, by);
    object.setWidth(place->width + by.width);
    object.setHeight(place->height + by.height);
}

std::optional<Rect> AdjustUtil::getAssetPos(std::string_view name, const Adjustment& by) const
{
    // This is a copy, so the stored place does not change. The halves are taken before the size is
    // adjusted: x 100, width 50, by.x 5 and by.width 10 with centreX give x = 100 + 5 - 25 = 80
    // and width 60.
    auto place = stored(name);
    if (!place) return place;
    place->x += by.x - (by.centreX ? halfDown(place->width) : 0);
    place->y += by.y - (by.centreY ? halfDown(place->height) : 0);
    place->width += by.width;
    place->height += by.height;
    return place;
}
