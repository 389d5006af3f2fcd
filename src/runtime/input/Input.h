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
    // Positive = up.
    void wheel(int notches, Modifiers keys = {});
    void pointerLeft();
    void touchBegin(int touchId, Point stagePoint);
    void touchMove(int touchId, Point stagePoint);
    void touchEnd(int touchId, Point stagePoint);
    void keyDown(int code, Modifiers keys = {});
    void keyUp(int code, Modifiers keys = {});
    // Typed text, for the field that has the focus.
    void text(std::string_view typed);
    void activate(bool active);

    // --- State ---
    Point pointer() const;
    // On an object with a hand cursor, or inside one.
    bool onHandCursor() const;
    DisplayObject* focus() const;
    void setFocus(DisplayObject* object);
    // From the display list: an object with all that it holds leaves the stage.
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

// Moves with the pointer until stopDrag(), a second drag, or the object's leaving the stage. Its position (in the
// parent's coordinates) stays inside `bounds`, edges included: 0 locks an axis, a negative size holds it at the left or
// top edge. `centred` puts its origin on the pointer.
using DragOptions = Input::DragOptions;
void startDrag(DisplayObject* object, DragOptions options = {});
void stopDrag();

namespace cursor {
void show();
void hide();
} // namespace cursor

// The composition window only; plain typing always reaches a focused input field.
namespace ime {
bool on();
void set(bool on);
} // namespace ime

} // namespace rt
