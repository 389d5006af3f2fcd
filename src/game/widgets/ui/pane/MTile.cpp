/*
 * Lays items out in a grid of equal cells, row by row. items_ alone decides the order: adding,
 * sorting and moving change only this list and invalidate the size, and the next draw() puts new
 * items into the container and moves each to its cell. Removing also takes the item out of the
 * container at once.
 */
#include "game/widgets/ui/pane/MTile.h"

#include "game/core/common/display.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

namespace ui {

namespace {

// Returns a number below 0 when `a` comes first. In a numeric field, values that aren't numbers come last.
int compare(const DisplayObject& a, const DisplayObject& b, const MTile::SortField& field)
{
    // A number goes into the first half of the pair and a text into the second, while the other
    // half is equal for both items, so one comparison serves both kinds. NaN is replaced because
    // it would break the order that sorting needs.
    const auto key = [&field](const DisplayObject& item) -> std::pair<double, std::string> {
        const Value value = item.property(field.name);
        if (field.numeric) return {std::isnan(value.real()) ? HUGE_VAL : value.real(), ""};
        return {0, field.caseInsensitive ? lower(value.text()) : value.text()};
    };
    const auto left = key(a);
    const auto right = key(b);
    // The != flips the result for a descending field: 3 against 5 gives −1 ascending and 1
    // descending. Equal keys give 0 either way, which leaves the decision to the next field.
    return left == right ? 0 : (left < right) != field.descending ? -1 : 1;
}

} // namespace

// There is at least one column, because drawChildren() divides by their number.
MTile::MTile(double itemWidth, double itemHeight, int columns, bool reverseWidth)
    : itemWidth_(itemWidth), itemHeight_(itemHeight), columns_(std::max(columns, 1)), reversed_(reverseWidth)
{
}

void MTile::setMeasure(double& measure, double value)
{
    if (changed(measure, value)) invalidate("size");
}

void MTile::setColumns(int columns)
{
    if (changed(columns_, std::max(columns, 1))) invalidate("size");
}

void MTile::setSelectedItem(ISelectable* item)
{
    selected_ = item;
    // Walks a copy, in case an item changes the list when it hears of its state. The new item may
    // be in the list too, so it is selected after the loop.
    for (const auto& each : Items(items_))
        if (auto* selectable = cast<ISelectable>(each)) selectable->setSelected(false);
    if (item) item->setSelected(true);
}

// --- Items ---

DisplayObject* MTile::getItemAt(int index) const
{
    return index >= 0 && index < getItemCount() ? items_[static_cast<size_t>(index)].get() : nullptr;
}

DisplayObject* MTile::getItemByProperty(std::string_view name, const Value& value) const
{
    for (const auto& item : items_)
        if (const Value own = item->property(name); !own.isMissing() && own.alike(value)) return item.get();
    return nullptr;
}

bool MTile::containItem(const DisplayObject* item) const
{
    return holds(items_, item);
}

void MTile::insert(const Ref<DisplayObject>& item, int index)
{
    const int count = getItemCount();
    // A negative index counts from the end: among 4 items −1 becomes 3, just before the last. An
    // index of 9 becomes 4, the end.
    items_.insert(items_.begin() + std::clamp(index < 0 ? count + index : index, 0, count), item);
    invalidate("size");
}

void MTile::appendItemAt(const Ref<DisplayObject>& item, int index)
{
    // An item that the container already shows is ignored.
    if (item && item->parent() != container_.get()) insert(item, index);
}

void MTile::removeItem(DisplayObject* item)
{
    if (!item) return;
    const Ref<MTile> self(this);
    // Keeps the item alive while the container and the list let go of it.
    const Ref<DisplayObject> held(item);
    container_->remove(item);
    if (const auto found = std::ranges::find(items_, held); found != items_.end()) items_.erase(found);
    invalidate("size");
}

void MTile::clearItems()
{
    const Ref<MTile> self(this);
    container_->removeAll();
    items_.clear();
    invalidate("size");
}

void MTile::disposeItems()
{
    const Ref<MTile> self(this);
    // Walks a copy, because an item may take itself out of the list as it is disposed.
    for (const auto& item : Items(items_))
        if (auto* disposable = cast<IDispose>(item)) disposable->dispose();
    clearItems();
}

void MTile::sortOn(const std::vector<SortField>& fields)
{
    // A later field counts only when the earlier ones are equal. Items equal in all fields keep
    // their present order.
    std::ranges::stable_sort(items_, [&fields](const auto& a, const auto& b) {
        for (const auto& field : fields)
            if (const int order = compare(*a, *b, field)) return order < 0;
        return false;
    });
    invalidate("size");
}

void MTile::moveItemTo(std::string_view name, const Value& value, int index)
{
    // Holds the item while it is out of the list. The index counts without it: moving A to 1 in A,
    // B, C gives B, A, C.
    const Ref<DisplayObject> item = getItemByProperty(name, value);
    if (!item) return;
    items_.erase(std::ranges::find(items_, item));
    insert(item, index);
}

// --- Drawing ---

// Places the items first, because the bars are laid out for the items' size in the same pass.
void MTile::draw()
{
    if (isInvalid("data") || isInvalid("size")) drawChildren();
    ContentPane::draw();
}

void MTile::drawChildren()
{
    Point reach;
    for (int i = 0; const auto& item : Items(items_)) {
        const int column = reversed_ ? columns_ - i % columns_ : i % columns_;
        // Raises `i` only after the column was taken from it. In 3 columns, counted from 0, item 4
        // goes to row 1 and, unless reversed, column 1.
        const int row = i++ / columns_;
        const Point at{marginWidth_ + column * getColumnWidth(), marginHeight_ + row * getRowHeight()};
        if (item->parent() != container_.get()) container_->add(item);
        item->move(at);
        // Keeps the farthest edges of all cells, because the last row may be shorter than those
        // above it.
        reach = {std::max(reach.x, at.x + itemWidth_), std::max(reach.y, at.y + itemHeight_)};
    }
    setContentSize(reach.x + marginWidth_, reach.y + marginHeight_);
}

void MTile::drawLayout()
{
    ContentPane::drawLayout();
    drawMouseWheelOverLay();
}

void MTile::drawMouseWheelOverLay()
{
    // Drawn again with each layout, so that the area follows the tile's size.
    hitArea(wheelArea_->graphics(), {0, 0, width(), height()});
}

} // namespace ui
