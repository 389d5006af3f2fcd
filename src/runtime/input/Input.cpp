#include "runtime/input/Input.h"

#include "runtime/display/Stage.h"

namespace rt {

struct Input::State {
    explicit State(Stage& stage) : stage(stage) {}

    Stage& stage;
    Point pointer;
    bool pressed = false;
    Weak<DisplayObject> focus;
};

Input::Input(Stage& stage) : state_(std::make_unique<State>(stage)) {}
Input::~Input() = default;

Point Input::pointer() const
{
    return state_->pointer;
}

bool Input::pressed() const
{
    return state_->pressed;
}

DisplayObject* Input::focus() const
{
    return state_->focus.get();
}

void Input::leaving(DisplayObject& top)
{
    const auto* container = cast<Container>(&top);
    if (focus() == &top || (container && container->contains(focus()))) setFocus(nullptr);
}

void Input::setFocus(DisplayObject* object)
{
    const Ref<DisplayObject> old = focus();
    if (old == object) return;
    state_->focus = object;
    if (old) old->emit(FocusEvent(ev::focusOut, object));
    if (object && focus() == object) object->emit(FocusEvent(ev::focusIn, object));
}

} // namespace rt
