/*
 * Turns pointer, touch and key reports into events on the stage's objects. A pointer move, press,
 * release or wheel report first moves any dragged object, then finds the object at the point,
 * tells the objects that were left or entered, and then sends its own event. Reports build on
 * stored state: the pressed object decides about a click, the path under the pointer about roll
 * events, the focus about where keys go. Listeners may change the display tree, so objects are
 * stored weakly and held while they are told.
 */
#include "runtime/input/Input.h"

#include "runtime/base/lists.h"
#include "runtime/display/Stage.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <map>

namespace rt {

namespace {

using Path = std::vector<Weak<DisplayObject>>;

// Returns the object and all its parents, innermost first.
Path pathOf(DisplayObject* object)
{
    Path path;
    for (; object; object = object->parent()) path.emplace_back(object);
    return path;
}

// Collects the objects that Tab can reach, in display order.
void collectTabStops(const Container& container, std::vector<DisplayObject*>& stops)
{
    // A container with this off hides its whole subtree from Tab, yet may itself be a stop, as the
    // caller adds it before coming here.
    if (!container.tabChildren()) return;
    for (const auto& child : container.children()) {
        if (!child->visible() || child->masked()) continue;
        if (child->tabEnabled() && child->takesFocus()) stops.push_back(child.get());
        if (const auto* inner = cast<Container>(child)) collectTabStops(*inner, stops);
    }
}

} // namespace

Point PointerEvent::localPoint() const
{
    const auto* object = cast<const DisplayObject>(target());
    return object ? object->fromStage(stagePoint) : stagePoint;
}

struct Input::State {
    explicit State(Stage& stage) : stage(stage) {}

    // Sends an event to its target, or to the stage when the target has left it.
    template <class E> void send(DisplayObject* target, E event)
    {
        // Null also makes the stage the receiver. The Ref keeps the receiver alive while its
        // listeners run, and guarded() lets the caller's next steps go on after one has thrown.
        const Ref<DisplayObject> receiver = target && target->stage() ? target : &stage;
        guarded([&] { receiver->emit(event); });
    }
    void send(const Ref<DisplayObject>& target, EventType type) { send(target.get(), pointerEvent(type)); }
    // A click or tap goes to the object that was both pressed and released. When the pressed one has left the stage,
    // only the stage gets it.
    template <class E> void sendClick(const Weak<DisplayObject>& began, const Ref<DisplayObject>& ended, E event)
    {
        // Pressed on A and released on B sends nothing while A is still on the stage. If A is
        // gone, send() falls back to the stage.
        if (!began || !began->stage() || began == ended.get()) send(began.get(), event);
    }

    PointerEvent pointerEvent(EventType type, bool bubbles = true) const
    {
        PointerEvent event(type, pointer, keys, bubbles);
        event.pressed = pressed;
        return event;
    }

    void place(Point point);
    Ref<DisplayObject> aim(Point point, Modifiers modifiers);
    void moveOver(DisplayObject* target);
    void offerFocus(EventType question, DisplayObject* next);
    void tab(bool backwards);

    Stage& stage;
    Point pointer;
    Modifiers keys;
    bool pressed = false;
    Weak<DisplayObject> began; // the object that was pressed
    Path under;                // the objects under the pointer

    std::map<int, Weak<DisplayObject>> touches; // by the finger's id, with the object that was touched
    std::optional<int> firstFinger;

    Weak<DisplayObject> focus;

    Weak<DisplayObject> dragged;
    Point grip; // from the pointer to the dragged object's origin, in its parent
    std::optional<Rect> bounds;
};

Input::Input(Stage& stage) : state_(std::make_unique<State>(stage)) {}
Input::~Input() = default;

// --- Pointer ---

// A dragged object goes along before anybody hears of the move.
void Input::State::place(Point point)
{
    pointer = point;
    const auto object = dragged.lock();
    if (!object) return;
    // An object's position is relative to its parent, so the point is converted first. With a grip
    // of (-10, -5), a pointer at (100, 100) in the parent puts the object at (90, 95).
    Point to = (object->parent() ? object->parent()->fromStage(point) : point) + grip;
    if (bounds) {
        // std::clamp needs a lower limit that is not above the upper one. For a negative width
        // max() ensures that: with a left edge at 10 and a right edge at 5, both limits become 10.
        to.x = std::clamp(to.x, bounds->x, std::max(bounds->x, bounds->right()));
        to.y = std::clamp(to.y, bounds->y, std::max(bounds->y, bounds->bottom()));
    }
    guarded([&] { object->move(to.x, to.y); });
}

// Moves the pointer, tells all objects that it has left or entered, and returns the new target.
Ref<DisplayObject> Input::State::aim(Point point, Modifiers modifiers)
{
    keys = modifiers;
    place(point);
    const Ref<DisplayObject> target = stage.targetAt(point);
    moveOver(target.get());
    return target;
}

// Compares the old path with the new one. Going from a button to a label in the same panel gives
// pointerOut and rollOut to the button, then pointerOver and rollOver to the label. The panel is
// on both paths and gets no roll event. rollOut runs innermost first, rollOver outermost first.
void Input::State::moveOver(DisplayObject* target)
{
    const Path now = pathOf(target);
    // Stored before anybody is told, so that a move caused by a listener is compared with the new
    // path.
    const Path before = std::exchange(under, now);
    const auto tell = [this](const Weak<DisplayObject>& object, EventType type, bool bubbles) {
        if (const auto held = object.lock()) guarded([&] { held->emit(pointerEvent(type, bubbles)); });
    };

    const bool other = before.empty() || before.front() != target;
    if (other && !before.empty()) tell(before.front(), ev::pointerOut, true);
    for (const auto& object : before)
        if (!holds(now, object.get())) tell(object, ev::rollOut, false);
    if (other && target) tell(now.front(), ev::pointerOver, true);
    for (auto object = now.rbegin(); object != now.rend(); ++object)
        if (!holds(before, object->get())) tell(*object, ev::rollOver, false);
}

void Input::pointerMove(Point stagePoint, Modifiers keys)
{
    state_->send(state_->aim(stagePoint, keys), ev::pointerMove);
}

void Input::pointerDown(Modifiers keys)
{
    const auto target = state_->aim(state_->pointer, keys);
    state_->pressed = true;
    state_->began = target;

    // The nearest object up the tree that takes focus gets the offer. If there is none, this ends
    // as null and the press offers to clear the focus.
    DisplayObject* taker = target.get();
    while (taker && !taker->takesFocus()) taker = taker->parent();
    state_->offerFocus(ev::focusByPointer, taker);
    state_->send(target, ev::pointerDown);
}

void Input::pointerUp(Modifiers keys)
{
    const auto target = state_->aim(state_->pointer, keys);
    // Press state is cleared before the events go out, so pointerUp and click report the button as
    // up. A release without a press sends pointerUp but no click.
    const bool wasPressed = std::exchange(state_->pressed, false);
    const auto began = std::exchange(state_->began, {});
    state_->send(target, ev::pointerUp);
    if (wasPressed) state_->sendClick(began, target, state_->pointerEvent(ev::click));
}

void Input::wheel(int notches, Modifiers keys)
{
    const auto target = state_->aim(state_->pointer, keys);
    auto event = state_->pointerEvent(ev::wheel);
    event.delta = 3 * notches;
    state_->send(target.get(), event);
}

void Input::pointerLeft()
{
    state_->moveOver(nullptr);
    state_->send(&state_->stage, state_->pointerEvent(ev::leaveWindow, false));
}

Point Input::pointer() const
{
    return state_->pointer;
}

bool Input::onHandCursor() const
{
    return std::any_of(state_->under.begin(), state_->under.end(),
                       [](const auto& object) { return object && object->handCursor(); });
}

// --- Touch: the first finger is the pointer too, after its touch events ---

void Input::touchBegin(int touchId, Point stagePoint)
{
    // The desktop may take fingers over for a gesture of its own. These never end, and their numbers come again.
    const bool first = !state_->firstFinger || state_->firstFinger == touchId;
    if (first) {
        state_->firstFinger = touchId;
        state_->place(stagePoint);
    }
    auto* target = state_->stage.targetAt(stagePoint);
    state_->touches[touchId] = target;
    state_->send(target, TouchEvent(ev::touchBegin, touchId, stagePoint, state_->keys));
    if (first) pointerDown(state_->keys);
}

void Input::touchMove(int touchId, Point stagePoint)
{
    const bool first = state_->firstFinger == touchId;
    if (first) state_->place(stagePoint);
    state_->send(state_->stage.targetAt(stagePoint), TouchEvent(ev::touchMove, touchId, stagePoint, state_->keys));
    if (first) pointerMove(stagePoint, state_->keys);
}

void Input::touchEnd(int touchId, Point stagePoint)
{
    // Taken out before any event goes out. An end without a recorded touch is ignored.
    const auto touch = state_->touches.extract(touchId);
    if (!touch) return;
    const bool first = state_->firstFinger == touchId;
    if (first) {
        state_->firstFinger.reset();
        state_->place(stagePoint);
    }
    const Ref<DisplayObject> target = state_->stage.targetAt(stagePoint);
    state_->send(target.get(), TouchEvent(ev::touchEnd, touchId, stagePoint, state_->keys));
    state_->sendClick(touch.mapped(), target, TouchEvent(ev::touchTap, touchId, stagePoint, state_->keys));
    if (first) pointerUp(state_->keys);
}

// --- Dragging ---

void Input::startDrag(DisplayObject* object, DragOptions options)
{
    stopDrag();
    if (!object) return;
    const Point pointer = object->parent() ? object->parent()->fromStage(state_->pointer) : state_->pointer;
    state_->dragged = object;
    // An object at (50, 40) grabbed at (60, 45) in its parent gets the grip (-10, -5) and so keeps
    // its distance from the pointer.
    state_->grip = options.centred ? Point{} : Point{object->x(), object->y()} - pointer;
    state_->bounds = options.bounds;
    state_->place(state_->pointer);
}

void Input::stopDrag()
{
    state_->dragged = nullptr;
}

DisplayObject* Input::dragged() const
{
    return state_->dragged.get();
}

void startDrag(DisplayObject* object, DragOptions options)
{
    if (auto* stage = Stage::current()) stage->input().startDrag(object, options);
}

void stopDrag()
{
    if (auto* stage = Stage::current()) stage->input().stopDrag();
}

// --- Keys and focus ---

void Input::keyDown(int code, Modifiers keys)
{
    state_->keys = keys;
    state_->send(focus(), KeyEvent(ev::keyDown, code, keys));
    // Tab moves on from the focus as the keyDown listeners have left it.
    if (code == key::tab && !keys.ctrl && !keys.alt) state_->tab(keys.shift);
}

void Input::keyUp(int code, Modifiers keys)
{
    state_->keys = keys;
    state_->send(focus(), KeyEvent(ev::keyUp, code, keys));
}

void Input::text(std::string_view typed)
{
    if (const Ref<DisplayObject> field = focus()) guarded([&] { field->type(typed); });
}

void Input::activate(bool active)
{
    state_->send(&state_->stage, Event(active ? ev::activate : ev::deactivate));
    if (active || !std::exchange(state_->pressed, false)) return;
    // The button may be released over another window. This counts as a release outside.
    state_->began = nullptr;
    state_->moveOver(nullptr);
    state_->send(&state_->stage, state_->pointerEvent(ev::pointerUp));
}

DisplayObject* Input::focus() const
{
    return state_->focus.get();
}

void Input::setFocus(DisplayObject* object)
{
    // An object outside this stage counts as none, so asking for it clears the focus.
    if (object && object->stage() != &state_->stage) object = nullptr;
    const Ref<DisplayObject> next = object;
    const Ref<DisplayObject> old = focus();
    if (old == next) return;
    state_->focus = next;
    if (old) state_->send(old.get(), FocusEvent(ev::focusOut, object));
    // A focusOut listener may have moved the focus on from B to C. The inner call has then told
    // both, and a focusIn for B would come too late.
    if (next && focus() == next) state_->send(object, FocusEvent(ev::focusIn, object));
}

// Moves the focus on the player's behalf, unless a listener refuses.
void Input::State::offerFocus(EventType question, DisplayObject* next)
{
    if (next == focus.get()) return;
    const Ref<DisplayObject> held = next;
    // The focus stays where it is when emit() returns false or throws. `held` keeps the candidate
    // alive during the question.
    guarded([&] {
        if (stage.emit(FocusEvent(question, next))) stage.setFocus(next);
    });
}

void Input::State::tab(bool backwards)
{
    std::vector<DisplayObject*> stops;
    collectTabStops(stage, stops);
    if (stops.empty()) return;
    if (backwards) std::reverse(stops.begin(), stops.end());
    const auto at = std::find(stops.begin(), stops.end(), focus.get());
    // Puts the stops after the current one in front and the current one last: with B focused, A B
    // C D becomes C D A B. Without a current stop the order stays as it is.
    std::rotate(stops.begin(), at == stops.end() ? at : at + 1, stops.end());
    // What is refused is passed over.
    const auto before = focus;
    // Strong references keep the later stops alive while listeners answer the earlier offers.
    for (const auto& stop : std::vector<Ref<DisplayObject>>(stops.begin(), stops.end())) {
        offerFocus(ev::focusByKey, stop.get());
        if (focus.get() != before.get()) return;
    }
}

void Input::leaving(DisplayObject& top)
{
    // The drag ends first, so a focusOut listener no longer finds it.
    if (top.contains(dragged())) stopDrag();
    if (top.contains(focus())) setFocus(nullptr);
}

} // namespace rt
