#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/input/events.h"

// The functions that show a marked-up text beside a rectangle of the stage, and hide it. The Value is always null.
struct TipCalls {
    using Show = Callback<const std::string&, const Value&, const Rect&>;

    Show show;
    Callback<> hide;
};
// Returns the functions of the game's tooltip service.
const TipCalls& gameTips();

// Shows a tip while the pointer is on the target. The tip goes when the pointer or the target leaves, and when this
// object is destroyed.
class HoverTip : public Object {
public:
    // `show` gets the pointer's place on the stage.
    HoverTip(DisplayObject& target, std::function<void(Point)> show, Callback<> hide = gameTips().hide);
    ~HoverTip() override { hide(); }

private:
    void show(PointerEvent& event);
    void hide();

    std::function<void(Point)> show_;
    Callback<> hide_;
    bool shown_ = false;
};

// Shows a marked-up text beside the pointer. `text` and `calls` are called each time that the tip shows.
Ref<HoverTip> textTip(DisplayObject& target, std::function<std::string()> text, const TipCalls& (*calls)() = gameTips);
