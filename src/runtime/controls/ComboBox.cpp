/*
 * Joins a text field with a list that hangs in listLayer() only while it is open. A choice in the
 * list reaches chosen(), which copies the label into the field and then emits the change; typing
 * goes through typed() and clears the choice instead. Clicks on the box toggle the list, while a
 * press elsewhere, a resize, disabling, or the loss of focus or stage closes it.
 */
#include "runtime/controls/ComboBox.h"

#include "runtime/display/Stage.h"

namespace rt {

ControlClass& ComboBox::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {});
    return styles;
}

void ComboBox::configUI()
{
    on(ev::click, this, &ComboBox::clicked);
    on(ev::focusIn, this, &ComboBox::focusGained);
    on(ev::focusOut, this, &ComboBox::focusLost);
    on(ev::leaveStage, this, &ComboBox::close);
    Pressable::configUI();
    setChildrenTakePointer(true);
    box_ = create<Skin>();
    add(box_);
    field_ = create<TextField>();
    field_->on(ev::change, this, &ComboBox::typed);
    add(field_);
    list_ = create<ListBox>();
    list_->on(ev::change, this, &ComboBox::chosen);
    list_->on(ev::click, this, &ComboBox::picked);
    setEditable(false);
    setSize(100, 22);
}

void ComboBox::addItem(std::string_view label, Value data)
{
    list_->addItem(label, std::move(data));
}

void ComboBox::removeAll()
{
    close();
    list_->removeAll();
    // Also empties the field, which the list knows nothing of.
    setSelectedIndex(-1);
}

void ComboBox::setSelectedIndex(int index)
{
    list_->setSelectedIndex(index);
    const auto* item = selectedItem();
    field_->setText(item ? item->label : "");
    invalidate("data");
}

void ComboBox::setEditable(bool editable)
{
    // Keeps the wish apart from the effect: on a disabled box typing begins only once setEnabled()
    // calls this again.
    editable_ = editable;
    const bool typing = editable && enabled();
    field_->setInput(typing);
    field_->setSelectable(typing);
    field_->setTakesPointer(typing);
}

void ComboBox::setEnabled(bool enabled)
{
    Pressable::setEnabled(enabled);
    // Must follow Pressable::setEnabled(), since setEditable() asks enabled().
    setEditable(editable_);
    if (!enabled) close();
}

// --- List ---

Container* ComboBox::listLayer() const
{
    return stage();
}

void ComboBox::open()
{
    auto* stage = this->stage();
    if (!stage || isOpen() || items().empty()) return;
    const double rows = std::min<double>(rowCount, static_cast<double>(items().size()));
    const double height = rows * list_->rowHeight() + 2 * list_->style("contentPadding").number();
    const Point top = toStage({0, 0});
    const Point bottom = toStage({0, this->height()});
    // The list is added to another container, so it is given the scale of the box.
    auto* layer = listLayer();
    const Matrix scale = stageMatrix();
    const Matrix layerScale = layer->stageMatrix();
    const double shown = height * scale.d;
    // Opens upwards only when the list doesn't fit below and there is more room above. On a stage
    // 600 high, a box from 500 to 522 with a list of 100 needs 622, and 500 exceeds 78, so the
    // list begins at 400.
    const bool above = bottom.y + shown > stage->stageHeight() && top.y > stage->stageHeight() - bottom.y;
    list_->setSize(width(), height);
    // Divides out the layer's own scale: a box shown at 2 in a layer shown at 2 gives 1.
    list_->setScaleX(scale.a / layerScale.a);
    list_->setScaleY(scale.d / layerScale.d);
    list_->move(layer->fromStage({bottom.x, above ? top.y - shown : bottom.y}));
    layer->add(list_);
    stage->on(ev::pointerDown, this, &ComboBox::pressedElsewhere, {.capture = true});
    stage->on(ev::resize, this, &ComboBox::close);
    list_->drawNow();
    // Without a choice the index is -1, and the list begins at its first row.
    list_->scrollTo(std::max(0, selectedIndex()));
}

void ComboBox::close()
{
    if (auto* stage = this->stage()) {
        stage->off(ev::pointerDown, this, &ComboBox::pressedElsewhere, true);
        stage->off(ev::resize, this, &ComboBox::close);
    }
    list_->removeFromParent();
}

void ComboBox::clicked(Event& event)
{
    if (!enabled() || event.target() == field_.get()) return;
    if (isOpen())
        close();
    else
        open();
}

// Closes the list after a click on a row, also on the row that was chosen already.
void ComboBox::picked(Event& event)
{
    if (dynamic_cast<RowView*>(event.target())) close();
}

void ComboBox::chosen()
{
    // The list has chosen already; this brings the field's text in line before listeners hear of
    // it.
    setSelectedIndex(selectedIndex());
    emit(ev::change);
}

void ComboBox::typed(Event& event)
{
    event.stop();
    // The box's own setSelectedIndex() would wipe out what was just typed.
    list_->setSelectedIndex(-1);
    emit(ev::change);
}

void ComboBox::pressedElsewhere(Event& event)
{
    const auto* object = dynamic_cast<DisplayObject*>(event.target());
    // The list isn't a child of the box, so both are asked. A press on the box is left to
    // clicked(); closing here would make the click open the list again.
    if (!contains(object) && !list_->contains(object)) close();
}

// --- Focus ---

void ComboBox::focusGained(FocusEvent& event)
{
    if (editable_ && event.target() == this && stage()) stage()->setFocus(field_.get());
}

void ComboBox::focusLost(FocusEvent& event)
{
    if (!isOpen() || contains(event.next) || list_->contains(event.next)) return;
    // Read before close(). Leaving the open list takes the highlighted row as the choice: with row
    // 2 chosen and 4 highlighted, 4 is set and a change emitted.
    const int highlighted = list_->highlighted();
    close();
    if (highlighted < 0 || highlighted == selectedIndex()) return;
    list_->setSelectedIndex(highlighted);
    chosen();
}

// --- Drawing ---

void ComboBox::draw()
{
    box_->show(*this, "box", state(), width(), height(), plain::dropDown);
    drawText();
    Pressable::draw();
}

void ComboBox::drawText()
{
    constexpr double arrowWidth = 22;
    drawLine(*field_, 0, width() - arrowWidth);
}

} // namespace rt
