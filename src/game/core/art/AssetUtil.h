#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Geometry.h"

#include <optional>

namespace rt {
class Bitmap;
class BitmapView;
class DisplayObject;
class Domain;
} // namespace rt

// Art by class name.
namespace AssetUtil {

// One shared bitmap for each name, other kinds new each time; none for a name that isn't there.
Ref<Object> getAsset(std::string_view name);
// None also for art of another kind.
template <class T> Ref<T> getAsset(std::string_view name)
{
    return Ref<T>(cast<T>(getAsset(name)));
}
// A new T, made of these arguments, stands in for missing art: an empty clip for a clip.
template <class T, class... Args> Ref<T> getAssetOr(std::string_view name, Args&&... arguments)
{
    auto asset = getAsset<T>(name);
    return asset ? asset : create<T>(std::forward<Args>(arguments)...);
}
// A white picture of that size stands in for a missing one.
Ref<Bitmap> getPicture(std::string_view name, double width = 1, double height = 1);
// Shows the picture of that name, or nothing.
Ref<BitmapView> getView(std::string_view name);

// A new one out of a package that has a domain of its own; none for a name that isn't there.
Ref<Object> getDomainAsset(std::string_view name, const Domain* domain);

// Where the art has its place, seen from the pivot; none for an unknown name, which leaves objects as they are.
std::optional<Rect> getAssetPos(Point pivot, std::string_view name);
void setXY(Point pivot, std::string_view name, DisplayObject& object);
void setWH(Point pivot, std::string_view name, DisplayObject& object);
void setAssetPos(Point pivot, std::string_view name, DisplayObject& object);

} // namespace AssetUtil

// Added to a stored place; `centreX` and `centreY` go from its corner to its middle.
struct Adjustment {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
    bool centreX = false;
    bool centreY = false;
};

// Places what lies in a container inside a panel by the places that are stored for the panel.
class AdjustUtil {
public:
    AdjustUtil(Point pivot, Point container) : refPos(pivot), container_(container) {}

    const Point refPos;
    Point absPos() const { return refPos + container_; }

    void setAssetXY(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // Where it is centred, the object's own middle comes there.
    void setAssetXYEx(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // With its size.
    void setAssetPos(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // Here centring goes the other way: by half the size to the left and up.
    std::optional<Rect> getAssetPos(std::string_view name, const Adjustment& by = {}) const;

private:
    std::optional<Rect> stored(std::string_view name) const { return AssetUtil::getAssetPos(absPos(), name); }

    Point container_;
};
