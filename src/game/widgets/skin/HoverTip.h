#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Callback.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/input/events.h"

// Who shows a marked-up text beside a rectangle of the stage, and hides it. The value is nothing.
struct TipCalls {
    using Show = Callback<const std::string&, const Value&, const Rect&>;

    Show show;
    Callback<> hide;
};
// The tooltip service.
const TipCalls& gameTips();

// A tip that shows while the pointer is on its target. It goes when the pointer or the target leaves, and with this
// object.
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

// A marked-up text beside the pointer. At each showing it is asked for, and so is who shows it.
Ref<HoverTip> textTip(DisplayObject& target, std::function<std::string()> text, const TipCalls& (*calls)() = gameTips);
