/*
 * Rotates through a list of elements and keeps the current one as child: update() compares the
 * clock with the last switch, and showNext() swaps the child.
 */
#include "game/widgets/ui/pane/StackContainer.h"

#include "runtime/base/clock.h"

namespace ui {

void StackContainer::appendItem(const Ref<DisplayObject>& item)
{
    if (!item || item->parent() == this) return;
    elements_.push_back(item);
    if (currentIndex_ == -1) showNext();
}

void StackContainer::removeItem(DisplayObject* item)
{
    const auto found = std::ranges::find(elements_, item, &Ref<DisplayObject>::get);
    if (found == elements_.end()) return;
    const auto held = *found;
    elements_.erase(found);
    remove(held);
}

void StackContainer::update(int, double)
{
    constexpr int turn = 5000;
    if (!elements_.empty() && clock::millis() - lastSwitch_ > turn) showNext();
}

void StackContainer::showNext()
{
    // `held` and the copy in `next` keep the container and the element alive while removeAll()
    // takes the old child off.
    const Ref<StackContainer> held(this);
    lastSwitch_ = clock::millis();
    // From −1 the index becomes 0, and after the last element it wraps to 0 again.
    if (++currentIndex_ >= static_cast<int>(elements_.size())) currentIndex_ = 0;
    const auto next = elements_[static_cast<size_t>(currentIndex_)];
    removeAll();
    add(next);
}

void StackContainer::dispose()
{
    const Ref<StackContainer> held(this);
    removeAll();
    for (const auto& element : std::exchange(elements_, {})) element->removeFromParent();
}

} // namespace ui
