/*
 * Turns pointer events into a press state and draws parts to match it. Pressable tracks whether
 * the pointer is over and down, marks itself at each change, and calls pressed() and released()
 * for its subclasses. PartButton uses these two to start and cancel a timer that repeats onPress,
 * and draws its Skin with the styles of its owner, to which it holds only a weak reference.
 */
#include "runtime/controls/Pressable.h"

#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/package/Domain.h"

namespace rt {

// --- Skin ---

Skin::Skin()
{
    setChildrenTakePointer(false);
}

void Skin::show(const Control& owner, const std::string& part, PressState state, double width, double height,
                PlainLook plain)
{
    // In the order of PressState, whose value is the index.
    static constexpr const char* names[] = {".up", ".over", ".down", ".disabled"};

    removeAll();
    graphics().clear();
    // The name with the state is sought in the control and its classes before the bare name. So a
    // class's "thumb.over" beats a "thumb" set on the control itself.
    const auto* style = owner.findStyle(part + names[static_cast<size_t>(state)]);
    if (!style) style = owner.findStyle(part);
    if (style && style->isNone()) return;

    auto art = style ? Domain::program()->make(style->picture()) : nullptr;
    if (auto* bitmap = cast<Bitmap>(art)) art = create<BitmapView>(bitmap);
    if (auto* picture = cast<DisplayObject>(art)) {
        add(picture);
        picture->setWidth(width);
        picture->setHeight(height);
    } else {
        plain(graphics(), width, height, state);
    }
}

// --- Pressable ---

void Pressable::configUI()
{
    setChildrenTakePointer(false);
    on(ev::rollOver, this, &Pressable::over);
    on(ev::rollOut, this, &Pressable::out);
    on(ev::pointerDown, this, &Pressable::down);
    on(ev::leaveStage, this, &Pressable::up);
}

PressState Pressable::state() const
{
    if (!enabled()) return PressState::disabled;
    if (!over_) return PressState::up;
    return down_ ? PressState::down : PressState::over;
}

void Pressable::over()
{
    over_ = true;
    invalidate("state");
}

void Pressable::out()
{
    over_ = false;
    invalidate("state");
}

void Pressable::down()
{
    if (!enabled() || !stage()) return;
    // A press may come without a rollOver before it; state() would then still say up.
    over_ = down_ = true;
    stage()->on(ev::pointerUp, this, &Pressable::up, {.capture = true});
    invalidate("state");
    pressed();
}

// The stage calls this wherever the pointer is released, and before any listener can stop the event.
void Pressable::up()
{
    // Leaving the stage also leads here, whether or not the control is pressed.
    if (!down_) return;
    if (stage()) stage()->off(ev::pointerUp, this, &Pressable::up, true);
    down_ = false;
    invalidate("state");
    released();
}

// --- PartButton ---

PartButton::PartButton(Control& owner, std::string part, PlainLook plain)
    : owner_(&owner), part_(std::move(part)), plain_(plain)
{
}

void PartButton::configUI()
{
    Pressable::configUI();
    setFocusEnabled(false);
    skin_ = create<Skin>();
    add(skin_);
}

void PartButton::draw()
{
    if (const auto owner = owner_.lock()) skin_->show(*owner, part_, state(), width(), height(), plain_);
    Pressable::draw();
}

void PartButton::pressed()
{
    // The timer is set before the callback runs, so that a release caused by the callback can
    // cancel it.
    repeatAfter("repeatDelay");
    onPress();
}

void PartButton::released()
{
    cancel(std::exchange(next_, 0));
}

void PartButton::repeatAfter(std::string_view style)
{
    cancel(std::exchange(next_, 0)); // a press may come before the last one has ended
    const auto owner = owner_.lock();
    const double wait = owner ? owner->style(style).number() : 0;
    if (wait <= 0) return;
    // With a delay of 500 and an interval of 35, calls come at about 0, 500, 535 and 570 ms. While
    // the pointer is off the part the timer runs on without calling, so the repeats resume when it
    // returns.
    next_ = after(static_cast<int64_t>(wait), [this] {
        repeatAfter("repeatInterval");
        if (state() == PressState::down) onPress();
    });
}

} // namespace rt
