/*
 * Shows a long list with a few row views that are used again and again. Changes to the items set
 * the content's height and mark the list; drawLayout() then makes as many rows as the view needs,
 * and showRows() gives each the item that lies at its place. Scrolling only calls showRows()
 * again, so a row's index changes while the view stays the same. A click on a row selects its item
 * and emits the change, whereas setSelectedIndex() emits nothing.
 */
#include "runtime/controls/ListBox.h"

#include "runtime/base/lists.h"

namespace rt {

// --- RowView ---

ControlClass& RowView::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {});
    return styles;
}

void RowView::configUI()
{
    Pressable::configUI();
    background_ = create<Skin>();
    add(background_);
    field_ = create<TextField>();
    field_->setSelectable(false);
    add(field_);
}

void RowView::show(int index, const ListItem& item, bool selected)
{
    // Scrolling calls this for rows that mostly stay as they are. The item's data isn't compared,
    // as the row shows only the label.
    if (index == index_ && selected == selected_ && item.label == field_->text()) return;
    index_ = index;
    selected_ = selected;
    field_->setText(item.label);
    setVisible(true);
    invalidate("data");
}

void RowView::clear()
{
    // With −1 the next show() can't take the row for unchanged, and so makes it visible again.
    index_ = -1;
    setVisible(false);
}

void RowView::draw()
{
    background_->show(*this, selected_ ? "selectedRow" : "row", state(), width(), height(),
                      selected_ ? plain::selectedRow : plain::row);
    drawLine(*field_, 0, width());
    Pressable::draw();
}

// --- ListBox ---

ControlClass& ListBox::classStyles()
{
    static ControlClass styles(&ScrollPane::classStyles(), {});
    return styles;
}

void ListBox::configUI()
{
    ScrollPane::configUI();
    setHorizontalPolicy(ScrollPolicy::off);
    content_ = create<Container>();
    add(content_);
    on(ev::click, this, &ListBox::clicked);
}

void ListBox::addItem(std::string_view label, Value data)
{
    items_.push_back({std::string(label), std::move(data)});
    itemsChanged();
}

void ListBox::removeItem(int index)
{
    if (index < 0 || index >= static_cast<int>(items_.size())) return;
    items_.erase(items_.begin() + index);
    // The selection stays with its item: with 3 selected, removing 1 leaves 2 selected, and
    // removing 3 leaves nothing selected.
    if (index == selected_)
        selected_ = -1;
    else if (index < selected_)
        --selected_;
    itemsChanged();
}

void ListBox::removeAll()
{
    items_.clear();
    selected_ = -1;
    itemsChanged();
}

void ListBox::itemsChanged()
{
    setContentSize(0, rowHeight_ * static_cast<double>(items_.size()));
    invalidate("data");
}

const ListItem* ListBox::selectedItem() const
{
    // Points into the vector, so it must not be kept across a change of the items.
    return selected_ < 0 ? nullptr : &items_[static_cast<size_t>(selected_)];
}

void ListBox::setSelectedIndex(int index)
{
    if (index < 0 || index >= static_cast<int>(items_.size())) index = -1;
    if (changed(selected_, index)) invalidate("selected");
}

int ListBox::highlighted() const
{
    for (const auto& row : rows_)
        if (row->state() == PressState::over || row->state() == PressState::down) return row->index();
    return -1;
}

void ListBox::scrollTo(int index)
{
    // With rows 20 high, a view of 100 and position 0, row 7 has its top at 140 and moves the list
    // to 60, where it is the last row in full view. From 60, row 1 moves it back to 20.
    const double top = index * rowHeight_;
    auto& bar = verticalBar();
    // std::clamp won't do: when a row is higher than the list, its top is shown.
    bar.setPosition(std::min(top, std::max(bar.position(), top + rowHeight_ - visibleHeight())));
}

void ListBox::setRowHeight(double height)
{
    // Heights of 0 or less are refused, because the layout divides by the row height.
    if (height > 0 && changed(rowHeight_, height)) itemsChanged();
}

void ListBox::setRowStyle(std::string_view name, const Style& style)
{
    rowStyles_.insert_or_assign(std::string(name), style);
    for (const auto& row : rows_) row->setStyle(name, style);
}

void ListBox::clicked(Event& event)
{
    // The rows' children take no pointer, so the target is the row itself. Clicks on the scroll
    // bar fail the cast.
    const Ref<RowView> row = dynamic_cast<RowView*>(event.target());
    if (!enabled() || !row || row->index() < 0 || row->index() == selected_) return;
    setSelectedIndex(row->index());
    emit(ev::change);
}

void ListBox::drawLayout()
{
    ScrollPane::drawLayout();
    content_->move(margin(), margin());
    content_->setWindow(Rect{0, 0, visibleWidth(), visibleHeight()});

    // One row more than fits, for a list scrolled by part of a row: a view of 100 with rows 20
    // high shows parts of six rows at position 10.
    const auto count = static_cast<size_t>(std::ceil(visibleHeight() / rowHeight_)) + 1;
    while (rows_.size() > count) {
        content_->remove(rows_.back());
        rows_.pop_back();
    }
    while (rows_.size() < count) {
        rows_.push_back(createRow());
        for (const auto& [name, style] : rowStyles_) rows_.back()->setStyle(name, style);
        content_->add(rows_.back());
    }
    for (const auto& row : rows_) {
        row->setSize(visibleWidth(), rowHeight_);
        row->setEnabled(enabled());
    }
    showRows();
}

void ListBox::scrollVertically(double)
{
    showRows();
}

void ListBox::showRows()
{
    const double position = std::round(verticalBar().position());
    const int first = static_cast<int>(position / rowHeight_);
    for (size_t i = 0; i < rows_.size(); ++i) {
        const size_t index = static_cast<size_t>(first) + i;
        // At position 45 with rows 20 high, the first row shows item 2 and lies at 40 − 45 = −5.
        rows_[i]->setY(static_cast<double>(index) * rowHeight_ - position);
        if (index < items_.size())
            rows_[i]->show(static_cast<int>(index), items_[index], static_cast<int>(index) == selected_);
        else
            rows_[i]->clear();
    }
}

} // namespace rt
