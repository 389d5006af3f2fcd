/*
 * Implements buttons that turn pointer events into named states, and groups that keep one radio
 * button selected. Pointer events go through follow(), which a disabled button or a selected radio
 * button ignores; setState() then applies the state to the label and the image, or makes up a
 * look. In a group, a click reaches the group's own listener, which moves the selection, restacks
 * the buttons and emits the change. The group numbers its buttons again whenever one joins or
 * leaves, so `index` matches the place in buttons_.
 */
#include "game/widgets/skin/Button.h"

#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

#include <algorithm>

namespace skin {

using namespace ButtonState;

// --- Button ---

const Filters& Button::disabledFilter()
{
    static const Filters grey{colorAdjust(0)};
    return grey;
}

const Filters& Button::overFilter()
{
    static const Filters shine{glow(0x66CCCC, 1, 10, 10, 1, 2, true)};
    return shine;
}

Button::Button()
{
    solid_ = true;
    setHandCursor(true);
    on(ev::rollOver, [this] { follow(STATE_OVER); });
    on(ev::rollOut, [this] { follow(STATE_NORMAL); });
    on(ev::pointerDown, [this] { follow(STATE_DOWN); });
    // After a release the pointer is still over the button, hence not STATE_NORMAL.
    on(ev::pointerUp, [this] { follow(STATE_OVER); });
}

void Button::configChildren()
{
    const auto images = getChildByType<Image>();
    const auto labels = getChildByType<Label>();
    // With several candidates, the first image and the last label are the ones that follow the
    // state.
    image_ = images.empty() ? nullptr : images.front();
    label_ = labels.empty() ? nullptr : labels.back();
    // The sample text of the layout.
    if (label_) label_->setText("");
}

void Button::follow(std::string_view state)
{
    if (enabled()) setState(state);
}

void Button::setState(std::string_view state)
{
    state_ = state;
    // First, for a part that changes its state takes its own place again.
    if (shifted_) shift(-1);
    if (label_) label_->setState(state);
    if (!image_) return;

    // True when the image has no look of its own for the state and the button may invent one.
    const bool madeUp = !useButtonDefaultStyle && !image_->skin()->state(state);
    if (madeUp && state == STATE_DISABLE) {
        // The normal picture serves as the base for the grey filter.
        image_->changeState(STATE_NORMAL);
        if (label_) label_->setState(STATE_NORMAL);
        setFilters(disabledFilter());
    } else if (madeUp && state == STATE_OVER) {
        setFilters(pseudoDisabled_ ? disabledFilter() : overFilter());
    } else if (madeUp && state == STATE_DOWN) {
        shift(1);
    } else if (!madeUp) {
        image_->changeState(state);
        setFilters(pseudoDisabled_ ? disabledFilter() : Filters{});
    }
}

void Button::shift(int pixels)
{
    // Remembers the offset, so that the next setState() takes back exactly one pixel, even after
    // two presses in a row.
    shifted_ = pixels > 0;
    for (const auto& child : children()) {
        child->move(child->x() + pixels, child->y() + pixels);
    }
}

void Button::setEnabled(bool enabled)
{
    Container::setEnabled(enabled);
    setState(enabled ? STATE_NORMAL : STATE_DISABLE);
}

void Button::setPseudoDisabled(bool grey)
{
    pseudoDisabled_ = grey;
    // Leaving the grey state goes through setEnabled(), which applies the state again and with it
    // the right filters. As the call is virtual, a selected radio button gets its selected look
    // back.
    grey ? setFilters(disabledFilter()) : setEnabled(enabled());
}

void Button::setLabelContent(std::string content)
{
    if (label_) label_->setSkinContent(std::move(content));
}

void Button::setWidth(double width)
{
    if (image_) image_->setWidth(width);
}

void Button::setHeight(double height)
{
    if (image_) image_->setHeight(height);
}

// --- RadioButton ---

RadioButton::RadioButton()
{
    on(ev::click, [this] { clicked(); });
}

void RadioButton::follow(std::string_view state)
{
    // setSelected() calls setState() directly and so isn't held back by this test.
    if (!selected_) Button::follow(state);
}

void RadioButton::setSelected(bool selected)
{
    selected_ = selected;
    const bool hasLook = image() && image()->skin()->state(STATE_SELECT);
    // Without a picture for STATE_SELECT, a selected button looks pressed.
    setState(!selected ? STATE_NORMAL : hasLook ? STATE_SELECT : STATE_DOWN);
}

void RadioButton::setEnabled(bool enabled)
{
    Button::setEnabled(enabled);
    // Button::setEnabled() has just set the normal state, which would hide the selection.
    if (enabled && selected_) setSelected(true);
}

void RadioButton::clicked()
{
    // In a group the button leaves the click to the group; otherwise both would change the
    // selection.
    if (!selectEnable || cast<RadioButtonGroup>(parent())) return;
    setSelected(!selected_);
    emit(ev::change);
}

// --- RadioButtonGroup ---

void RadioButtonGroup::joined(DisplayObject* child)
{
    auto* button = cast<RadioButton>(child);
    // A button that is already listed must not get a second listener or a second number.
    if (!button || holds(buttons_, button)) return;
    button->on(ev::click, this, &RadioButtonGroup::clicked);
    buttons_.emplace_back(button);
    number();
}

void RadioButtonGroup::left(DisplayObject* child)
{
    const auto it = std::find(buttons_.begin(), buttons_.end(), child);
    if (it == buttons_.end()) return;
    (*it)->off(ev::click, this, &RadioButtonGroup::clicked);
    // The group is then without a selection until a click or a caller sets one.
    if (selection_ == child) selection_ = nullptr;
    buttons_.erase(it);
    number();
}

void RadioButtonGroup::number()
{
    for (size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->index = static_cast<int>(i);
}

void RadioButtonGroup::configChildren()
{
    if (!buttons_.empty()) setSelection(buttons_.front().get());
}

void RadioButtonGroup::setSelection(RadioButton* button)
{
    if (selection_) selection_->setSelected(false);
    selection_ = button;
    if (selection_) selection_->setSelected(true);
}

int RadioButtonGroup::selectIndex() const
{
    return selection_ ? selection_->index : -1;
}

void RadioButtonGroup::setSelectIndex(int index)
{
    // With three buttons, 0 to 2 are valid.
    if (index < 0 || index >= static_cast<int>(buttons_.size())) throw Error("按钮索引值越界！");
    const auto& button = buttons_[static_cast<size_t>(index)];
    if (button == selection_) return;
    setSelection(button.get());
    stack();
}

void RadioButtonGroup::clicked(Event& event)
{
    auto* button = cast<RadioButton>(event.currentTarget());
    // A click on the selected button neither deselects it nor emits an event.
    if (button == selection_.get()) return;
    if (button->pseudoDisabled()) return void(emit(PSEUDO_DISABLED_CLICK));
    setSelection(button);
    stack();
    emit(ev::change);
}

// In their order from the lowest place that one of them has, the selection above all others.
void RadioButtonGroup::stack()
{
    // Starts above any child's index. If buttons 0, 1 and 2 lie at 4, 2 and 3, the lowest is 2 and
    // they move to 2, 3 and 4. With button 0 selected, it then goes to 2 + 3 - 1 = 4, and the
    // others drop to 2 and 3.
    int lowest = count();
    for (const auto& button : buttons_) lowest = std::min(lowest, indexOf(button.get()));
    for (const auto& button : buttons_) setIndex(button.get(), lowest + button->index);
    // Both callers have just selected a button, so selection_ isn't null here.
    setIndex(selection_.get(), lowest + static_cast<int>(buttons_.size()) - 1);
}

void RadioButtonGroup::setEnabled(bool enabled)
{
    Container::setEnabled(enabled);
    // Enabling the group also enables buttons that were disabled one by one.
    for (const auto& button : buttons_) button->setEnabled(enabled);
}

} // namespace skin
