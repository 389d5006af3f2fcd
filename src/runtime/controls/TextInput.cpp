/*
 * Lays an input text field over a background skin and passes on to the field the focus, the text
 * and the enabled state that the control receives.
 */
#include "runtime/controls/TextInput.h"

#include "runtime/display/Stage.h"

namespace rt {

ControlClass& TextInput::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {});
    return styles;
}

void TextInput::configUI()
{
    background_ = create<Skin>();
    add(background_);
    field_ = create<TextField>();
    field_->setInput(true);
    add(field_);
    on(ev::focusIn, this, &TextInput::passFocusOn);
    setSize(100, 22);
}

void TextInput::passFocusOn(FocusEvent& event)
{
    // A focusIn that comes up from the field has another target and is left alone; otherwise the
    // focus would be set again.
    if (event.target() == this && stage()) stage()->setFocus(field_.get());
}

void TextInput::setText(std::string_view text)
{
    field_->setText(text);
    invalidate("data");
}

void TextInput::setEnabled(bool enabled)
{
    Control::setEnabled(enabled);
    field_->setInput(enabled);
    field_->setSelectable(enabled);
}

void TextInput::draw()
{
    background_->show(*this, "background", enabled() ? PressState::up : PressState::disabled, width(), height(),
                      plain::field);
    drawLine(*field_, 0, width());
    Control::draw();
}

} // namespace rt
