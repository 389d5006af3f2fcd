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

// Finds art by its class name.
namespace AssetUtil {

// Returns the art of that name, or nullptr when there is none. All callers share one bitmap; other kinds of art are
// made anew for each call.
Ref<Object> getAsset(std::string_view name);
// Returns nullptr also when the art is of another kind.
template <class T> Ref<T> getAsset(std::string_view name)
{
    return Ref<T>(cast<T>(getAsset(name)));
}
// Returns a new T, made of these arguments, when the art is missing.
template <class T, class... Args> Ref<T> getAssetOr(std::string_view name, Args&&... arguments)
{
    auto asset = getAsset<T>(name);
    return asset ? asset : create<T>(std::forward<Args>(arguments)...);
}
// Returns a white picture of that size when the art is missing.
Ref<Bitmap> getPicture(std::string_view name, double width = 1, double height = 1);
// Makes a view of the picture. The view is empty when the picture is missing.
Ref<BitmapView> getView(std::string_view name);

// Makes new art from a package that has a domain of its own. Returns nullptr when that domain lacks the name.
Ref<Object> getDomainAsset(std::string_view name, const Domain* domain);

// Returns the place that is stored for the art, relative to the pivot, or none for an unknown name. The functions below
// leave the object as it is when the name is unknown.
std::optional<Rect> getAssetPos(Point pivot, std::string_view name);
void setXY(Point pivot, std::string_view name, DisplayObject& object);
void setWH(Point pivot, std::string_view name, DisplayObject& object);
void setAssetPos(Point pivot, std::string_view name, DisplayObject& object);

} // namespace AssetUtil

// A change to a stored place. With `centreX` and `centreY` the middle of that place counts instead of its corner.
struct Adjustment {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
    bool centreX = false;
    bool centreY = false;
};

// Places objects that lie in a container inside a panel. The stored places are relative to the panel, not to the
// container.
class AdjustUtil {
public:
    AdjustUtil(Point pivot, Point container) : refPos(pivot), container_(container) {}

    const Point refPos;
    Point absPos() const { return refPos + container_; }

    void setAssetXY(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // Does the same as setAssetXY(), but where `by` centres, the object's own middle comes to that point.
    void setAssetXYEx(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // Sets the object's place and size.
    void setAssetPos(std::string_view name, DisplayObject& object, const Adjustment& by = {}) const;
    // Returns the stored place, adjusted. Centring works the other way here: it moves the place left and up by half its
    // size.
    std::optional<Rect> getAssetPos(std::string_view name, const Adjustment& by = {}) const;

private:
    std::optional<Rect> stored(std::string_view name) const { return AssetUtil::getAssetPos(absPos(), name); }

    Point container_;
};
