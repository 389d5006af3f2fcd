#pragma once

#include "runtime/base/Callback.h"
#include "runtime/controls/Control.h"
#include "runtime/host/loop.h"
#include "runtime/input/events.h"

namespace rt {

// What the pointer does with a control or with a part of it.
enum class PressState : uint8_t { up, over, down, disabled };

// Draws a part that has no art, from the origin.
using PlainLook = void (*)(Graphics&, double width, double height, PressState state);

// The looks that the standard controls have without art.
namespace plain {
void box(Graphics& graphics, double width, double height, PressState state);
void field(Graphics& graphics, double width, double height, PressState state);
void row(Graphics& graphics, double width, double height, PressState state);
void selectedRow(Graphics& graphics, double width, double height, PressState state);
void track(Graphics& graphics, double width, double height, PressState state);
void upArrow(Graphics& graphics, double width, double height, PressState state);
void downArrow(Graphics& graphics, double width, double height, PressState state);
void dropDown(Graphics& graphics, double width, double height, PressState state);
void checkBox(Graphics& graphics, double width, double height, PressState state);
void checkedBox(Graphics& graphics, double width, double height, PressState state);
void radio(Graphics& graphics, double width, double height, PressState state);
void chosenRadio(Graphics& graphics, double width, double height, PressState state);
} // namespace plain

// Shows one part of a control, stretched to its size. Its picture stands under the part's name and state
// ("thumb.over"), else under its name alone ("thumb"), and is looked up in the art each time. Where the art lacks it,
// the part looks plain; with a style of none it isn't seen.
class Skin : public Container {
public:
    Skin();
    void show(const Control& owner, const std::string& part, PressState state, double width, double height,
              PlainLook plain);
};

// A control that answers the pointer.
class Pressable : public Control {
public:
    PressState state() const;

protected:
    void configUI() override;
    // Called at every press on the control.
    virtual void pressed() {}
    virtual void released() {}

private:
    void over();
    void out();
    void down();
    void up();

    bool over_ = false;
    bool down_ = false;
};

// A part of another control that can be pressed and held, and looks as that control's styles say.
class PartButton : public Pressable {
public:
    PartButton(Control& owner, std::string part, PlainLook plain);
    ~PartButton() override { cancel(next_); }

    // Called at each press, and again and again while the part is held with the pointer on it. The owner's styles
    // "repeatDelay" and "repeatInterval" say how soon and how often.
    Callback<> onPress;

protected:
    void configUI() override;
    void draw() override;
    void pressed() override;
    void released() override;

private:
    void repeatAfter(std::string_view style);

    Weak<Control> owner_;
    std::string part_;
    PlainLook plain_;
    Ref<Skin> skin_;
    TimerId next_ = 0;
};

} // namespace rt
