/*
 * Places display objects in a row or in the middle of an area, and empties containers.
 */
#include "game/widgets/ui/layout.h"

#include "runtime/base/numbers.h"

namespace ui {

void LayOutUtils::layOutCenterChild(Container* parent, const std::vector<Ref<DisplayObject>>& childArr, int grapX,
                                    int posY, int pWidth)
{
    if (!parent || childArr.empty()) return;
    const size_t half = childArr.size() / 2;
    // Becomes the distance from the row's start to the middle child's centre, or to the second
    // half if the count is even. Widths 10, 20 and 30 with a gap of 5 give 10 + 5 + 10 = 25.
    int left = 0;
    for (size_t i = 0; i < half; ++i) left = toInt32(left + childArr[i]->width() + grapX);
    if (childArr.size() % 2 == 1) left += halfDown(childArr[half]->width());
    int x = halfDown(pWidth > 0 ? pWidth : parent->width()) - left;
    for (const auto& child : childArr) {
        child->move(x, posY);
        parent->add(child);
        x = toInt32(x + child->width() + grapX);
    }
}

void DisposeUtil::dispose(Container& container)
{
    // Takes the first child until none is left. The Ref keeps the child alive through both calls.
    while (const Ref<DisplayObject> child = container.child(0)) {
        if (auto* part = cast<IDispose>(child)) part->dispose();
        child->removeFromParent();
    }
}

void centreIn(DisplayObject& object, const Rect& area)
{
    object.move(area.x + halfDown(area.width - object.width()), area.y + halfDown(area.height - object.height()));
}

} // namespace ui
