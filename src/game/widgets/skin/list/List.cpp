/*
 * Keeps a vector of rows in step with the display children, places them in a grid and tracks one
 * selected row. A child that is added or removed passes through joined() or left(), and both end
 * in update(), which writes positions, indices and names anew. A click and a row's own "change"
 * both lead to handSelectItem(), which flags the rows first and emits the list's "change" last.
 */
#include "game/widgets/skin/list/List.h"

#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

#include <algorithm>

namespace skin {

void ListItemBase::setSelected(bool selected)
{
    selected_ = selected;
    emit(ev::change);
}

void List::buildChildren(const Node& node)
{
    itemSkin_ = node.item;
    Container::buildChildren(node);
}

// --- Items ---

void List::joined(DisplayObject* child)
{
    auto* item = cast<ListItemBase>(child);
    if (!item || holds(items_, item)) return;
    if (itemSkin_ && item->skin() != itemSkin_) item->setSkin(itemSkin_); // a row that is added again is built already

    // The row's index is the number of rows that lie below it. Nearly always it lies on top of them all.
    const int depth = indexOf(child);
    // With rows at depths 0, 1 and 3, a child that joins at depth 2 gets place 2, between the last
    // two.
    const auto isBelow = [&](const auto& other) { return indexOf(other.get()) < depth; };
    const auto place = depth == count() - 1 ? std::ssize(items_) : std::count_if(items_.begin(), items_.end(), isBelow);
    items_.emplace(items_.begin() + place, item);

    item->on(ev::click, this, &List::clicked);
    item->on(ev::change, this, &List::flagged);
    update();
}

void List::left(DisplayObject* child)
{
    const auto it = std::find(items_.begin(), items_.end(), child);
    if (it == items_.end()) return;
    (*it)->off(ev::click, this, &List::clicked);
    (*it)->off(ev::change, this, &List::flagged);
    // The row keeps its own selected flag, and the list emits no "change" for the lost selection.
    if (selection_ == child) selection_ = nullptr;
    items_.erase(it);
    update();
}

void List::removeAllItem()
{
    const Ref<List> held(this);
    selection_ = nullptr;
    // The vector is emptied before the first dispose(). If disposing a row takes it out of the
    // list, left() finds no entry and returns, so it can't disturb this loop or lay out the rest
    // each time. That is also why the listeners are taken off here.
    for (const auto& item : std::exchange(items_, {})) {
        item->off(ev::click, this, &List::clicked);
        item->off(ev::change, this, &List::flagged);
        item->dispose();
    }
}

void List::dispose()
{
    const Ref<List> held(this);
    removeAllItem();
    Container::dispose();
}

void List::sort(const std::function<double(const ListItemBase&, const ListItemBase&)>& compare)
{
    // Rows that compare as equal keep their order. Only items_ is sorted: the children keep their
    // depths on the display.
    std::stable_sort(items_.begin(), items_.end(),
                     [&](const auto& one, const auto& other) { return compare(*one, *other) < 0; });
    update();
}

// --- Layout: whole pixels, each item behind its neighbour in the same line ---

void List::update()
{
    const bool inRows = orientation == ORIENTATION_COLUMN;
    // At least 1, because the loop divides by it.
    const int perLine = std::max(1, inRows ? columnCount : rowCount);
    const auto length = [inRows](const ListItemBase& item) { return inRows ? item.width() : item.height(); };
    const auto depth = [inRows](const ListItemBase& item) { return inRows ? item.height() : item.width(); };

    int along = 0;
    int across = inRows ? marginH : marginW;
    double lineDepth = 0;
    // With columnCount 2, gaps of 3, no margins and rows of 50 by 20, the first three land at (0,
    // 0), (53, 0) and (0, 23). A new line starts below the deepest item of the line before it.
    for (int i = 0; i < itemsNum(); ++i) {
        ListItemBase& item = *items_[static_cast<size_t>(i)];
        const bool begins = i % perLine == 0;
        if (begins && i > 0) across = toInt32(across + lineDepth);
        along =
            begins
                ? (inRows ? marginW : marginH)
                : toInt32(along + length(*items_[static_cast<size_t>(i) - 1]) + (inRows ? horizontalGap : verticalGap));
        const double itemDepth = depth(item) + (inRows ? verticalGap : horizontalGap);
        lineDepth = begins ? itemDepth : std::max(lineDepth, itemDepth);

        item.move(inRows ? along : across, inRows ? across : along);
        item.index = i;
        item.setName(std::string(ITEM_PREFIX) + std::to_string(i));
    }
}

// --- Selection ---

void List::handSelectItem(ListItemBase* item, bool dispatch)
{
    // A null item passes this check when something is selected, and then clears the selection.
    if (selection_ == item || (item && !item->clickCanBeSelect())) return;
    const Ref<ListItemBase> next(item);
    // setSelected(false) calls flagged(), which clears selection_.
    if (const auto old = selection_; old && !isBatchSelectList) old->setSelected(false);
    // Stored before setSelected(true), whose "change" comes back through flagged(). That inner
    // call then finds the row selected already and stops, so the list emits only one "change".
    selection_ = next;
    if (next) next->setSelected(true);
    if (dispatch) emit(ev::change);
}

void List::handSelectIndex(int index, bool dispatch)
{
    // An index out of range is ignored: -1 doesn't clear the selection.
    if (index >= 0 && index < itemsNum()) handSelectItem(items_[static_cast<size_t>(index)].get(), dispatch);
}

void List::clicked(Event& event)
{
    handSelectItem(cast<ListItemBase>(event.currentTarget()));
}

void List::flagged(Event& event)
{
    // Text fields in the row emit "change", too.
    if (event.target() != event.currentTarget()) return;
    auto* item = cast<ListItemBase>(event.currentTarget());
    // A row selected from outside gets setSelected(true) once more from handSelectItem(), so it
    // emits "change" twice. Deselecting it only clears selection_, without an event from the list.
    if (item->selected())
        handSelectItem(item);
    else if (selection_ == item)
        selection_ = nullptr;
}

} // namespace skin
