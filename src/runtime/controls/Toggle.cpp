/*
 * Draws a mark with a label and flips or sets it on a click. A click runs clicked(), which calls
 * the virtual toggle() and through it setSelected(); that invalidates the control, and draw()
 * picks the matching picture. Radio buttons also clear the rest of their group there.
 */
#include "runtime/controls/Toggle.h"

#include "runtime/event/types.h"

namespace rt {

void Toggle::configUI()
{
    on(ev::click, this, &Toggle::clicked);
    Pressable::configUI();
    mark_ = create<Skin>();
    add(mark_);
    label_ = create<TextField>();
    label_->setSelectable(false);
    add(label_);
    setSize(100, 22);
}

void Toggle::clicked()
{
    if (!enabled()) return;
    // A click on a selected radio button sets true again, so nothing differs and no change is
    // emitted.
    const bool before = selected_;
    toggle();
    if (selected_ != before) emit(ev::change);
}

void Toggle::setSelected(bool selected)
{
    if (selected == selected_) return;
    selected_ = selected;
    invalidate("selected");
}

void Toggle::setLabel(std::string_view label)
{
    label_->setText(label);
    invalidate("data");
}

void Toggle::draw()
{
    constexpr double side = 14;
    constexpr double left = 4;

    mark_->show(*this, selected_ ? "selectedBox" : "box", state(), side, side, selected_ ? plainSelected_ : plain_);
    // Rounded down to whole pixels: a height of 22 puts the mark at 4, a height of 21 at 3.
    mark_->move(left, std::floor((height() - side) / 2));
    drawLine(*label_, left + side, width());
    label_->setWidth(label_->textWidth() + 4); // never cut, however narrow the box is

    // The whole box takes the pointer.
    graphics().clear();
    graphics().fill(0, 0);
    graphics().rect(0, 0, width(), height());
    graphics().endFill();
    Pressable::draw();
}

ControlClass& CheckBox::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {});
    return styles;
}

ControlClass& RadioButton::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {});
    return styles;
}

void RadioButton::setSelected(bool selected)
{
    Toggle::setSelected(selected);
    // Deselecting ends here, so the calls below go no deeper. The others lose their mark without
    // emitting a change, which comes from clicked() alone.
    if (!selected || !parent()) return;
    const auto children = parent()->children();
    for (const auto& child : children)
        if (auto* other = cast<RadioButton>(child); other && other != this && other->group == group)
            other->setSelected(false);
}

} // namespace rt
