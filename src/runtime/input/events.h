#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/event/types.h"

namespace rt {

class DisplayObject;

struct Modifiers {
    bool ctrl = false;
    bool shift = false;
    bool alt = false;
};

class PointerEvent : public Event {
public:
    explicit PointerEvent(EventType type, Point stagePoint = {}, Modifiers keys = {}, bool bubbles = true)
        : Event(type, bubbles), stagePoint(stagePoint), keys(keys)
    {
    }

    // The point in the target's coordinates.
    Point localPoint() const;

    Point stagePoint;
    Modifiers keys;
    bool pressed = false; // the main button
    int delta = 0;        // how far the wheel was turned: 3 for each notch, positive = up
};

class TouchEvent : public PointerEvent {
public:
    TouchEvent(EventType type, int touchId, Point stagePoint = {}, Modifiers keys = {})
        : PointerEvent(type, stagePoint, keys), touchId(touchId)
    {
    }
    int touchId;
};

class KeyEvent : public Event {
public:
    explicit KeyEvent(EventType type, int code, Modifiers keys = {}) : Event(type, true), code(code), keys(keys) {}
    int code;
    Modifiers keys;
};

class FocusEvent : public Event {
public:
    FocusEvent(EventType type, DisplayObject* next, bool bubbles = true) : Event(type, bubbles, true), next(next) {}
    // The object that is about to get the focus; in focusOut and focusIn, the one that has it now. May be none.
    DisplayObject* next;
};

// Codes of keys. They are the same with Shift, Ctrl and Alt.
namespace key {

enum : int {
    backspace = 8,
    tab = 9,
    enter = 13,
    shift = 16,
    ctrl = 17,
    alt = 18,
    capsLock = 20,
    escape = 27,
    space = 32,
    pageUp = 33,
    pageDown = 34,
    end = 35,
    home = 36,
    left = 37,
    up = 38,
    right = 39,
    down = 40,
    insert = 45,
    del = 46,
    digit0 = 48,  // the following digits up to 57
    a = 65,       // the following letters up to z = 90
    keypad0 = 96, // the following digits up to 105
    f1 = 112,     // the following keys up to 123
    comma = 188,
    fullStop = 190,
    backquote = 192 // the key to the left of 1
};

} // namespace key

} // namespace rt
