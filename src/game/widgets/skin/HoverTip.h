#pragma once

#include "game/core/common/game.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/input/events.h"

// A tip that shows while the pointer is on its target. It goes when the pointer or the target leaves, and with this
// object.
class HoverTip : public Object {
public:
    // `show` gets the pointer's place on the stage.
    HoverTip(DisplayObject& target, std::function<void(Point)> show);
    ~HoverTip() override { hide(); }

private:
    void show(PointerEvent& event);
    void hide();

    std::function<void(Point)> show_;
    bool shown_ = false;
};

// A marked-up text beside the pointer, asked for at each showing.
Ref<HoverTip> textTip(DisplayObject& target, std::function<std::string()> text);
