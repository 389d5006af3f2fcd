#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/input/events.h"

#include <memory>
#include <optional>
#include <string_view>

namespace rt {

class Stage;

// Turns what a window or a test reports into the stage's events, and keeps pointer, drag and focus.
class Input {
public:
    explicit Input(Stage& stage);
    ~Input();

    // --- Reports, in the order in which things happened ---
    void pointerMove(Point stagePoint, Modifiers keys = {});
    void pointerDown(Modifiers keys = {});
    void pointerUp(Modifiers keys = {});
    // Positive notches turn the wheel up.
    void wheel(int notches, Modifiers keys = {});
    void pointerLeft();
    void touchBegin(int touchId, Point stagePoint);
    void touchMove(int touchId, Point stagePoint);
    void touchEnd(int touchId, Point stagePoint);
    void keyDown(int code, Modifiers keys = {});
    void keyUp(int code, Modifiers keys = {});
    // Typed text, which goes to the field with the focus.
    void text(std::string_view typed);
    void activate(bool active);

    // --- State ---
    Point pointer() const;
    // Whether the pointer is on an object with a hand cursor, or inside of one.
    bool onHandCursor() const;
    DisplayObject* focus() const;
    void setFocus(DisplayObject* object);
    // Called when an object leaves the stage with all that it holds.
    void leaving(DisplayObject& top);

    struct DragOptions {
        std::optional<Rect> bounds;
        bool centred = false;
    };
    void startDrag(DisplayObject* object, DragOptions options);
    void stopDrag();
    DisplayObject* dragged() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

// The object moves with the pointer until stopDrag(), until another drag begins, or until it leaves the stage. Its
// position, in its parent's coordinates, stays inside `bounds`, edges included: a width or height of 0 locks that axis,
// a negative one holds the object at the left or top edge. `centred` puts the object's origin on the pointer.
using DragOptions = Input::DragOptions;
void startDrag(DisplayObject* object, DragOptions options = {});
void stopDrag();

namespace cursor {
void show();
void hide();
} // namespace cursor

// Switches the window in which input methods compose. Plain typing always reaches the field with the focus.
namespace ime {
bool on();
void set(bool on);
} // namespace ime

} // namespace rt
