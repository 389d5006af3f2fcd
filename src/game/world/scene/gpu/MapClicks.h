#pragma once

#include "game/core/common/game.h"
#include "game/widgets/ui/TapMark.h"
#include "runtime/input/events.h"

class IViewPort;

namespace acc {

class Context;

// Turns clicks on the GPU map into clicks on scene objects or into walks. The GPU map takes no pointer, so a click on
// it ends at the stage. This class listens there, after everybody else, and ignores what the interface has taken. A
// touch without a click can reach a scene object, but never starts a walk.
//
// What lies outside the container that the GPU map was started with counts as interface. What lies inside, as rain over
// the scene does, counts as ground, unless it has a handler or a name like "panel", "list" or "cell".
class MapClicks : public Object {
public:
    explicit MapClicks(Context* context);
    ~MapClicks() override;
    void init() override;

private:
    void onPress(PointerEvent& press);
    void onClick(PointerEvent& click);
    void onNativeTouchTap(PointerEvent& touch);
    void processNativeTouchFallback(Point at, DisplayObject* target);
    bool isUiOrActorClickTarget(const DisplayObject* target) const;
    void walkToMapPoint(Point at) const;
    const IViewPort* scene() const;
    // Runs `act`, and ignores the clicks that it causes.
    void unheard(const Fn& act);

    Weak<Context> context_;
    bool processingNativeClick_ = false;
    bool pressTaken_ = false;
    ui::TapMark lastClick_;
    ui::TapMark lastTouch_;
};

} // namespace acc
