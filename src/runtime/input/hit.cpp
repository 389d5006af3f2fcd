#include "runtime/display/Stage.h"

#include <algorithm>

namespace rt {

namespace {

// Looks for what is shown at one point of the stage.
template <class Found> class Search {
public:
    Search(Point stagePoint, Found found) : stagePoint_(stagePoint), found_(found) {}

    // Calls for the object and everything in it whose own area holds the point, front-most first, until a call gives
    // true. `point` is in the parent's coordinates.
    bool in(DisplayObject& object, Point point)
    {
        const Matrix matrix = object.matrixToParent();
        if (!matrix.invertible() || isMaskedOut(object, point)) return false;
        const Point own = matrix.inverse().apply(point);
        if (const auto window = object.window(); window && !window->contains(own)) return false;

        if (const auto* container = cast<Container>(&object)) {
            const auto& children = container->children();
            for (auto child = children.rbegin(); child != children.rend(); ++child)
                if ((*child)->visible() && !(*child)->masked() && in(**child, own)) return true;
        }
        return object.ownAreaHolds(own) && found_(object);
    }

private:
    bool isMaskedOut(const DisplayObject& object, Point point) const
    {
        auto* mask = object.mask();
        if (!mask) return false;
        if (const auto* parent = mask->parent()) point = parent->fromStage(stagePoint_);
        const auto any = [](DisplayObject&) { return true; };
        return !Search<bool (*)(DisplayObject&)>(stagePoint_, any).in(*mask, point);
    }

    Point stagePoint_;
    Found found_;
};

// Returns the object that gets the pointer when `hit` was hit, or nullptr when the pointer falls through.
DisplayObject* receiver(DisplayObject& hit)
{
    DisplayObject* target = &hit;
    for (auto* above = hit.parent(); above; above = above->parent())
        if (!above->childrenTakePointer()) target = above;
    if (target->isPlainNode() && target->takesPointer()) target = target->parent();
    return target->takesPointer() ? target : nullptr;
}

} // namespace

std::vector<Ref<DisplayObject>> Stage::objectsAt(Point point) const
{
    std::vector<Ref<DisplayObject>> found;
    const auto keep = [&](DisplayObject& object) {
        found.emplace_back(&object);
        return false;
    };
    Search(point, keep).in(*asStage(), point);
    return found;
}

DisplayObject* Stage::targetAt(Point point) const
{
    DisplayObject* target = nullptr;
    const auto take = [&](DisplayObject& object) {
        target = receiver(object);
        return target != nullptr;
    };
    const Rect seen{0, 0, static_cast<double>(width_), static_cast<double>(height_)};
    if (seen.contains(point)) Search(point, take).in(*asStage(), point);
    return target ? target : asStage();
}

} // namespace rt
